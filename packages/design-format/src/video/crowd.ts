import { isRecord, list, number, record, text, type UnknownRecord } from '../records.ts';
import { wayAlong } from './pen-way.ts';

/**
 * How often the lines of all things that show together may cross the page. Somebody who shades it with a crayon, without a
 * break, needs hours for as many; browsers need seconds for each picture of them.
 */
export const MOST_CROSSINGS = 100_000;

/** Why something with more isn't taken. */
export const CROWDED = 'It shows more at once than can be drawn.';

/** The same for an outline and a drawing by themselves, as far as they are drawn. */
const OUTLINE = 1000;
const DRAWING = 20_000;
/** Outlines are written for a box of this size. */
const BOX = 100;
/** So many letters take as long as a line across the page. */
const LETTERS = 20;
/** Whatever is blurred, shaded or drawn over all takes as long as so many lines. */
const EFFECT = 100;

const outlineWay = (data: unknown): number => wayAlong(text(data), OUTLINE * BOX) / BOX;

function drawingWay({ strokes, view }: UnknownRecord): number {
  const { width, height } = record(view);
  const across = Math.max(number(width), number(height));
  const ways = across
    ? list(strokes).map((stroke) => wayAlong(text(record(stroke).d), DRAWING * across))
    : [];
  return Math.min(DRAWING, ways.reduce((sum, way) => sum + way, 0) / across || 0);
}

/** How often the lines of a thing cross a page with this longer side; all else counts by the time that it takes. */
function crossings(thing: UnknownRecord, side: number): number {
  const { kind, path, faces, outline, effects, shadow, glow, width, height } = thing;
  const ways = [path, record(outline).path, ...list(faces)].map(outlineWay);
  const size = Math.max(number(width), number(height)) / side || 1;
  const hasEffect = kind === 'overlay' || [effects, shadow, glow].some(isRecord);
  const lines = ways.reduce((sum, way) => sum + way, drawingWay(thing)) + (hasEffect ? EFFECT : 0);
  return 1 + text(thing.text).length / LETTERS + lines * Math.min(1, size);
}

type Showing = object & { start: number; duration: number };

/** Refuses things of a stranger that would keep the window from answering, all of them together. */
export function refuseCrowd(things: readonly Showing[], page: { width: number; height: number }): void {
  const side = Math.max(page.width, page.height);
  const changes = things.flatMap((thing) => {
    const lines = crossings(thing as UnknownRecord, side);
    return [
      { at: thing.start, lines },
      { at: thing.start + thing.duration, lines: -lines },
    ];
  });
  let together = 0;
  for (const { lines } of changes.toSorted((one, other) => one.at - other.at || one.lines - other.lines)) {
    together += lines;
    if (together > MOST_CROSSINGS) throw new Error(CROWDED);
  }
}
