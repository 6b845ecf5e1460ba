/*
 * Draws prompts for social posts: a pointer to a link, a swipe hint, a question box, a story
 * caption and a subscribe button. Words are laid out first and onPlate puts a coloured plate
 * around them, so sizes run from the text to the plate. In the swipe and subscribe drawings the
 * second line is then fitted to the finished plate, which is why the plate has to be built before
 * it.
 */
import { backdrop, balanced, type Block, grad, hstack, rect, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { GREY, INK, LIGHT, onPlate, SOFT, WHITE } from './parts.ts';

interface Call {
  main: string;
  sub: string;
  fonts: [main: string, small: string];
  color: string;
}

/** Where the link is. */
function drawBioLink({ main, font, color }: { main: string; font: string; color: string }): Block {
  const row = hstack(
    [text(main, font, { size: 92, color: WHITE }), text('↓', 'montserrat-600', { size: 92, color: WHITE })],
    { gap: 36 },
  );
  return onPlate(row, 120, 100, { fill: color, radius: 26 });
}

export const bioLink = look(drawBioLink, [
  ['Link In Bio', ['social', 'contact'], { main: 'Link in bio', font: 'poppins-800', color: '#6b3fd4' }],
  ['Recipe Below', ['food', 'social'], { main: 'Recipe below', font: 'lobster', color: '#a83a1f' }],
  ['More Down Here', ['social', 'text'], { main: 'More down here', font: 'righteous', color: '#0f7c86' }],
]);

/** What comes when one goes on. */
function drawSwipe({ main, sub, fonts: [face, small], color }: Call): Block {
  const box = onPlate(text(main, face, { size: 130, track: 20, color: WHITE }), 110, 90, { fill: color });
  // The line aims for the box's width less 100, which leaves space for the gap and the arrow. A
  // box of 700 gives 600, but one of 480 gives 420 and not 380, so a short main word does not
  // squeeze the line.
  const row = hstack(
    [
      text(sub, small, { fit: Math.max(420, box.width - 100), maxSize: 78, color: INK }),
      text('→', 'montserrat-600', { size: 70, color: INK }),
    ],
    { gap: 24 },
  );
  return vstack([box, row], { gap: 44 });
}

export const swipe = look(drawSwipe, [
  [
    'Swipe Before After',
    ['home', 'social'],
    { main: 'BEFORE', sub: 'swipe for after', fonts: ['anton', 'work-sans-500'], color: INK },
  ],
  [
    'Swipe Five Tips',
    ['list', 'social'],
    { main: '5 TIPS', sub: 'number four is soup', fonts: ['archivo-black', 'lato-700'], color: '#d2452d' },
  ],
]);

/** Asks for questions, with room for one. */
function drawAsk({ main, sub, fonts: [face, small], color }: Call): Block {
  const width = 720;
  // Wrapping at 580 keeps at least (720 - 580) / 2 = 70 free on both sides of the plate.
  const words = balanced(main, face, { size: 82, wrap: 580, lineHeight: 1.08, color: WHITE });
  // The padding is whatever the words lack, so the plate comes out 720 wide: words of 500 get 220,
  // words of 580 get 140.
  const top = onPlate(words, width - words.width, 100, { fill: color, radius: 34 });
  const hint = text(sub, small, { size: 50, color: GREY });
  // The same sum for a field of 640, which is 40 narrower on each side than the plate above it.
  const field = onPlate(hint, width - 80 - hint.width, 84, { fill: LIGHT, radius: 24 });
  const card = vstack([top, field], { gap: 34 });
  // The white sheet starts level with the coloured plate and ends 38 below the field. It has to go
  // behind, since it spans the whole card, and it alone carries the shadow.
  return backdrop(card, [[rect(width, card.height + 38, { fill: WHITE, radius: 34, shadow: SOFT }), 0, 0]]);
}

export const askBox = look(drawAsk, [
  [
    'Ask Me Anything',
    ['social', 'about'],
    {
      main: 'Ask me anything',
      sub: 'except my age',
      fonts: ['poppins-800', 'poppins-500'],
      color: '#d63a6c',
    },
  ],
  [
    'Ask The Baker',
    ['bakery', 'social'],
    {
      main: 'What should we bake next?',
      sub: 'type something sweet',
      fonts: ['baloo-800', 'nunito-700'],
      color: '#a8561c',
    },
  ],
  [
    'Ask For Songs',
    ['music', 'social'],
    {
      main: 'Songs for a rainy day?',
      sub: 'no whistling, please',
      fonts: ['jost-600', 'jost-300'],
      color: '#2b5fc4',
    },
  ],
]);

/** A few words on colours that run, for a story. */
function drawStory({ main, font, colors }: { main: string; font: string; colors: string[] }): Block {
  const words = balanced(main, font, { size: 116, wrap: 680, lineHeight: 1.02, color: WHITE });
  // The colours are spread into the gradient in the order of the list, so a look may name more
  // than two.
  return onPlate(words, 130, 140, { gradient: grad(225, ...colors), radius: 44 });
}

export const story = look(drawStory, [
  [
    'Story Weekend',
    ['party', 'social'],
    { main: 'Hello weekend, I missed you', font: 'pacifico', colors: ['#d8365e', '#b8501c'] },
  ],
  [
    'Story Giveaway',
    ['free', 'social'],
    { main: 'Giveaway time', font: 'baloo-800', colors: ['#6a2bd0', '#c02a80'] },
  ],
  [
    'Story Good Night',
    ['wellness', 'social'],
    { main: 'Phone down, feet up', font: 'fredoka-600', colors: ['#233a7a', '#5a3a8f'] },
  ],
  [
    'Story New Post',
    ['new', 'social'],
    { main: 'New post, fresh coffee', font: 'satisfy', colors: ['#0d6f78', '#23744a'] },
  ],
]);

/** A button with how many have pressed it. */
function drawSubscribe({ main, sub, fonts: [face, small], color }: Call): Block {
  const button = onPlate(text(main, face, { size: 110, color: WHITE }), 130, 100, {
    fill: color,
    radius: 22,
  });
  // Fitting to the button's width keeps a long line from running past it, while a short one stops
  // at size 72.
  return vstack([button, text(sub, small, { fit: button.width, maxSize: 72, color: GREY })], { gap: 44 });
}

export const subscribe = look(drawSubscribe, [
  [
    'Subscribe Channel',
    ['social', 'music'],
    {
      main: 'Subscribe',
      sub: 'a new film every Sunday',
      fonts: ['dm-sans-700', 'dm-sans-400'],
      color: '#d0261f',
    },
  ],
  [
    'Subscribe Letter',
    ['mail', 'social'],
    {
      main: 'Join the letter',
      sub: '900 readers, 0 spam',
      fonts: ['playfair-900', 'lora'],
      color: '#23395d',
    },
  ],
  [
    'Subscribe Turn On',
    ['social', 'funny'],
    {
      main: 'Ring the bell',
      sub: 'the cat hates it',
      fonts: ['titan-one', 'patrick-hand'],
      color: '#1f8a4c',
    },
  ],
]);
