/*
 * Draws a small paper note with a heading and a wrapped message, tilted by a few degrees. The
 * words are stacked and framed first and the frame is turned afterwards, so the text leans with
 * its paper. Paper colour and tilt have defaults that an entry can replace.
 */
import { balanced, type Block, framed, text, turn, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { INK, PAPER } from './colours.ts';

interface Sticky {
  head: string;
  body: string;
  fonts: [head: string, body: string];
  ground?: string;
  /**
   * The default is -3; the pink and green notes give positive values and so lean the other way.
   */
  degrees?: number;
}

/** A note stuck on somewhere, a little askew. */
function draw({ head, body, fonts: [face, small], ground = PAPER, degrees = -3 }: Sticky): Block {
  // Neither text is fitted to a width: the heading keeps size 92, so it has to be short, while the
  // message breaks at 520.
  const words = [
    text(head, face, { size: 92, color: INK }),
    balanced(body, small, { size: 64, wrap: 520, align: 'left', lineHeight: 1.05, color: INK }),
  ];
  // The last two hex digits are the opacity: 38 is 56 of 255, about 22 percent black.
  const shadow = { color: '#00000038', angle: 70, distance: 10, blur: 18 };
  return turn(framed(vstack(words, { gap: 40, align: 'left' }), [64, 60], { fill: ground, shadow }), degrees);
}

export const sticky = look(draw, [
  [
    'Sticky Reminder',
    ['list', 'home'],
    {
      head: 'Don’t forget',
      body: 'milk, keys and how lovely you are',
      fonts: ['permanent-marker', 'patrick-hand'],
    },
  ],
  [
    'Sticky Pink',
    ['love', 'funny'],
    {
      head: 'Dear you,',
      body: 'the last piece of cake was me. Sorry.',
      fonts: ['caveat-700', 'indie-flower'],
      ground: '#ffd6e0',
      degrees: 3,
    },
  ],
  [
    'Sticky Blue',
    ['school', 'motivation'],
    {
      head: 'Monday',
      body: 'breathe in, drink tea, begin with one thing',
      fonts: ['indie-flower', 'shadows-into-light'],
      ground: '#cfe6fb',
    },
  ],
  [
    'Sticky Green',
    ['garden', 'family'],
    {
      head: 'Please',
      body: 'water the tomatoes. They know your name.',
      fonts: ['patrick-hand', 'patrick-hand'],
      ground: '#d5f0c9',
      degrees: 2,
    },
  ],
]);
