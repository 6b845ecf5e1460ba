import { type Block, hstack, rect, scatter, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { GREY, INK, LIGHT, onPlate, SOFT, WHITE } from './parts.ts';

interface Likes {
  count: string;
  sub: string;
  fonts: [count: string, small: string];
  color: string;
}

/** A heart with a number. */
function drawLikes({ count, sub, fonts: [face, small], color }: Likes): Block {
  const row = hstack(
    [text('♥', 'inter-700', { size: 120, color: WHITE }), text(count, face, { size: 130, color: WHITE })],
    { gap: 36 },
  );
  const pill = onPlate(row, 140, 100, { fill: color, radius: 99, shadow: SOFT });
  return vstack([pill, text(sub, small, { size: 56, color: GREY })], { gap: 50 });
}

export const likes = look(drawLikes, [
  [
    'Likes Thousand',
    ['social', 'thank you'],
    { count: '1,000', sub: 'and we read every one', fonts: ['poppins-800', 'poppins-500'], color: '#e0396f' },
  ],
  [
    'Likes Grandma',
    ['funny', 'family'],
    { count: '1', sub: 'it was Grandma', fonts: ['archivo-black', 'patrick-hand'], color: '#d6312b' },
  ],
  [
    'Likes Team',
    ['business', 'thank you'],
    { count: '52', sub: 'from the whole team', fonts: ['league-spartan-800', 'jost-300'], color: '#6b3fd4' },
  ],
  [
    'Likes Baby',
    ['baby', 'congratulations'],
    { count: '3.4 kg', sub: 'of pure happiness', fonts: ['fredoka-600', 'caveat-700'], color: '#1d7fa8' },
  ],
]);

/** Figures of a profile side by side. */
const drawCounts = ({
  items,
  fonts: [face, small],
  color = INK,
}: {
  items: [string, string][];
  fonts: [string, string];
  color?: string;
}): Block =>
  hstack(
    items.map(([figure, label]) =>
      vstack([text(figure, face, { size: 120, color }), text(label, small, { size: 50, color: GREY })], {
        gap: 36,
      }),
    ),
    { gap: 90, align: 'top' },
  );

export const counts = look(drawCounts, [
  [
    'Counts Profile',
    ['social', 'about'],
    {
      items: [
        ['248', 'posts'],
        ['12k', 'friends'],
        ['1', 'dog'],
      ],
      fonts: ['dm-sans-700', 'dm-sans-400'],
    },
  ],
  [
    'Counts Kitchen',
    ['food', 'number'],
    {
      items: [
        ['90', 'recipes'],
        ['4', 'pans'],
        ['0', 'burnt'],
      ],
      fonts: ['lora-700', 'lora'],
      color: '#a84a1c',
    },
  ],
  [
    'Counts Runner',
    ['sport', 'number'],
    {
      items: [
        ['5', 'km'],
        ['38', 'min'],
        ['2', 'naps'],
      ],
      fonts: ['bebas-neue', 'barlow-condensed-600'],
      color: '#0f7c86',
    },
  ],
]);

interface Poll {
  question: string;
  answers: [string, string];
  share: number;
  fonts: [head: string, small: string];
  color: string;
}

const WIDTH = 680;

function answerBar(label: string, share: number, [face, small]: [string, string], color: string): Block {
  const height = 116;
  const [words, figure] = [
    text(label, small, { size: 56, color: INK }),
    text(`${share}%`, face, { size: 56, color: INK }),
  ];
  return scatter(rect(WIDTH, height, { fill: LIGHT, radius: height / 2 }), [
    [rect(Math.max(height, (WIDTH * share) / 100), height, { fill: color, radius: height / 2 }), 0, 0],
    [words, 44, (height - words.height) / 2],
    [figure, WIDTH - figure.width - 44, (height - figure.height) / 2],
  ]);
}

/** A question with two answers. */
function drawPoll({ question, answers, share, fonts, color }: Poll): Block {
  const head = text(question, fonts[0], { size: 76, color: INK });
  return vstack(
    [
      head,
      answerBar(answers[0], share, fonts, color),
      answerBar(answers[1], 100 - share, fonts, `${color}88`),
    ],
    {
      gap: [46, 26],
    },
  );
}

export const poll = look(drawPoll, [
  [
    'Poll Pineapple',
    ['food', 'funny'],
    {
      question: 'Fruit on pizza?',
      answers: ['Never', 'On Fridays'],
      share: 64,
      fonts: ['poppins-800', 'poppins-500'],
      color: '#ffc36b',
    },
  ],
  [
    'Poll Season',
    ['summer', 'social'],
    {
      question: 'Beach or hills?',
      answers: ['Beach', 'Hills'],
      share: 51,
      fonts: ['baloo-800', 'quicksand-500'],
      color: '#8fd3f0',
    },
  ],
  [
    'Poll Early',
    ['coffee', 'social'],
    {
      question: 'First thing?',
      answers: ['Coffee', 'More sleep'],
      share: 38,
      fonts: ['dm-sans-700', 'dm-sans-400'],
      color: '#e3b994',
    },
  ],
]);

interface Rating {
  score: string;
  sub: string;
  fonts: [score: string, small: string];
  color?: string;
}

/** Five stars and what somebody said. */
const drawRating = ({ score, sub, fonts: [face, small], color = '#e0950c' }: Rating): Block =>
  vstack(
    [
      hstack(
        [
          text(score, face, { size: 150, color: INK }),
          text('★★★★★', 'inter-700', { size: 92, track: 40, color }),
        ],
        { gap: 40 },
      ),
      text(sub, small, { size: 56, color: GREY }),
    ],
    { gap: 46, align: 'left' },
  );

export const rating = look(drawRating, [
  [
    'Rating Shop',
    ['quality', 'shop'],
    { score: '4.9', sub: 'from people who came back', fonts: ['playfair-900', 'lora-italic'] },
  ],
  [
    'Rating Grandma',
    ['funny', 'food'],
    { score: '5.0', sub: 'according to my mother', fonts: ['league-spartan-800', 'lato'] },
  ],
  [
    'Rating Hotel',
    ['travel', 'quality'],
    { score: '4.8', sub: 'the breakfast alone!', fonts: ['cinzel-500', 'tenor-sans'], color: '#a47f2e' },
  ],
]);

/** On air. */
function drawLive({
  main,
  sub,
  fonts: [face, small],
  color,
}: {
  main: string;
  sub: string;
  fonts: [string, string];
  color: string;
}): Block {
  const tag = onPlate(text(main, face, { size: 110, track: 80, color: WHITE }), 90, 76, {
    fill: color,
    radius: 18,
  });
  const words = text(sub, small, { size: 66, color: WHITE });
  const pill = onPlate(words, 80, tag.height - words.height, { fill: '#3a3d46', radius: 18 });
  return hstack([tag, pill], { gap: 18 });
}

export const live = look(drawLive, [
  [
    'Live Now',
    ['music', 'social'],
    { main: 'LIVE', sub: 'from the attic', fonts: ['montserrat-900', 'montserrat-600'], color: '#d92a2a' },
  ],
  [
    'Live Cooking',
    ['food', 'social'],
    { main: 'NOW', sub: 'soup in real time', fonts: ['archivo-black', 'work-sans-500'], color: '#b8480f' },
  ],
  [
    'Live Reading',
    ['school', 'social'],
    { main: 'ON AIR', sub: 'bedtime stories', fonts: ['righteous', 'quicksand-500'], color: '#6b3fd4' },
  ],
]);
