import { inherited, runStyle } from '../svg/run-style.ts';
import { drawnIn, isHollow, isOutlined, outlineIn, strengthOf } from './cut-once.ts';
import type { Meeting } from './cut-order.ts';
import { coversPage } from './drawing.ts';
import { type Loops, meet, type Outliner, type ReadLoops } from './united-outlines.ts';

/** Something that is drawn on a page. */
export interface Part {
  loops: Loops;
  left: number;
  right: number;
  top: number;
  bottom: number;
  /** As the board shows it; none for what can't be a piece with others. */
  colour?: string;
  /** Whether nothing shows through it. */
  isSolid: boolean;
  /** Whether a line of another colour divides it from what lies below it. */
  isEdged: boolean;
}

/** A clipped shape is cut whole, which the board doesn't show. */
const CLIPPED = ['clip-path', 'mask'].map((name) => `[${name}], [style*="${name}:"]`).join(', ');

/** How much of a shape shows, from 0 to 1. */
const strengthIn = (shape: Element): number =>
  strengthOf(shape) * Number(inherited(shape, 'fill-opacity') ?? 1);

/** The colour of a shape, and how much of it is seen; none for lines and pictures. */
function colourOf(shape: Element): string | undefined {
  if (shape.localName === 'image' || isHollow(shape) || shape.closest(CLIPPED)) return undefined;
  return `${runStyle(shape).fill} ${strengthIn(shape)}`;
}

/** A shape or picture of a page as it is compared with others. */
export function partOf(root: SVGSVGElement, shape: Element, read: ReadLoops): Part {
  const loops = read(outlineIn(root, shape), inherited(shape, 'fill-rule'));
  const { left, right, top, bottom } = loops.bounds;
  const box = { left, right, top, bottom };
  // Fonts for engraving draw single lines, there and back, of which nothing would be left.
  const isPiece = Math.abs(loops.area) > 0.001 && !coversPage(box, root.viewBox.baseVal);
  const colour = isPiece ? colourOf(shape) : undefined;
  return {
    loops,
    ...box,
    colour,
    isSolid: colour !== undefined && strengthIn(shape) === 1,
    isEdged: isOutlined(shape) && runStyle(shape).stroke !== runStyle(shape).fill,
  };
}

/** Pairs of parts that overlap or touch, by their places in the order in which they are drawn. */
export function meetingParts(parts: readonly Part[]): [lower: number, upper: number][] {
  const fromLeft = [...parts.entries()].toSorted(([, one], [, other]) => one.left - other.left);
  const pairs: [number, number][] = [];
  for (const [at, [one, part]] of fromLeft.entries())
    for (let next = at + 1; next < fromLeft.length; next++) {
      const [other, neighbour] = fromLeft[next]!;
      // All others begin further to the right.
      if (neighbour.left > part.right) break;
      const isBeside = neighbour.top > part.bottom || neighbour.bottom < part.top;
      if (!isBeside && meet(part.loops, neighbour.loops))
        pairs.push([Math.min(one, other), Math.max(one, other)]);
    }
  return pairs;
}

interface ColourMeeting extends Meeting {
  isOneColour: boolean;
  /** Whether they only meet below another colour, and are two pieces on the board. */
  isHidden: boolean;
}

/** Which of the things that are drawn on a page overlap or touch. */
export function meetingsOn(root: SVGSVGElement, { read, isCovered }: Outliner): ColourMeeting[] {
  const parts = drawnIn(root).map((shape) => partOf(root, shape, read));
  const pairs = meetingParts(parts);
  const neighbours = parts.map(() => new Set<number>());
  for (const [lower, upper] of pairs) {
    neighbours[lower]!.add(upper);
    neighbours[upper]!.add(lower);
  }
  return pairs.map(([at, above]) => {
    const [lower, upper] = [parts[at]!, parts[above]!];
    const isOneColour = lower.colour !== undefined && lower.colour === upper.colour;
    const covers = [...(isOneColour ? neighbours[at]!.intersection(neighbours[above]!) : [])]
      .filter((one) => at < one && one < above && parts[one]!.isSolid && parts[one]!.colour !== upper.colour)
      .map((one) => parts[one]!.loops);
    const isHidden = covers.length > 0 && isCovered(lower.loops, upper.loops, covers);
    return {
      lower: at,
      upper: above,
      isOneColour,
      isHidden,
      isSeamless: isOneColour && !isHidden && !upper.isEdged,
      canGiveWay: !isOneColour && lower.colour !== undefined && upper.isSolid,
    };
  });
}
