import { surfaceOutline } from '@vantelle/design-format/mockup/surface';
import type { LibraryMockup } from '@vantelle/design-format/mockup/types';
import type { PicturePart } from './graphics.ts';

/** Pixels round the print area: its edge is soft, and its outline goes round curves in short straight lines. */
const MARGIN = 8;

/** The pixels of a mockup's photo that a design can change. */
export function printedPart({ width, height, surface, look }: LibraryMockup): PicturePart | undefined {
  const outline = surfaceOutline(surface);
  const more = MARGIN + look.displace;
  const reach = (places: number[], size: number): [from: number, length: number] => {
    const from = Math.max(0, Math.floor(Math.min(...places) - more));
    return [from, Math.min(size, Math.ceil(Math.max(...places) + more)) - from];
  };
  const [x, wide] = reach(
    outline.map((point) => point.x),
    width,
  );
  const [y, high] = reach(
    outline.map((point) => point.y),
    height,
  );
  return wide > 0 && high > 0 ? { x, y, width: wide, height: high } : undefined;
}
