import { shownSize, USUAL_VIDEO_SIDE, videoSize, type Size } from '@vantelle/design-format';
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

type FilmedDesign = Size & Partial<Pick<ExportSize, 'inches' | 'screen'>>;

/** The shorter side of a design as people know it. */
function ownSide(design: FilmedDesign): number {
  const { width, height } = design.inches ? design : shownSize(design);
  return Math.min(width, height);
}

/** The sizes on offer, smallest first: the design's own and the usual ones. */
export function videoLevels(design: FilmedDesign): VideoLevel[] {
  const own = ownSide(design);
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

/** The design's own size, at least the usual one; for long banners the largest that there is. */
export function usualSide(design: FilmedDesign): number {
  const wanted = Math.max(USUAL_VIDEO_SIDE, ownSide(design));
  return videoLevels(design).findLast(({ shortSide }) => shortSide <= wanted)!.shortSide;
}

/** How long the video lasts. */
export function videoSeconds(motion: ExportSize['motion'], waitsForSong: boolean): number {
  const { seconds = 0, heldForSong = 0 } = motion ?? {};
  return Math.round((seconds + (waitsForSong ? heldForSong : 0)) * 100) / 100;
}
