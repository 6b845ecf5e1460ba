/*
 * Sets a name above a wrapped paragraph and puts an upright bar to their left, with an optional
 * coloured panel behind. The text has to be stacked first, because the bar takes its height from
 * the finished stack. In the sample entries the body carries on the sentence that the name begins,
 * which is why it starts in lower case.
 */
import { balanced, type Block, framed, hstack, text, vrule, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLUE, CLAY, GREY, INK, TEAL } from './colours.ts';

interface Author {
  name: string;
  body: string;
  fonts: [name: string, body: string];
  accent?: string;
  ground?: string;
}

/** A name with a few sentences, beside an upright bar. */
function draw({ name, body, fonts: [face, small], accent = CLAY, ground }: Author): Block {
  const words = vstack(
    [
      text(name, face, { size: 76, color: INK }),
      balanced(body, small, { size: 38, wrap: 680, align: 'left', lineHeight: 1.3, color: GREY }),
    ],
    { gap: 36, align: 'left' },
  );
  const row = hstack([vrule(words.height, 8, accent), words], { gap: 44 });
  // Without a ground the bare row is returned, with no padding either, so the two forms differ by
  // 70 on each side.
  return ground ? framed(row, 70, { fill: ground }) : row;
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
    'Author Bio Modern',
    ['about', 'business'],
    {
      name: 'Theo Lindqvist',
      body: 'builds lamps by day and writes about light by night. This is his first book.',
      fonts: ['league-spartan-800', 'inter-400'],
      accent: BLUE,
      ground: '#e9eef8',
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
