import { balanced, type Block, hstack, text, vrule, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { CLAY, GREY, INK, TEAL } from './colours.ts';

interface Author {
  name: string;
  body: string;
  fonts: [name: string, body: string];
  accent?: string;
}

/** A name with a few sentences, beside an upright bar. */
function draw({ name, body, fonts: [face, small], accent = CLAY }: Author): Block {
  const words = vstack(
    [
      text(name, face, { size: 76, color: INK }),
      balanced(body, small, { size: 38, wrap: 680, align: 'left', lineHeight: 1.3, color: GREY }),
    ],
    { gap: 36, align: 'left' },
  );
  return hstack([vrule(words.height, 8, accent), words], { gap: 44 });
}

export const author = look(draw, [
  [
    'Author Bio',
    ['about', 'text'],
    {
      name: 'Ines Hartmann',
      body: 'writes about rivers, trains and people who miss them. She lives near all three.',
      fonts: ['lora-700', 'lora'],
    },
  ],
  [
    'Author Bio Classic',
    ['about', 'text'],
    {
      name: 'Margaret Ashby',
      body: 'was a teacher for forty years. She still corrects the menus of restaurants.',
      fonts: ['im-fell-english', 'libre-baskerville'],
      accent: TEAL,
    },
  ],
]);
