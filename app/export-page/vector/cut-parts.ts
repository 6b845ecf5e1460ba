import { inherited, runStyle } from '../svg/run-style.ts';
import { drawnIn, isHollow, isOutlined, outlineIn, strengthOf } from './cut-once.ts';
import type { Meeting } from './cut-order.ts';
import { coversPage } from './drawing.ts';
import { type Loops, meet, type ReadLoops } from './united-outlines.ts';

/** Something that is drawn on a page. */
interface Part {
  loops: Loops;
  left: number;
  right: number;
  top: number;
  bottom: number;
  /** As the board shows it; none for what can't be a piece with others. */
  colour?: string;
  /** Whether a line of another colour divides it from what lies below it. */
  isEdged: boolean;
}

/** A clipped shape is cut whole, which the board doesn't show. */
const CLIPPED = ['clip-path', 'mask'].map((name) => `[${name}], [style*="${name}:"]`).join(', ');

/** The colour of a shape, and how much of it is seen; none for lines and pictures. */
function colourOf(shape: Element): string | undefined {
  if (shape.localName === 'image' || isHollow(shape) || shape.closest(CLIPPED)) return undefined;
  return `${runStyle(shape).fill} ${strengthOf(shape) * Number(inherited(shape, 'fill-opacity') ?? 1)}`;
}

function partOf(root: SVGSVGElement, shape: Element, read: ReadLoops): Part {
  const loops = read(outlineIn(root, shape), inherited(shape, 'fill-rule'));
  const { left, right, top, bottom } = loops.bounds;
  const box = { left, right, top, bottom };
  // Fonts for engraving draw single lines, there and back, of which nothing would be left.
  const isPiece = Math.abs(loops.area) > 0.001 && !coversPage(box, root.viewBox.baseVal);
  return {
    loops,
    ...box,
    colour: isPiece ? colourOf(shape) : undefined,
    isEdged: isOutlined(shape) && runStyle(shape).stroke !== runStyle(shape).fill,
  };
}

interface ColourMeeting extends Meeting {
  isOneColour: boolean;
}

/** Which of the things that are drawn on a page overlap or touch. */
export function meetingsOn(root: SVGSVGElement, read: ReadLoops): ColourMeeting[] {
  const parts = drawnIn(root).map((shape) => partOf(root, shape, read));
  const fromLeft = [...parts.entries()].toSorted(([, one], [, other]) => one.left - other.left);
  const meetings: ColourMeeting[] = [];
  for (const [at, [one, part]] of fromLeft.entries())
    for (let next = at + 1; next < fromLeft.length; next++) {
      const [other, neighbour] = fromLeft[next]!;
      // All others begin further to the right.
      if (neighbour.left > part.right) break;
      const isBeside = neighbour.top > part.bottom || neighbour.bottom < part.top;
      if (isBeside || !meet(part.loops, neighbour.loops)) continue;
      const [lower, upper] = one < other ? [part, neighbour] : [neighbour, part];
      const isOneColour = lower.colour !== undefined && lower.colour === upper.colour;
      const isSeamless = isOneColour && !upper.isEdged;
      meetings.push({ lower: Math.min(one, other), upper: Math.max(one, other), isOneColour, isSeamless });
    }
  return meetings;
}
