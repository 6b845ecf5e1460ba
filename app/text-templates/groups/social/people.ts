import { balanced, type Block, hstack, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { avatar, GREY, INK, LIGHT, onPlate, SOFT, WHITE } from './parts.ts';

interface Handle {
  name: string;
  at: string;
  fonts: [name: string, small: string];
  color: string;
}

/** Who posts. */
function drawHandle({ name, at, fonts: [face, small], color }: Handle): Block {
  const words = [text(name, face, { size: 92, color: INK }), text(at, small, { size: 54, color: GREY })];
  return hstack([avatar(190, name, face, color), vstack(words, { gap: 28, align: 'left' })], { gap: 40 });
}

export const handle = look(drawHandle, [
  [
    'Handle Baker',
    ['bakery', 'social'],
    { name: 'Crumb & Co.', at: '@crumbandco', fonts: ['caprasimo', 'dm-sans-400'], color: '#b3562b' },
  ],
  [
    'Handle Traveller',
    ['travel', 'social'],
    {
      name: 'Lost on purpose',
      at: '@lostonpurpose',
      fonts: ['poppins-800', 'poppins-300'],
      color: '#0f7c86',
    },
  ],
  [
    'Handle Plants',
    ['garden', 'social'],
    { name: 'Fern Friend', at: '@fernfriend', fonts: ['baloo-800', 'nunito-700'], color: '#3d7a45' },
  ],
  [
    'Handle Studio',
    ['art', 'social'],
    { name: 'Studio Plum', at: '@studioplum', fonts: ['playfair-500', 'montserrat-400'], color: '#6d3b78' },
  ],
]);

/** A name and a button to follow it. */
function drawFollow({
  at,
  button,
  fonts: [face, small],
  color,
}: {
  at: string;
  button: string;
  fonts: [string, string];
  color: string;
}): Block {
  const label = onPlate(text(button, small, { size: 62, color: WHITE }), 90, 62, { fill: color, radius: 99 });
  return hstack([text(at, face, { size: 76, color: INK }), label], { gap: 44 });
}

export const follow = look(drawFollow, [
  [
    'Follow Along',
    ['social'],
    { at: '@yourname', button: 'Follow', fonts: ['dm-sans-700', 'dm-sans-700'], color: '#2f6fe0' },
  ],
  [
    'Follow The Shop',
    ['social', 'shop'],
    { at: '@yourshop', button: 'Follow us', fonts: ['quicksand-500', 'baloo-800'], color: '#d63a6c' },
  ],
  [
    'Follow For Recipes',
    ['food', 'social'],
    { at: 'More recipes', button: 'Follow', fonts: ['lora-700', 'lato-700'], color: '#a84a1c' },
  ],
]);

interface Post {
  name: string;
  at: string;
  body: string;
  fonts: [name: string, body: string];
  color: string;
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
    'Post Cat',
    ['funny', 'home'],
    {
      name: 'The cat',
      at: 'from the keyboard',
      body: 'hhhhhhhjjjj. That is all I have to say about Mondays.',
      fonts: ['baloo-800', 'nunito-700'],
      color: '#6b3fd4',
      ground: '#fff7e0',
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
  const bubble = onPlate(vstack(words, { gap: 28, align: 'left' }), 100, 90, { fill: LIGHT, radius: 44 });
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
  [
    'Comment Neighbour',
    ['music', 'funny'],
    {
      name: 'Neighbour',
      body: 'Great song. Even through the wall.',
      fonts: ['jost-600', 'jost-300'],
      color: '#ba5a10',
    },
  ],
]);
