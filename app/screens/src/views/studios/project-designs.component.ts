/*
 * Asks the host which pictures of the open document were made from designs, keeps those that
 * changed since, and hands them to the child component with an update action. The effect follows
 * the document's picture paths, so a different list of paths starts a new check. An update draws
 * the pictures again, puts the files into the project in one `apply`, and then checks once more.
 */
import { Component, computed, effect, inject, input, signal } from '@angular/core';
import { ipcMessage, type MadePicture } from '@vantelle/host-bridge';
import { ChangedDesigns, MadePictures } from '../made-pictures/index.ts';
import { WindowState } from '../../services/window/window-state.ts';
import { pictureSize } from '../../services/media/media-facts.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import type { StudioWork } from '../../shared/studio/studio-work.ts';
import type { ProjectPictures } from '../../shared/studio/studio-parts.ts';

/** Tells that a document of a studio shows designs as they were before, and lets it show them as they are now. */
@Component({
  selector: 'pellu-project-designs',
  imports: [ChangedDesigns],
  template: `<pellu-changed-designs [changed]="changed()" [busy]="busy()" (update)="update()" />`,
})
export class ProjectDesigns {
  readonly work = input.required<StudioWork>();
  readonly pictures = input.required<ProjectPictures>();
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #made = inject(MadePictures);
  readonly #state = inject(WindowState);
  protected readonly changed = signal<readonly MadePicture[]>([]);
  protected readonly busy = signal(false);
  /**
   * Comparing the joined text keeps the old array when an edit leaves the paths alone, so the
   * effect doesn't ask the host again. `#look` also relies on that stable identity.
   */
  readonly #paths = computed(
    () => {
      const project = this.work().present();
      return project ? this.pictures().paths(project) : [];
    },
    { equal: (one, other) => one.join() === other.join() },
  );

  constructor() {
    effect(() => void this.#look(this.#paths()));
  }

  async #look(paths: readonly string[]): Promise<void> {
    const made = paths.length ? await this.#platform.madePictures?.([...paths]).catch(() => []) : [];
    const changed = await this.#made.changed(made ?? []).catch(() => []);
    // An answer that arrives after the paths have changed is dropped; otherwise a slow check of an
    // earlier document could overwrite a newer list.
    if (paths === this.#paths()) this.changed.set(changed);
  }

  /** All of them are one step. */
  protected async update(): Promise<void> {
    const work = this.work();
    this.busy.set(true);
    try {
      // The drawings start together, and a single failure rejects the whole batch.
      const drawing = Promise.all(this.changed().map((made) => this.#draw(work.designId()!, made)));
      await work.whileArriving(
        work.whenHere(drawing, (files) =>
          work.apply((project) =>
            files.reduce((next, { path, file }) => this.pictures().replace(next, path, file), project),
          ),
        ),
      );
      await this.#look(this.#paths());
    } catch (failure) {
      this.#state.say(ipcMessage(failure), 'error');
    } finally {
      this.busy.set(false);
    }
  }

  async #draw(into: string, made: MadePicture) {
    const stored = await this.#platform.drawPictureAgain?.(into, made.picture);
    if (!stored) throw new Error(`“${made.name}” could not be drawn again.`);
    // `path` stays the old picture's path, since that is how `replace` finds what to exchange.
    return { path: made.picture, file: { ref: stored.ref, ...(await pictureSize(stored.url)) } };
  }
}
