import {
  type Block,
  circle,
  hstack,
  line,
  lozenge,
  over,
  type Placed,
  rect,
  scatter,
  sparkle,
  star,
  vstack,
  diamond,
  vrule,
} from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { GOLD, INK, NAVY, ORANGE, PINK, PURPLE, TEAL } from './colours.ts';
import { type Words, wordsOf } from './words.ts';

/** Light in three corners. */
function drawSparkly({ accent = GOLD, ink = INK, ...words }: Words): Block {
  const block = wordsOf(words, ink);
  return scatter(block, [
    [sparkle(120, accent), -105, -85],
    [sparkle(72, accent), block.width + 20, -20],
    [sparkle(54, accent), block.width - 10, block.height + 6],
  ]);
}

export const sparkly = look(drawSparkly, [
  [
    'Sparkle Magic',
    ['kids', 'birthday'],
    { main: 'Magic', sub: 'PARTY, WANDS PROVIDED', fonts: ['lobster', 'quicksand-500'], ink: PURPLE },
  ],
  [
    'Sparkle Shine',
    ['beauty', 'motivation'],
    { main: 'Shine on', sub: 'AND ON AND ON', fonts: ['great-vibes', 'josefin-sans-300'], ink: NAVY },
  ],
  [
    'Sparkle Party',
    ['party', 'new year'],
    { main: 'PARTY', sub: 'WE BROUGHT GLITTER', fonts: ['righteous', 'jost-600'], ink: PINK, accent: ORANGE },
  ],
  [
    'Sparkle Glow',
    ['wellness', 'beauty'],
    { main: 'Glow', sub: 'CANDLELIGHT YOGA', fonts: ['cormorant-500', 'tenor-sans'] },
  ],
]);

/** Rows of stars above and below. */
function drawStarred({ accent = GOLD, ink = NAVY, ...words }: Words): Block {
  const row = hstack(
    [40, 40, 66, 40, 40].map((across) => star(across, accent)),
    { gap: 26 },
  );
  return vstack([row, wordsOf(words, ink), row], { gap: 46 });
}

export const starred = look(drawStarred, [
  [
    'Stars Best Mom',
    ['family', 'thank you'],
    { main: 'Best Mum', sub: 'UNDISPUTED SINCE 1994', fonts: ['pacifico', 'montserrat-600'], ink: PINK },
  ],
  [
    'Stars Champion',
    ['sport', 'congratulations'],
    { main: 'CHAMPION', sub: 'OF GETTING UP EARLY', fonts: ['alfa-slab-one', 'oswald-400'] },
  ],
  [
    'Stars Hollywood',
    ['party', 'title'],
    { main: 'Premiere', sub: 'OUR HOLIDAY FILM', fonts: ['abril-fatface', 'josefin-sans-300'], ink: INK },
  ],
  [
    'Stars Superstar',
    ['school', 'kids'],
    {
      main: 'Superstar',
      sub: 'SPELLS HER OWN NAME',
      fonts: ['fredoka-600', 'fredoka-600'],
      ink: PURPLE,
      accent: ORANGE,
    },
  ],
]);

/** A box with a diamond on each corner. */
function drawCornered({ accent = GOLD, ink = INK, ground, ...words }: Words & { ground?: string }): Block {
  const block = wordsOf(words, ink, 560, 200);
  const [width, height] = [block.width + 190, block.height + 170];
  const frame = over(
    rect(width, height, { fill: ground ?? null, stroke: line(accent, 6) }),
    rect(width - 36, height - 36, { fill: null, stroke: line(accent, 2) }),
  );
  const mark = lozenge(52, { fill: accent });
  const corners = [0, width].flatMap((x) => [0, height].map((y): Placed => [mark, x - 26, y - 26]));
  return over(scatter(frame, corners), block);
}

export const cornered = look(drawCornered, [
  [
    'Corners Classic',
    ['wedding', 'invitation'],
    { main: 'Our Wedding', sub: 'MENU & MISCHIEF', fonts: ['playfair-500', 'cormorant-500'] },
  ],
  [
    'Corners Navy',
    ['business', 'quality'],
    {
      main: 'Certificate',
      sub: 'OF EXCELLENT COFFEE',
      fonts: ['im-fell-english', 'libre-baskerville'],
      ink: NAVY,
      accent: NAVY,
    },
  ],
  [
    'Corners Soft',
    ['baby', 'invitation'],
    {
      main: 'Little Rose',
      sub: 'IS COMING IN MAY',
      fonts: ['parisienne', 'quicksand-500'],
      ink: '#a8385c',
      accent: '#e39ab0',
      ground: '#fff6f8',
    },
  ],
]);

/** Paper bits all round. */
function drawConfetti({ ink = INK, ...words }: Words): Block {
  const block = wordsOf(words, ink, 560);
  const { width, height } = block;
  const colors = [PINK, '#e3b505', TEAL, PURPLE, ORANGE];
  const spots = [
    [-95, -60],
    [0.28, -95],
    [0.68, -80],
    [1, -40],
    [1.06, 0.48],
    [1, 1.12],
    [0.56, 1.16],
    [0.14, 1.14],
    [-110, 0.6],
  ];
  const at = (value: number, length: number) => (Math.abs(value) <= 1.2 ? value * length : value);
  const bits = spots.map(([x, y], index): Placed => {
    const fill = colors[index % colors.length]!;
    const bit =
      index % 3 ? rect(48, 20, { fill, radius: 5, rotation: (index * 47) % 180 }) : circle(34, { fill });
    return [bit, at(x!, width), at(y!, height)];
  });
  return scatter(block, bits);
}

export const confetti = look(drawConfetti, [
  [
    'Confetti Birthday',
    ['birthday'],
    { main: 'Happy\nbirthday', sub: 'BLOW, WISH, EAT', fonts: ['caprasimo', 'nunito-700'] },
  ],
  [
    'Confetti Yay',
    ['congratulations', 'graduation'],
    { main: 'YAY!', sub: 'YOU PASSED', fonts: ['titan-one', 'baloo-800'], ink: PURPLE },
  ],
  [
    'Confetti New Year',
    ['new year', 'party'],
    { main: '2027', sub: 'HERE WE GO AGAIN', fonts: ['bowlby-one', 'poppins-500'] },
  ],
  [
    'Confetti Hooray',
    ['wedding', 'party'],
    { main: 'Hooray', sub: 'THEY FINALLY DID IT', fonts: ['satisfy', 'montserrat-600'], ink: NAVY },
  ],
  [
    'Confetti Congratulations',
    ['congratulations', 'party'],
    { main: 'Congrats!', sub: 'YOU MADE IT LOOK EASY', fonts: ['lobster', 'nunito-700'], ink: TEAL },
  ],
]);

/** Two upright bars with diamonds at their ends. */
function drawBracketed({ accent = PINK, ink = NAVY, ...words }: Words): Block {
  const block = wordsOf(words, ink, 560, 200);
  const bar = vstack([diamond(38, accent), vrule(block.height + 20, 5, accent), diamond(38, accent)], {
    gap: 10,
  });
  return hstack([bar, block, bar], { gap: 60 });
}

export const bracketed = look(drawBracketed, [
  [
    'Bracket Love',
    ['love', 'wedding'],
    { main: 'Amour', sub: 'AND GOOD CHEESE', fonts: ['parisienne', 'cormorant-500'], ink: '#8c2449' },
  ],
  [
    'Bracket Open',
    ['open', 'shop'],
    { main: 'Now open', sub: 'THE DOOR STICKS', fonts: ['dm-serif-display', 'montserrat-600'], accent: TEAL },
  ],
  [
    'Bracket Studio',
    ['art', 'shop'],
    { main: 'Studio 9', sub: 'INK, PAPER, NOISE', fonts: ['rye', 'special-elite'], accent: ORANGE },
  ],
]);
