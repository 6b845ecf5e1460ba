/*
 * Stacks title lines fitted to one width and adds a filled strip with turned words to their right.
 * The strip depends on the title's height, so the title comes first.
 */
import { type Block, framed, hstack, text, turn, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLACK, ORANGE, RED, WHITE } from './colours.ts';

interface Edge {
  lines: string[];
  side: string;
  fonts: [main: string, small: string];
  accent?: string;
}

/** A title with a strip of small letters up its side. */
function draw({ lines, side, fonts: [face, small], accent = RED }: Edge): Block {
  const title = vstack(
    lines.map((line) => text(line, face, { fit: 660, color: BLACK })),
    { gap: 18 },
  );
  // The text is fitted before it's turned, so its length becomes the strip's height.
  const words = turn(text(side, small, { fit: title.height - 60, maxSize: 84, color: WHITE }), 90);
  // For a title 600 high and words 500 high, 50 above and below makes both sides equally tall.
  return hstack([title, framed(words, [(title.height - words.height) / 2, 24], { fill: accent })], {
    gap: 26,
  });
}

export const edge = look(draw, [
  [
    'Edge Live',
    ['music', 'party'],
    {
      lines: ['LIVE', 'ON THE', 'ROOF'],
      side: 'FRIDAY, DOORS AT 8 PM',
      fonts: ['staatliches', 'barlow-condensed-600'],
    },
  ],
  [
    'Edge Gym',
    ['sport', 'motivation'],
    {
      lines: ['LIFT', 'HEAVY', 'THINGS'],
      side: 'AND PUT THEM BACK',
      fonts: ['teko', 'oswald-700'],
      accent: ORANGE,
    },
  ],
]);
