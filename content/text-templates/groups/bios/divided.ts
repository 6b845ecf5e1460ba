/*
 * Sets a name and a stack of facts side by side with an upright bar between them, and exports the
 * looks made from that layout. Both texts are built first, because the bar takes its length from
 * their heights. A ground, when a look gives one, wraps the finished row in a filled frame.
 */
import { type Block, framed, hstack, text, vrule, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLUE, CLAY, GREY, INK, PLUM } from './colours.ts';

interface Divided {
  name: string;
  lines: string[];
  fonts: [name: string, small: string];
  accent?: string;
  ground?: string;
}

/** A name on one side of a line, and what to know on the other. */
function draw({ name, lines, fonts: [face, small], accent = CLAY, ground }: Divided): Block {
  const title = text(name, face, { size: 104, align: 'right', lineHeight: 0.95, color: INK });
  const facts = vstack(
    lines.map((line) => text(line, small, { size: 42, color: GREY })),
    { gap: 24, align: 'left' },
  );
  // The taller side sets the length: a title 200 high beside facts 150 high gives 200 + 40 = 240,
  // so the bar outruns both sides whichever is taller.
  const bar = vrule(Math.max(title.height, facts.height) + 40, 5, accent);
  const row = hstack([title, bar, facts], { gap: 48 });
  // The padding of 80 comes with the ground; without one the bare row is returned.
  return ground ? framed(row, 80, { fill: ground, radius: 36 }) : row;
}

export const divided = look(draw, [
  [
    'Divided Name Role',
    ['business', 'contact'],
    {
      name: 'Jonas\nBerg',
      lines: ['Carpenter', 'Tables, stairs', 'and patience'],
      fonts: ['jost-600', 'jost-300'],
    },
  ],
  [
    'Divided Classic',
    ['business', 'about'],
    {
      name: 'Edith\nMarlow',
      lines: ['Piano lessons', 'for beginners', 'of any age'],
      fonts: ['libre-baskerville', 'lora-italic'],
      accent: BLUE,
    },
  ],
  [
    'Divided Script',
    ['beauty', 'business'],
    {
      name: 'Yasmin\nAmari',
      lines: ['Hair & make-up', 'at your home,', 'mirror included'],
      fonts: ['parisienne', 'quicksand-500'],
      accent: PLUM,
      ground: '#f7eaf2',
    },
  ],
]);
