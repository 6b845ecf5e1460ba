/*
 * Draws a post and a comment as social cards from plain data. Both set the name in the first font
 * and the body in the second, with a disc holding the name's initial in the accent colour. The
 * words are built first, because onPlate takes the size of the card from them. Each look pairs a
 * draw function with entries of a title, tags and the values that function takes.
 */
import { balanced, type Block, hstack, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { avatar, GREY, INK, LIGHT, onPlate, SOFT, WHITE } from './parts.ts';

interface Post {
  name: string;
  at: string;
  body: string;
  fonts: [name: string, body: string];
  color: string;
  /**
   * Fill of the card, white when left out. Comments have no such choice: their bubble is LIGHT.
   */
  ground?: string;
}

/** A short post on a card. */
function drawPost({ name, at, body, fonts: [face, small], color, ground = WHITE }: Post): Block {
  const who = vstack(
    [text(name, face, { size: 54, color: INK }), text(at, small, { size: 42, color: GREY })],
    { gap: 18, align: 'left' },
  );
  const head = hstack([avatar(116, name, face, color), who], { gap: 28 });
  const words = balanced(body, small, { size: 62, wrap: 660, align: 'left', lineHeight: 1.2, color: INK });
  // The 120s are added to the whole width and height, not to each side, so words of 660 by 300 get
  // a card of 780 by 420.
  return onPlate(vstack([head, words], { gap: 44, align: 'left' }), 120, 120, {
    fill: ground,
    radius: 36,
    shadow: SOFT,
  });
}

export const post = look(drawPost, [
  [
    'Post Sourdough',
    ['bakery', 'funny'],
    {
      name: 'Olga',
      at: 'two minutes ago',
      body: 'My sourdough is older than my marriage and better behaved.',
      fonts: ['dm-sans-700', 'dm-sans-400'],
      color: '#c0562a',
    },
  ],
  [
    'Post Thank You',
    ['thank you', 'social'],
    {
      name: 'Your little shop',
      at: 'today',
      body: 'One thousand orders! Thank you for every single one.',
      fonts: ['poppins-800', 'poppins-500'],
      color: '#1f8a4c',
      ground: '#eefaf1',
    },
  ],
  [
    'Post Studio',
    ['art', 'quote'],
    {
      name: 'Jun',
      at: 'from the studio',
      body: 'Finished is a colour, too. It looks good on you.',
      fonts: ['playfair-500', 'lora'],
      color: '#b23a5c',
      ground: '#fdf0f2',
    },
  ],
]);

/** What somebody wrote below a post. */
function drawComment({ name, body, fonts: [face, small], color }: Omit<Post, 'at' | 'ground'>): Block {
  const words = [
    text(name, face, { size: 54, color: INK }),
    balanced(body, small, { size: 58, wrap: 560, align: 'left', lineHeight: 1.15, color: INK }),
  ];
  // With 90 added to the height, half of the plate is at least 45, so the cap in onPlate leaves
  // the radius of 44 as it is.
  const bubble = onPlate(vstack(words, { gap: 28, align: 'left' }), 100, 90, { fill: LIGHT, radius: 44 });
  // Aligned at the top, the disc stays beside the name however many lines the body wraps to.
  return hstack([avatar(120, name, face, color), bubble], { gap: 24, align: 'top' });
}

export const comment = look(drawComment, [
  [
    'Comment Mum',
    ['family', 'funny'],
    {
      name: 'Mum',
      body: 'Lovely. But are you eating enough?',
      fonts: ['nunito-700', 'nunito-700'],
      color: '#e0487e',
    },
  ],
  [
    'Comment Customer',
    ['shop', 'quality'],
    {
      name: 'Priya',
      body: 'Bought one for a friend. Kept it.',
      fonts: ['work-sans-500', 'inter-400'],
      color: '#0f7c86',
    },
  ],
]);
