import { lettersOf, type TextReveal } from '@vantelle/design-format/video/index';
import type { Context2D } from './host.ts';
import { type TextLine, type TextLook } from './text-lines.ts';
import { piecesOf, presence, type Piece, type Presence } from './text-pieces.ts';

/** A line at its place in the text's box. */
export interface PlacedLine {
  left: number;
  /** The height that its letters stand on. */
  base: number;
  width: number;
  /** What each blank is widened by. */
  stretch: number;
  pieces: readonly Piece[];
}

const SHARE_LEFT: Readonly<Record<string, number>> = { center: 0.5, right: 1 };

/** How much of the room beside a line lies to its left. */
export const shareLeft = (align: TextLook['align']): number => SHARE_LEFT[align] ?? 0;

interface Room {
  width: number;
  top: number;
}

function placeLine(
  g: Context2D,
  look: TextLook,
  { text, last, direction }: TextLine,
  room: number,
  present: Presence | null,
): Omit<PlacedLine, 'base'> {
  g.wordSpacing = '0px';
  g.direction = direction;
  const own = g.measureText(text).width;
  const blanks = look.align === 'justify' && !last ? text.split(' ').length - 1 : 0;
  const stretch = blanks ? (room - own) / blanks : 0;
  const width = blanks ? room : own;
  // A line that shows whole is drawn whole, so that the browser joins and orders its letters.
  const whole: Piece = { text, share: 1, direction, left: 0, width };
  g.wordSpacing = `${stretch}px`;
  const pieces = present ? piecesOf(g, lettersOf(text), present, direction) : [whole];
  const isRight = look.align === 'justify' && direction === 'rtl';
  return { left: (room - width) * (isRight ? 1 : shareLeft(look.align)), width, stretch, pieces };
}

/** The lines of a text where they are drawn, in pieces where a reveal shows only some of their letters. */
export function placeLines(
  g: Context2D,
  look: TextLook,
  lines: readonly TextLine[],
  { width, top }: Room,
  reveal: TextReveal | null,
): PlacedLine[] {
  const pitch = look.size * look.lineHeight;
  const present =
    reveal && presence(lines.map(({ text, goesOn }) => (goesOn ? text : `${text} `)).join(''), reveal);
  let first = 0;
  return lines.map((line, index) => {
    const before = first;
    if (present) first += lettersOf(line.text).length + (line.goesOn ? 0 : 1);
    const placed = placeLine(g, look, line, width, present && ((at) => present(before + at)));
    return { ...placed, base: top + pitch * index + (pitch + 0.7 * look.size) / 2 };
  });
}
