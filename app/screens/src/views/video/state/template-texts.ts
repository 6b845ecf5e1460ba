import { computed, effect, inject, Injectable, signal } from '@angular/core';
import type { ClipPatch, TextClip, VideoClip } from '@vantelle/design-format/video/index';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { fittedText } from '../../../shared/studio/text-fit.ts';
import { VideoStudio } from './video-studio.ts';

const isNear = (one: number, other: number): boolean => Math.abs(one - other) < 1;

/** Sizes texts by their words. Those of a template stay within the place that it gave them. */
@Injectable({ providedIn: 'root' })
export class TemplateTexts {
  readonly #studio = inject(VideoStudio);
  readonly #platform = inject(PLATFORM_BRIDGE);
  /** The texts as the open video's template has them. */
  readonly #places = signal<ReadonlyMap<string, TextClip>>(new Map());

  constructor() {
    const template = computed(() => this.#studio.project()?.templateId);
    effect(() => {
      const id = template();
      this.#places.set(new Map());
      // Without them, words only wrap.
      if (id) void this.#read(id, () => template() === id).catch(() => {});
    });
  }

  /** A change of a clip; a text's box is as tall as its words then are, about the same middle. */
  fitted(clip: VideoClip, patch: ClipPatch): ClipPatch {
    if (clip.kind !== 'text') return patch;
    const sized = { ...patch, ...this.#sized(clip, patch) };
    return fittedText(clip, sized, (text) => this.#studio.engine()?.textHeight(text) ?? null);
  }

  async #read(id: string, isWanted: () => boolean): Promise<void> {
    const template = await this.#platform.video?.template?.(id);
    const clips = template?.project.tracks.flatMap((track) => track.clips) ?? [];
    const texts = clips.flatMap((clip) => (clip.kind === 'text' ? [[clip.id, clip] as const] : []));
    if (isWanted()) this.#places.set(new Map(texts));
  }

  /** The size for new words, unless the person has chosen one of their own. */
  #sized(clip: TextClip, { text, size }: ClipPatch): ClipPatch {
    const place = this.#places().get(clip.id);
    const engine = this.#studio.engine();
    if (!place || !engine || text === undefined || size !== undefined) return {};
    // The person may have sized the whole text, or given the video another shape.
    const scale = clip.width / place.width;
    const most = place.size * scale;
    const height = place.height * scale;
    const sizeFor = (words: string): number =>
      engine.fittingSize({ ...clip, text: words, size: most }, height) ?? clip.size;
    const isOwn = !isNear(clip.size, most) && !isNear(clip.size, sizeFor(clip.text));
    return isOwn ? {} : { size: sizeFor(text) };
  }
}
