/*
 * Draws short wordings with an ornament around them, and lists the templates that use each
 * ornament. A draw function takes its colours out of the entry, fills in defaults for those left
 * out, and passes the rest to wordsOf, which returns the bare words as a block. Some ornaments are
 * then measured from that block, while the ring and the sun have fixed sizes and the words are
 * fitted to them. Calls to look pair a draw function with its entries; index.ts collects the
 * results.
 */
import { lit } from '../../drawings/night.ts';
import {
  type Block,
  circle,
  drawing,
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
  burstShape,
  diamond,
  vrule,
} from '../../dsl/index.ts';
import { look } from '../../group.ts';
import {
  BLUSH,
  GOLD,
  GREEN,
  INK,
  LEMON,
  LILAC,
  MINT,
  NAVY,
  ORANGE,
  PINK,
  PURPLE,
  SKY,
  TEAL,
} from './colours.ts';
import { type Words, wordsOf } from './words.ts';

/** Light in three corners. */
const drawSparkly = ({ accent = GOLD, ink = INK, ...words }: Words): Block =>
  lit(wordsOf(words, ink), accent);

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
  // Five stars, the middle one larger. Their widths add up to 226 and the four gaps to 104, so a
  // row is about 330 across whatever the words measure.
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
  // Only the main line is fitted to 560. The small line has a fixed size and may be the wider of
  // the two, so the frame is measured from the finished block.
  const block = wordsOf(words, ink, 560, 200);
  const width = block.width + 190;
  const height = block.height + 170;
  // The inner outline is 36 smaller both ways and so lies 18 inside the outer one. Without a
  // ground the box stays unfilled and the page shows through.
  const frame = over(
    rect(width, height, { fill: ground ?? null, stroke: line(accent, 6) }),
    rect(width - 36, height - 36, { fill: null, stroke: line(accent, 2) }),
  );
  const mark = lozenge(52, { fill: accent });
  // Pairs both x values with both y values, giving the four corners. Placement counts from the top
  // left of a mark, so half of its 52 is taken off to centre it on the corner: with a width of 750
  // the marks start at -26 and 724. If the lozenge changes size, the 26 must follow.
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
    'Corners Deco',
    ['party', 'new year'],
    {
      main: 'BEA IS 30',
      sub: 'WEAR SOMETHING GOLD',
      fonts: ['monoton', 'josefin-sans-300'],
      ink: '#e6c274',
      accent: '#e6c274',
      ground: '#15151f',
    },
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
  // Two kinds of number share this table: small ones are shares of the block's width or height,
  // large ones are plain distances. Negative distances put a bit outside the left or top edge.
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
  // Up to 1.2 either way counts as a share, anything beyond as a distance. On a block 600 wide,
  // 0.28 becomes 168 and 1.06 becomes 636, just past the right edge, while -95 stays -95. A
  // distance as small as 1 can't be written, and a share above 1.2 would be taken for a distance.
  const at = (value: number, length: number) => (Math.abs(value) <= 1.2 ? value * length : value);
  const bits = spots.map(([x, y], index): Placed => {
    const fill = colors[index % colors.length]!;
    // Bits 0, 3 and 6 are discs, the others strips. The turn comes from the index, so the scatter
    // looks random but is the same on every drawing: bit 1 turns 47 degrees, bit 4 turns 188 - 180
    // = 8. Colours start over at bit 5.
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

/** A ring with three stars on it. */
function drawHalo({ accent = GOLD, ink = INK, ground, ...words }: Words & { ground?: string }): Block {
  const across = 680;
  const ring = circle(across, { fill: ground ?? null, stroke: line(accent, 12) });
  // Offsets are for the top left of a star, hence minus half its size. The large star is centred
  // on the top of the ring. The small ones are centred at 0.86 and 0.14 of the width, close to
  // where a diagonal crosses the circle, at upper right and lower left. The main line is fitted to
  // 500, well inside 680.
  return drawing(
    scatter(over(ring, wordsOf(words, ink, 500, 230)), [
      [star(100, accent), across / 2 - 50, -50],
      [star(62, accent), across * 0.86 - 31, across * 0.14 - 31],
      [star(62, accent), across * 0.14 - 31, across * 0.86 - 31],
    ]),
  );
}

export const halo = look(drawHalo, [
  [
    'Halo Star Baby',
    ['baby', 'kids'],
    { main: 'Star Baby', sub: 'BORN IN MAY', fonts: ['sacramento', 'quicksand-500'], ink: NAVY },
  ],
  [
    'Halo Night',
    ['christmas', 'music'],
    {
      main: 'Winter',
      sub: 'COCOA AT 8',
      fonts: ['great-vibes', 'tenor-sans'],
      ink: '#f5ecd2',
      accent: '#e0bd62',
      ground: '#14213f',
    },
  ],
  [
    'Halo Gold',
    ['congratulations', 'school'],
    { main: 'Honours', sub: 'CLASS OF 2027', fonts: ['cinzel-500', 'cinzel-500'] },
  ],
]);

/** Words on a sun. */
function drawSunny({
  ink = INK,
  ground = LEMON,
  rays = ORANGE,
  ...words
}: Words & { ground?: string; rays?: string }): Block {
  // The disc covers the middle of the burst and leaves 110 of the rays showing on each side. Both
  // sizes are fixed, so the words must fit the disc: 470 of 640 for the main line.
  const sun = over(burstShape(860, rays, 24, 0.8), circle(640, { fill: ground }));
  return drawing(over(sun, wordsOf(words, ink, 470, 190)));
}

export const sunny = look(drawSunny, [
  [
    'Sun Hello Summer',
    ['summer', 'welcome'],
    { main: 'Hello\nsummer', sub: 'AT LAST', fonts: ['lobster', 'jost-600'] },
  ],
  [
    'Sun Good Morning',
    ['coffee', 'welcome'],
    {
      main: 'Good\nmorning',
      sub: 'ALMOST NOON',
      fonts: ['caprasimo', 'nunito-700'],
      ground: '#ffe3b0',
      rays: '#f7a13c',
    },
  ],
  [
    'Sun Sale',
    ['sale', 'summer'],
    {
      main: 'SUN\nSALE',
      sub: 'HATS HALF OFF',
      fonts: ['bowlby-one', 'poppins-500'],
      ground: '#ffd23f',
      rays: '#f0573a',
    },
  ],
]);

/** Two upright bars with diamonds at their ends. */
function drawBracketed({ accent = PINK, ink = NAVY, ...words }: Words): Block {
  const block = wordsOf(words, ink, 560, 200);
  // The rule grows with the words and is 20 taller than they are; diamonds and gaps add another
  // 96. One bar serves both sides, so the two can't differ.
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

/** Words on a soft tile with light on its corners. */
function drawTiled({
  accent = PINK,
  ink = INK,
  ground = BLUSH,
  ...words
}: Words & { ground?: string }): Block {
  const block = wordsOf(words, ink, 520, 210);
  // Only the height follows the words, with 95 above and below. The width stays 740, so a very
  // long small line would not widen the tile.
  const tile = over(rect(740, block.height + 190, { fill: ground, radius: 56 }), block);
  // Both sparkles straddle the edge. The large one hangs over the upper left corner; the small one
  // starts 50 before the lower right corner and reaches 30 past it.
  return scatter(tile, [
    [sparkle(120, accent), -44, -50],
    [sparkle(80, accent), tile.width - 50, tile.height - 50],
  ]);
}

export const tiled = look(drawTiled, [
  [
    'Tile Cute',
    ['kids', 'love'],
    { main: 'Cutie pie', sub: 'HANDLE WITH HUGS', fonts: ['baloo-800', 'baloo-800'], ink: '#9c2450' },
  ],
  [
    'Tile Mint',
    ['garden', 'shop'],
    {
      main: 'Fresh mint',
      sub: 'PICK YOUR OWN',
      fonts: ['caprasimo', 'quicksand-500'],
      ink: '#1f5c46',
      accent: GREEN,
      ground: MINT,
    },
  ],
  [
    'Tile Sky',
    ['baby', 'welcome'],
    {
      main: 'It’s a boy',
      sub: 'SAID THE STORK',
      fonts: ['fredoka-600', 'nunito-700'],
      ink: NAVY,
      accent: '#3f7fd0',
      ground: SKY,
    },
  ],
  [
    'Tile Lilac',
    ['wellness', 'quote'],
    {
      main: 'Softly',
      sub: 'SLOW IS FINE',
      fonts: ['dancing-script', 'josefin-sans-300'],
      ink: '#4b2a80',
      accent: PURPLE,
      ground: LILAC,
    },
  ],
]);
