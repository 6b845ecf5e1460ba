import { type Block, hstack, text, vrule, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLUE, CLAY, GREY, INK } from './colours.ts';

interface Divided {
  name: string;
  lines: string[];
  fonts: [name: string, small: string];
  accent?: string;
}

/** A name on one side of a line, and what to know on the other. */
function draw({ name, lines, fonts: [face, small], accent = CLAY }: Divided): Block {
  const title = text(name, face, { size: 104, align: 'right', lineHeight: 0.95, color: INK });
  const facts = vstack(
    lines.map((line) => text(line, small, { size: 42, color: GREY })),
    { gap: 24, align: 'left' },
  );
  return hstack([title, vrule(Math.max(title.height, facts.height) + 40, 5, accent), facts], { gap: 48 });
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
]);
