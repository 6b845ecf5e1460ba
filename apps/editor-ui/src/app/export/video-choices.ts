import { computed, linkedSignal, signal, type Signal } from '@angular/core';
import { USUAL_VIDEO_SIDE, videoSize, type Size } from '@vantelle/design-format';
import type { ExportSize } from './export-request.ts';

interface VideoLevel {
  shortSide: number;
  label: string;
}

const SIDES: readonly (readonly [number, string])[] = [
  [720, 'Small'],
  [USUAL_VIDEO_SIDE, 'For posts and screens'],
  [2160, 'Very large'],
];

const pixelsOf = (design: Size, shortSide: number): string => {
  const { width, height } = videoSize(design, shortSide);
  return `${width} × ${height}`;
};

/** The sizes on offer, smallest first: the design's own and the usual ones. */
function videoLevels(design: Size): VideoLevel[] {
  const own = Math.min(design.width, design.height);
  const sides = new Map([...SIDES, [own, 'The design’s own size'] as const]);
  const levels = [...sides].toSorted(([one], [other]) => one - other);
  const labelled = levels.map(([shortSide, name]) => ({
    shortSide,
    label: `${name} — ${pixelsOf(design, shortSide)}`,
  }));
  // Beyond what players take, all come out alike.
  const isNew = ({ shortSide }: VideoLevel, at: number): boolean =>
    at === 0 || pixelsOf(design, shortSide) !== pixelsOf(design, labelled[at - 1]!.shortSide);
  return labelled.filter(isNew);
}

/** What a person has chosen for the video. */
export class VideoChoices {
  readonly #size: Signal<ExportSize>;
  readonly levels = computed(() => videoLevels(this.#size()));
  /** The design's own size, at least the usual one; for long banners the largest that there is. */
  readonly shortSide = linkedSignal(() => {
    const wanted = Math.max(USUAL_VIDEO_SIDE, Math.min(this.#size().width, this.#size().height));
    return this.levels().findLast(({ shortSide }) => shortSide <= wanted)!.shortSide;
  });
  readonly silent = signal(false);
  readonly wholeSong = signal(false);
  readonly seconds = computed(() => {
    const { seconds = 0, heldForSong = 0 } = this.#size().motion ?? {};
    const held = this.wholeSong() && !this.silent() ? heldForSong : 0;
    return Math.round((seconds + held) * 100) / 100;
  });

  constructor(size: Signal<ExportSize>) {
    this.#size = size;
  }
}
