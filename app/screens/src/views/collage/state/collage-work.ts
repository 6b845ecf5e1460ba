/*
 * Passes each change given to apply, preview or amend through one wrapper, which hands its result
 * and the collage before it to the follow function, so the base class receives both as a single
 * change.
 */
import type { CollageProject } from '@vantelle/design-format/collage/index';
import type { Change } from '../../../shared/studio/project-steps.ts';
import { StudioWork, type StudioFormat } from '../../../shared/studio/studio-work.ts';

type Follow = (next: CollageProject, before: CollageProject) => CollageProject;

/** The open collage. What follows from a change belongs to it, whether it is a step or only tried. */
export class CollageWork extends StudioWork<CollageProject> {
  readonly #follow: Follow;

  constructor(format: StudioFormat<CollageProject>, follow: Follow) {
    super(format);
    this.#follow = follow;
  }

  override apply(change: Change<CollageProject>): boolean {
    return super.apply(this.#whole(change));
  }

  override preview(change: Change<CollageProject>): void {
    super.preview(this.#whole(change));
  }

  override amend(change: Change<CollageProject>): void {
    super.amend(this.#whole(change));
  }

  #whole(change: Change<CollageProject>): Change<CollageProject> {
    return (project) => {
      const next = change(project);
      // A change that does nothing must return the very same object; an equal copy would still run
      // the follow function.
      return next === project ? project : this.#follow(next, project);
    };
  }
}
