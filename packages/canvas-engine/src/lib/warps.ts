import { text } from '@vantelle/design-format';

/** A letter that waits for its place. Sizes are those of its box, the base line is measured from the top. */
export interface LetterBox {
  width: number;
  height: number;
  baseline: number;
  /** What the letter before it adds to the room between the two: less than nothing where they move together. */
  kern?: number;
}

/** Where a letter's box has its top left corner, and how far it is turned there, in radians. */
export interface LetterPlace {
  x: number;
  y: number;
  angle: number;
}

/** What decides where the letters of a line of curved text stand. */
export interface Bend {
  radius: number;
  spacing: number;
  reverse: boolean;
  /** Letters on a circle take their widths along the line that they stand on, not along their tops. */
  onBaseline?: boolean;
  /** The height of the lines before this one. */
  before?: number;
  /** The height of the lines after it. */
  after?: number;
}

interface Warp {
  /** The letters stand round 0, 0. */
  isRound?: boolean;
  /** The size of a letter between the smallest (0) and the largest (1), by its place in the text from 0 to 1. */
  size?(place: number): number;
  arrange(letters: readonly LetterBox[], bend: Bend, baseline: number): LetterPlace[];
}

/** The length of the letters in a row. */
export const runLength = (letters: readonly LetterBox[], spacing: number): number =>
  letters.reduce((length, { width, kern = 0 }) => length + kern + width + spacing, -spacing);

/** The radius of the line on which the letters stand whose tops touch a circle. In one that is too tight they would turn over. */
export const footRadius = (reach: number, baseline: number, reverse: boolean): number =>
  reverse ? reach + baseline : Math.max(reach - baseline, reach / 2);

/**
 * Letters round a circle about 0, 0. The run is centred on the top, tops outwards, or reversed on the bottom, tops
 * inwards. The circle touches the tops of letters of the usual size; others stand on the same base line. Of several
 * lines the innermost has the circle, and the others stand round it.
 */
const onCircle =
  (flattening: number): Warp['arrange'] =>
  (letters, { radius, spacing, reverse, onBaseline, before = 0, after = 0 }, baseline) => {
    const side = reverse ? -1 : 1;
    const reach = Math.max(1, Math.abs(radius)) * flattening + (reverse ? before : after);
    const measured = onBaseline ? footRadius(reach, baseline, reverse) : reach;
    let along = -runLength(letters, spacing) / 2;
    return letters.map((letter) => {
      along += letter.kern ?? 0;
      const angle = ((along + letter.width / 2) / measured) * side;
      // The middle of its box touches the circle, or its corner.
      const [touching, back] = onBaseline ? [angle, letter.width / 2] : [(along / measured) * side, 0];
      const drop = baseline - letter.baseline;
      along += letter.width + spacing;
      return {
        x: Math.sin(touching) * reach * side - Math.sin(angle) * drop - Math.cos(angle) * back,
        y: -Math.cos(touching) * reach * side + Math.cos(angle) * drop - Math.sin(angle) * back,
        angle,
      };
    });
  };

type Level = (letter: LetterBox) => number;
const onBaseline: Level = ({ baseline }) => -baseline;
const fromTop: Level = () => 0;
const aboutMiddle: Level = ({ height }) => -height / 2;

/** Letters in a straight line, at one level or, reversed, at another. */
const onLine =
  (level: Level, reversed = level): Warp['arrange'] =>
  (letters, { spacing, reverse, before = 0 }) => {
    let x = -runLength(letters, spacing) / 2;
    return letters.map((letter) => {
      x += letter.kern ?? 0;
      const place = { x, y: before + (reverse ? reversed : level)(letter), angle: 0 };
      x += letter.width + spacing;
      return place;
    });
  };

const WARPS: Readonly<Record<string, Warp>> = {
  curved: { isRound: true, arrange: onCircle(1) },
  arc: { isRound: true, arrange: onCircle(2) },
  straight: { arrange: onLine(onBaseline) },
  distort: { arrange: onLine(onBaseline, fromTop) },
  smalltolarge: { size: (place) => place, arrange: onLine(onBaseline, fromTop) },
  largetosmalltop: { size: (place) => 1 - place, arrange: onLine(fromTop, onBaseline) },
  largetosmallbottom: { size: (place) => 1 - place, arrange: onLine(onBaseline, fromTop) },
  bulge: { size: (place) => Math.sin(place * Math.PI), arrange: onLine(aboutMiddle) },
};

/** The drawing of an effect. Stored names differ in letter case; an unknown one is the plain arch. */
export const warpOf = (effect: unknown): Warp => {
  const name = text(effect).toLowerCase();
  return Object.hasOwn(WARPS, name) ? WARPS[name]! : WARPS.curved!;
};

/** Whether an effect leans the letters away. */
export const isDistorted = (effect: unknown): boolean => warpOf(effect) === WARPS.distort;

/** How much of its size a letter keeps when a text leans away by `lean` per cent: the first shrinks, or the last. */
export function shareOfSize(lean: number, place: number): number {
  const farthest = 1 - 0.8 * Math.min(1, Math.abs(lean) / 100);
  return farthest ** (lean > 0 ? 1 - place : place);
}
