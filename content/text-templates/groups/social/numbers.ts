/*
 * Draws looks built around a figure: a like count, a poll with two bars and a star rating. Likes
 * and ratings take their figure as finished text, while a poll takes one number from which both
 * bars and both percentages are worked out. The two bars share one fixed width, so their filled
 * parts can be compared by eye.
 */
import { type Block, hstack, rect, scatter, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { GREY, INK, LIGHT, onPlate, SOFT, WHITE } from './parts.ts';

interface Likes {
  /**
   * Text and not a number, so a row writes its own separators and units, as in '1,000' or '3.4
   * kg'.
   */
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

interface Poll {
  question: string;
  answers: [string, string];
  /**
   * The percentage of the first answer; the second gets the rest of 100. Keep it from 0 to 100,
   * because answerBar limits its filled part only at the lower end.
   */
  share: number;
  fonts: [head: string, small: string];
  /**
   * Has to be a hex colour of six digits, since drawPoll appends two more as the opacity of the
   * second bar.
   */
  color: string;
}

const WIDTH = 680;

function answerBar(label: string, share: number, [face, small]: [string, string], color: string): Block {
  const height = 116;
  const words = text(label, small, { size: 56, color: INK });
  const figure = text(`${share}%`, face, { size: 56, color: INK });
  // The filled part is share percent of 680: 64 gives 435.2 and the other 36 gives 244.8. It is
  // never narrower than the height of 116, where the two rounded ends of 58 meet in a circle, so
  // shares up to 17 look alike. The texts come later in the list because they lie on top of it.
  return scatter(rect(WIDTH, height, { fill: LIGHT, radius: height / 2 }), [
    [rect(Math.max(height, (WIDTH * share) / 100), height, { fill: color, radius: height / 2 }), 0, 0],
    [words, 44, (height - words.height) / 2],
    [figure, WIDTH - figure.width - 44, (height - figure.height) / 2],
  ]);
}

/** A question with two answers. */
function drawPoll({ question, answers, share, fonts, color }: Poll): Block {
  const head = text(question, fonts[0], { size: 76, color: INK });
  // The second bar takes the same colour at 88 in hex, about 53 percent opaque, so it reads as the
  // paler partner. The gaps are 46 under the question and 26 between the bars.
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
  /**
   * Colours the stars alone; the score keeps the ink and the line below stays grey.
   */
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
