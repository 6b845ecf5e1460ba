import { computed, inject, Injectable } from '@angular/core';
import { patchClip, type ClipPatch, type VideoClip } from '@vantelle/design-format/video/index';
import { fittedText } from '../../text-fit.ts';
import { VideoEdits } from '../state/video-edits.ts';
import { VideoStudio } from '../state/video-studio.ts';

/** How the inspector's sections read and change the one clip that is chosen. */
@Injectable({ providedIn: 'root' })
export class ClipEditing {
  readonly #studio = inject(VideoStudio);
  readonly #edits = inject(VideoEdits);
  readonly clip = computed(() => this.#studio.only()?.clip ?? null);

  /** The chosen clip, for sections that only show for clips of one kind. */
  as<Kind extends VideoClip['kind']>(kind: Kind): Extract<VideoClip, { kind: Kind }> | null {
    const clip = this.clip();
    return clip?.kind === kind ? (clip as Extract<VideoClip, { kind: Kind }>) : null;
  }

  /** Makes a change of the clip one step; a field that is undefined goes. */
  set(patch: ClipPatch): boolean {
    const clip = this.clip();
    return clip !== null && this.#edits.patch(clip.id, this.fitted(clip, patch));
  }

  /** Shows a change at once, without a step: a slider that moves, words that are being typed. `settle` makes it one. */
  live(patch: ClipPatch): void {
    const clip = this.clip();
    if (!clip) return;
    const fitted = this.fitted(clip, patch);
    this.#studio.work.preview((project) => patchClip(project, clip.id, fitted));
  }

  /** Ends what `live` began, or makes a change at once: one step. */
  commit(patch: ClipPatch): void {
    this.live(patch);
    this.settle();
  }

  settle(): void {
    this.#studio.work.settle();
  }

  /** A change of a text, with its box as tall as the words then are, about the same middle. */
  fitted(clip: VideoClip, patch: ClipPatch): ClipPatch {
    if (clip.kind !== 'text') return patch;
    return fittedText(clip, patch, (text) => this.#studio.engine()?.textHeight(text) ?? null);
  }
}
