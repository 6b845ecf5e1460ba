import { arc, type Block, LINE, over, text } from '../../dsl/index.ts';

interface Letters {
  top: string;
  bottom: string;
  font: string;
  size: number;
  ink: string;
  /** The radius of the circles between which the letters run. */
  outer: number;
  inner: number;
}

/** Room between letters, and how far the middle of a letter lies from the edge that the curve touches, for each unit of size. */
const SPACE = 0.1;
const MIDDLE = 0.53;
const USUAL_WIDTH = 0.62;

/** Letters along a curve crowd at its inner side and spread at its outer one; this evens them out at their middle. */
function spacingFor(size: number, radius: number, side: 1 | -1): number {
  const middle = radius - side * MIDDLE * size;
  return ((USUAL_WIDTH + SPACE) * size * radius) / middle - USUAL_WIDTH * size;
}

/** How far round the badge both texts go at most, so that longer words have room, too: of a whole turn. */
const MOST = 0.68;

/** How far round a circle letters go: of a whole turn. */
const turnOf = (words: string, font: string, size: number, radius: number): number =>
  (text(words, font, { size }).width + words.length * SPACE * size) / (2 * Math.PI * radius);

/** Lays words between two circles of a badge: one along the top, one along the foot. */
export function lettersRound(
  badge: Block,
  { top, bottom, font, size: most, ink, outer, inner }: Letters,
): Block {
  const turn = turnOf(top + bottom, font, most, (outer + inner) / 2);
  const size = most * Math.min(1, MOST / turn);
  const room = (outer - inner - size * LINE) / 2;
  const looks = { size, frame: badge.width / 2, color: ink };
  const high = outer - room;
  const low = inner + room;
  const above = arc(top, font, high, { ...looks, spacing: spacingFor(size, high, 1) });
  const below = arc(bottom, font, low, { ...looks, spacing: spacingFor(size, low, -1), bottom: true });
  return over(over(badge, above), below);
}
