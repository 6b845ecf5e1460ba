/*
 * Draws talk as it looks on a phone or in a comic: a chat, a single message, a question with its
 * answer, a caption, a reaction and a label whose tail points up. Most follow one path: set the
 * words, measure them, lay a rect with some added room under them. The exchange instead lays two
 * finished bubbles from said over each other. Tails and small rounds go in last through backdrop,
 * because their places depend on the size of the plate.
 */
import {
  backdrop,
  balanced,
  type Block,
  circle,
  gap,
  hstack,
  line,
  lozenge,
  over,
  rect,
  scatter,
  text,
  vstack,
} from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { said } from './bubbles.ts';
import {
  BLUE,
  BLUSH,
  CHAT,
  GREEN,
  GREY,
  INK,
  LEMON,
  MINT,
  NAVY,
  PINK,
  PURPLE,
  RED,
  SKY,
  TEAL,
  WHITE,
  YELLOW,
} from './colours.ts';

interface Chat {
  /**
   * From top to bottom. The first item decides the side, the fill and the ink of a bubble.
   */
  lines: ['me' | 'them', string][];
  font: string;
  /**
   * Fill of my own bubbles only; theirs are in CHAT.
   */
  color?: string;
}

/** A short talk on the phone. */
function drawChat({ lines, font, color = BLUE }: Chat): Block {
  const bubbles = lines.map(([who, words]) => {
    const letters = text(words, font, { size: 66, color: who === 'me' ? WHITE : INK });
    // The height is fixed at 124 and the radius is half of it, so the ends are round. That suits
    // one line of text, and the letters are not wrapped here.
    return over(rect(letters.width + 80, 124, { fill: who === 'me' ? color : CHAT, radius: 62 }), letters);
  });
  // The extra 110 keeps even the widest bubble off the opposite edge, so it still shows whose it
  // is.
  const width = Math.max(...bubbles.map((each) => each.width)) + 110;
  const rows = bubbles.map((each, index) => {
    // An invisible filler brings each row to the same width and pushes the bubble to its side.
    // With bubbles of 500, 380 and 300 the rows are 610 wide and the fillers 110, 230 and 310.
    const room = gap(width - each.width, 1);
    // The bubbles were made from lines in the same order, so the index finds the speaker again.
    return hstack(lines[index]![0] === 'me' ? [room, each] : [each, room]);
  });
  return vstack(rows, { gap: 22 });
}

export const chat = look(drawChat, [
  [
    'Chat Dinner',
    ['food', 'funny'],
    {
      lines: [
        ['them', 'What’s for dinner?'],
        ['me', 'Good question'],
        ['them', 'Oh no'],
      ],
      font: 'inter-400',
    },
  ],
  [
    'Chat Mum',
    ['family', 'funny'],
    {
      lines: [
        ['them', 'Are you alive?'],
        ['me', 'Yes, Mum'],
        ['them', 'Wear a scarf'],
      ],
      font: 'dm-sans-400',
      color: GREEN,
    },
  ],
]);

interface Message {
  who: string;
  main: string;
  fonts: [main: string, small: string];
  ground: string;
  ink?: string;
}

/** One message and who sent it. */
function drawMessage({ who, main, fonts: [face, small], ground, ink = WHITE }: Message): Block {
  const words = balanced(main, face, { size: 84, wrap: 660, align: 'left', lineHeight: 1.15, color: ink });
  // The bubble is measured after wrapping, so a short message gets a narrow one and does not fill
  // the 660.
  const bubble = over(rect(words.width + 110, words.height + 100, { fill: ground, radius: 46 }), words);
  return vstack([text(who, small, { size: 54, color: GREY }), bubble], { gap: 26, align: 'left' });
}

export const message = look(drawMessage, [
  [
    'Message Grandma',
    ['family', 'love'],
    {
      who: 'Grandma',
      main: 'I baked. You know what to do.',
      fonts: ['poppins-500', 'poppins-300'],
      ground: '#c43d68',
    },
  ],
  [
    'Message Future',
    ['motivation', 'quote'],
    {
      who: 'You, next year',
      main: 'Thanks for starting today.',
      fonts: ['dm-sans-700', 'dm-sans-400'],
      ground: NAVY,
    },
  ],
  [
    'Message Dog',
    ['funny', 'home'],
    {
      who: 'The dog',
      main: 'Walk? Walk. WALK!',
      fonts: ['baloo-800', 'nunito-700'],
      ground: YELLOW,
      ink: INK,
    },
  ],
  [
    'Message Shop',
    ['new', 'shop'],
    {
      who: 'Your favourite shop',
      main: 'It’s back in your size.',
      fonts: ['jost-600', 'jost-300'],
      ground: '#1f7a56',
    },
  ],
]);

interface Exchange {
  question: string;
  answer: string;
  font: string;
  /**
   * Taken by position. The question has no ink of its own and uses the default of said, so its
   * ground has to be light enough for that.
   */
  colors: [question: string, answer: string, answerInk: string];
}

/** A question, and the answer over its corner. */
function drawExchange({ question, answer, font, colors: [first, second, ink] }: Exchange): Block {
  const asked = said({ main: question, font, ground: first });
  // The tail sits at 0.78 while that of the question stays at the default 0.22, so the two point
  // to different speakers.
  const replied = said({ main: answer, font, ground: second, ink, side: 0.78 });
  // Starts at the middle of the question and covers its lowest 16 percent. On a question of 530 by
  // 220 the answer begins at 265 and 184.8. Being laid on top, it hides what is below it.
  return scatter(asked, [[replied, asked.width * 0.5, asked.height * 0.84]]);
}

export const exchange = look(drawExchange, [
  [
    'Tea Or Coffee',
    ['coffee', 'funny'],
    { question: 'Tea or coffee?', answer: 'Yes.', font: 'fredoka-600', colors: [SKY, BLUE, WHITE] },
  ],
  [
    'Will You Marry',
    ['proposal', 'wedding', 'love'],
    { question: 'Will you?', answer: 'I will!', font: 'pacifico', colors: [BLUSH, '#c43d68', WHITE] },
  ],
  [
    'Knock Knock',
    ['kids', 'funny'],
    { question: 'Knock, knock', answer: 'Cake!', font: 'lilita-one', colors: [LEMON, RED, WHITE] },
  ],
  [
    'Ready',
    ['sport', 'party'],
    { question: 'Ready?', answer: 'Always', font: 'righteous', colors: [MINT, TEAL, WHITE] },
  ],
]);

interface Caption {
  main: string;
  font: string;
  ground?: string;
}

/** The teller of a comic. */
function drawCaption({ main, font, ground = LEMON }: Caption): Block {
  // Set to the left like running text, and wrapped before the box is sized around it.
  const words = balanced(main, font, { size: 78, wrap: 720, align: 'left', lineHeight: 1.12, color: INK });
  return over(rect(words.width + 110, words.height + 100, { fill: ground, stroke: line(INK, 9) }), words);
}

export const caption = look(drawCaption, [
  ['Meanwhile', ['title', 'funny'], { main: 'Meanwhile, in the kitchen …', font: 'bangers' }],
]);

/** A heart and a word, with two small rounds. */
function drawReaction({ main, font, ground }: { main: string; font: string; ground: string }): Block {
  // The heart has a font of its own, so it looks the same whichever font the word is set in.
  const row = hstack(
    [text('♥', 'inter-700', { size: 100, color: WHITE }), text(main, font, { size: 116, color: WHITE })],
    { gap: 36 },
  );
  // Kept in a variable because the radius and both rounds depend on it. A row 100 high gives a
  // pill of 210 with a radius of 105.
  const height = row.height + 110;
  const pill = over(rect(row.width + 140, height, { fill: ground, radius: height / 2 }), row);
  // The first round is tucked 18 under the pill and ends 32 below it; the second starts at 36, a
  // little further left than the pill itself.
  return backdrop(pill, [
    [circle(50, { fill: ground }), 14, height - 18],
    [circle(28, { fill: ground }), -14, height + 36],
  ]);
}

export const reaction = look(drawReaction, [
  ['Love This', ['love', 'social'], { main: 'Love this', font: 'poppins-800', ground: PINK }],
  ['So Proud', ['congratulations', 'family'], { main: 'So proud', font: 'kaushan-script', ground: PURPLE }],
  ['Best Team', ['business', 'thank you'], { main: 'Best team', font: 'league-spartan-800', ground: TEAL }],
  ['Get Well', ['wellness', 'love'], { main: 'Get well', font: 'quicksand-500', ground: '#c4451f' }],
]);

/** The tail points up, to whoever stands above. */
function drawFromBelow({
  main,
  sub,
  fonts: [face, small],
  ground,
}: {
  main: string;
  sub: string;
  fonts: [string, string];
  ground: string;
}): Block {
  const words = vstack(
    [text(main, face, { size: 108, color: INK }), text(sub, small, { size: 58, color: INK })],
    { gap: 32 },
  );
  const plate = over(rect(words.width + 130, words.height + 120, { fill: ground, radius: 34 }), words);
  // Of the 110 of the tail, 46 stand out above the plate and the rest is hidden behind it. Its
  // distance of 80 from the left is fixed, clear of the rounded corner of 34, and does not change
  // with the words.
  return backdrop(plate, [[lozenge(110, { fill: ground }), 80, -46]]);
}

export const fromBelow = look(drawFromBelow, [
  [
    'Taken In',
    ['travel', 'social'],
    { main: 'That’s us', sub: 'before the rain', fonts: ['satisfy', 'quicksand-500'], ground: '#ffe08a' },
  ],
  [
    'Guess Who',
    ['kids', 'birthday'],
    {
      main: 'Guess who?',
      sub: 'aged three and a half',
      fonts: ['titan-one', 'patrick-hand'],
      ground: '#bfe6ff',
    },
  ],
  [
    'My Favourite',
    ['love', 'shop'],
    { main: 'This one!', sub: 'my favourite of all', fonts: ['caprasimo', 'nunito-700'], ground: '#ffd0dd' },
  ],
]);
