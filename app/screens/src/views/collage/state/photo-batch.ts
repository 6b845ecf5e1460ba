import type { CollageMedia, CollageProject } from '@vantelle/design-format/collage/index';
import type { ProjectSteps } from '../../../shared/studio/project-steps.ts';
import { leftWords, placePhotos, withPhotos } from './photo-places.ts';
import { withWall } from './photo-wall.ts';

/** What photos are meant for. */
export interface BatchAim {
  target?: string | undefined;
  /** They begin a collage, in which each gets a frame. */
  begins?: boolean;
}

type Work = Pick<ProjectSteps<CollageProject>, 'present' | 'isTrying' | 'apply' | 'amend'>;

/**
 * Photos that come in one after the other while the person goes on. Those that follow each other are one step; what is done
 * between them stays a step of its own.
 */
export class PhotoBatch {
  readonly #work: Work;
  readonly #target: string | undefined;
  #mayHang: boolean;
  readonly #photos: CollageMedia[] = [];
  /** The collage as the last photo left it. */
  #made: CollageProject | null = null;
  /** A photo that changed nothing has made no step that the next one could join. */
  #hasStep = false;
  #left = 0;

  constructor(work: Work, { target, begins = false }: BatchAim) {
    this.#work = work;
    this.#target = target;
    this.#mayHang = begins;
  }

  /** Puts one more photo into its frame, or only among the collage's photos while another page shows. */
  add(photo: CollageMedia, isShown: boolean): void {
    const isFirst = this.#photos.length === 0;
    this.#photos.push(photo);
    this.#mayHang &&= isShown;
    const change = (project: CollageProject): CollageProject => {
      const placed = isShown
        ? placePhotos(project, [photo], { target: this.#target, isFirst })
        : { project: withPhotos(project, [photo]), left: 1 };
      this.#left += placed.left;
      return placed.project;
    };
    if (this.#hasStep && this.#isUntouched()) this.#work.amend(change);
    else this.#hasStep = this.#work.apply(change);
    this.#made = this.#work.present();
  }

  /** Answers what there is to say of the photos. */
  end(newId: () => string): string {
    const hangs = this.#mayHang && this.#isUntouched() && !this.#work.isTrying();
    if (!this.#left || !hangs) return leftWords(this.#left);
    this.#work.apply((project) => withWall(project, this.#photos, newId));
    return '';
  }

  #isUntouched(): boolean {
    return this.#made !== null && this.#made === this.#work.present();
  }
}
