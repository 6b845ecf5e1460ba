/*
 * Draws labels, signs and stickers from plain data, and gives each drawing function to look with
 * its examples. The words are set as blocks first, and plates, bands, bars and corner pieces are
 * then sized or placed by the measured blocks or by fixed shapes that leave them room. Three of
 * the drawings share the Label fields, two of them through an extended interface. One drawing
 * passes through carded on its way to look, which lets its entries carry a ground that the drawing
 * itself does not take.
 */
import {
  arcBox,
  type Block,
  diamond,
  ellipse,
  flourish,
  framed,
  hstack,
  line,
  over,
  rect,
  scatter,
  star,
  text,
  turn,
  vrule,
  vstack,
} from '../../dsl/index.ts';
import { carded, look } from '../../group.ts';
import { BOTTLE, BRICK, CREAM, INK, NAVY, PAPER, PLUM, SEPIA, TEAL } from './colours.ts';

/**
 * Shared by the oval, arched and apothecary labels, so a change to a field here reaches the three
 * of them.
 */
interface Label {
  top: string;
  main: string;
  foot: string;
  fonts: [main: string, small: string];
  ink?: string;
  ground?: string | null;
}

/** An oval label with a thin second line. */
function drawOval({ top, main, foot, fonts: [face, small], ink = INK, ground = null }: Label): Block {
  // The inner ellipse is 50 smaller both ways, so the two lines run 25 apart at the ends of the
  // axes. Its fill is null, or it would cover the outer one's ground.
  const plate = over(
    ellipse(900, 600, { fill: ground, stroke: line(ink, 10) }),
    ellipse(850, 550, { fill: null, stroke: line(ink, 4) }),
  );
  const words = vstack(
    [
      text(top, small, { size: 50, track: 140, color: ink }),
      text(main, face, { fit: 640, maxSize: 230, color: ink }),
      text(foot, small, { size: 46, track: 120, color: ink }),
    ],
    { gap: 40 },
  );
  return over(plate, words);
}

export const oval = look(drawOval, [
  [
    'Plum Jam',
    ['label', 'food'],
    {
      top: 'GRANDMA’S',
      main: 'Plum Jam',
      foot: 'SUMMER 2026',
      fonts: ['lobster', 'josefin-sans-300'],
      ink: PLUM,
      ground: PAPER,
    },
  ],
  [
    'Olive Oil',
    ['label', 'food'],
    {
      top: 'COLD PRESSED',
      main: 'Olive Oil',
      foot: 'FROM ONE OLD TREE',
      fonts: ['playfair-900', 'oswald-400'],
      ink: '#f0e3b4',
      ground: '#44512a',
    },
  ],
  [
    'Fine Hats',
    ['shop', 'quality'],
    {
      top: 'MAKERS OF',
      main: 'FINE HATS',
      foot: 'SINCE 1908',
      fonts: ['cinzel-decorative-700', 'tenor-sans'],
    },
  ],
  [
    'Smoked Fish',
    ['food', 'shop'],
    {
      top: 'HARBOUR STREET',
      main: 'SMOKED FISH',
      foot: 'COME EARLY',
      fonts: ['bevan', 'barlow-condensed-600'],
      ink: NAVY,
      ground: '#e3ecea',
    },
  ],
]);

interface Arched extends Label {
  /**
   * Colours the arch, the ornament and the foot; the main word keeps the ink.
   */
  accent?: string;
}

/** A word below an arch of small letters. */
function drawArched({ top, main, foot, fonts: [face, small], ink = INK, accent = BRICK }: Arched): Block {
  // The outer radius of the arch and the size of its letters. Their difference, 560, is taken as
  // the inner edge when the room under the letters is worked out, so both uses must share these
  // constants.
  const RADIUS = 640;
  const SIZE = 80;
  const arch = arcBox(top, small, RADIUS, { size: SIZE, color: accent, spacing: 12 });
  // Fitted to the arch's measured width, so the arch has to be built first. The share of 0.78 also
  // guards the square root below: even an arch 1280 wide, the full circle, gives a half word of
  // 499, under 560. A half word above 560 would make the result NaN.
  const word = text(main, face, { fit: arch.width * 0.78, maxSize: 280, color: ink });
  // The letters come down at the sides: the word begins below them.
  const lowest = RADIUS - Math.sqrt((RADIUS - SIZE) ** 2 - (word.width / 2) ** 2);
  // The first gap is usually not plain spacing but a correction to the arch's height, and it may
  // be negative. For a word 600 wide, lowest is about 167; if the arch is 200 high, the gap is 167
  // - 200 + 24, or about -9, which pulls the word up under the curve with 24 to spare at its
  // sides.
  return vstack(
    [
      arch,
      word,
      flourish(arch.width * 0.6, diamond(24, accent), 4, accent),
      text(foot, small, { size: 54, track: 100, color: accent }),
    ],
    { gap: [lowest - arch.height + 24, 44, 34] },
  );
}

export const arched = look(drawArched, [
  [
    'Bicycle Works',
    ['shop', 'outdoors'],
    {
      top: 'MENDED WHILE YOU WAIT',
      main: 'Bicycles',
      foot: 'BELL INCLUDED',
      fonts: ['lobster', 'bebas-neue'],
    },
  ],
  [
    'Family Orchard',
    ['garden', 'food'],
    {
      top: 'PICKED BY THE FAMILY',
      main: 'Orchard',
      foot: 'APPLES & PEARS',
      fonts: ['abril-fatface', 'oswald-400'],
      ink: BOTTLE,
    },
  ],
  [
    'Old Town Toys',
    ['kids', 'shop'],
    {
      top: 'WOODEN & WONDERFUL',
      main: 'TOYS',
      foot: 'OLD TOWN, NO. 9',
      fonts: ['rye', 'roboto-slab-700'],
      ink: NAVY,
      accent: '#b4472e',
    },
  ],
  [
    'Tea Room',
    ['coffee', 'welcome'],
    {
      top: 'THE SCONES ARE WARM',
      main: 'Tea Room',
      foot: 'DO COME IN',
      fonts: ['playfair-italic', 'josefin-sans-300'],
      ink: PLUM,
      accent: SEPIA,
    },
  ],
]);

interface Sided {
  /**
   * Broken at the spaces into a column, so EST 1921 takes two rows and CUT & SEWN three.
   */
  left: string;
  main: string;
  right: string;
  sub?: string;
  fonts: [main: string, small: string];
  ink?: string;
  /**
   * Falls back to the ink of the same entry instead of a colour of its own. For that, ink must
   * stand before accent in drawSided's parameter, since a default can read just the names bound
   * before it.
   */
  accent?: string;
}

/** A name between two columns of small words. */
function drawSided({ left, main, right, sub, fonts: [face, small], ink = INK, accent = ink }: Sided): Block {
  // Set at a fixed size without a fit, so a longer name makes the whole row wider.
  const name = text(main, face, { size: 190, color: ink });
  // Each single space starts a new row, so two spaces together would add a row with no word in it.
  const column = (words: string) =>
    vstack(
      words.split(' ').map((word) => text(word, small, { size: 50, track: 100, color: accent })),
      { gap: 18 },
    );
  // As tall as the name but at least 130, which keeps the bars from shrinking beside a low word.
  // One block serves both sides of the name.
  const bar = vrule(Math.max(name.height, 130), 4, accent);
  const row = hstack([column(left), bar, name, bar, column(right)], { gap: 30 });
  // Without a sub, as in Gin Number Nine, the second entry is undefined and vstack has to leave it
  // out.
  return vstack([row, sub && text(sub, small, { size: 52, track: 260, color: accent })], { gap: 40 });
}

/**
 * Two entries set a ground, though Sided has no such field: it belongs to what carded adds around
 * the drawing. Taking carded away would leave those entries with a field that drawSided does not
 * know.
 */
export const sided = look(carded(drawSided), [
  [
    'Clockmaker',
    ['shop', 'business'],
    {
      left: 'EST 1921',
      main: 'Adler',
      right: 'ON TIME',
      sub: 'CLOCKS & WATCHES',
      fonts: ['abril-fatface', 'oswald-400'],
      accent: BRICK,
    },
  ],
  [
    'Gin Number Nine',
    ['drinks', 'label'],
    {
      left: 'DRY GIN',
      main: 'Nº9',
      right: 'SMALL CASK',
      fonts: ['playfair-900', 'league-spartan-800'],
      ground: CREAM,
      ink: BOTTLE,
    },
  ],
  [
    'Rye Bread Stamp',
    ['bakery', 'label'],
    {
      left: 'BAKED SLOW',
      main: 'RYE',
      right: 'EATEN FAST',
      sub: 'ONE LOAF',
      fonts: ['bevan', 'barlow-condensed-600'],
      ink: SEPIA,
    },
  ],
  [
    'Tailor',
    ['business', 'handmade'],
    {
      left: 'CUT & SEWN',
      main: 'Moss',
      right: 'BY HAND',
      sub: 'TAILOR',
      fonts: ['im-fell-english', 'tenor-sans'],
      ground: CREAM,
      ink: NAVY,
      accent: SEPIA,
    },
  ],
]);

interface Apothecary extends Label {
  /**
   * A string, since it is set as text in two corners. The block behind it is 92 wide and does not
   * grow, so it has room for a few figures.
   */
  number: string;
  accent?: string;
}

/** A bottle's label with its number in the corners. */
function drawApothecary({
  top,
  main,
  foot,
  number,
  fonts: [face, small],
  ink = INK,
  accent = BRICK,
  ground = CREAM,
}: Apothecary): Block {
  // Here the accent goes to the main word, while top, ornament and foot take the ink.
  const words = vstack(
    [
      text(top, small, { size: 48, track: 120, color: ink }),
      text(main, face, { fit: 620, maxSize: 200, color: accent, lineHeight: 0.95 }),
      flourish(460, diamond(24, ink), 3, ink),
      text(foot, small, { size: 48, lineHeight: 1.15, color: ink }),
    ],
    { gap: [44, 44, 36] },
  );
  // The padding makes room for the corner blocks, which reach 22 + 92 = 114 across and 22 + 76 =
  // 98 down. Both stay below 120, so the blocks do not touch the words.
  const plate = framed(words, [120, 130], {
    fill: ground,
    radius: 16,
    stroke: line(ink, 8),
    double: { inset: 22, radius: 6, stroke: line(ink, 3) },
  });
  // The figures take the ground's colour, as if cut out of the block. Ground may be null by its
  // type, and the default does not replace a null, so PAPER stands in for it.
  const corner = over(rect(92, 76, { fill: ink }), text(number, small, { size: 46, color: ground ?? PAPER }));
  // The 22 matches the inset of the plate's second line, so the blocks sit in that line's corners.
  // A plate of 900 by 600 puts the lower one at 786, 502. Change the inset and these offsets
  // together.
  const right = plate.width - corner.width - 22;
  const foot2 = plate.height - corner.height - 22;
  return scatter(plate, [
    [corner, 22, 22],
    [corner, right, foot2],
  ]);
}

export const apothecary = look(drawApothecary, [
  [
    'Cough Drops',
    ['label', 'wellness'],
    {
      top: 'THE CHEMIST’S OWN',
      main: 'Cough Drops',
      foot: 'Two for a cold,\nfour because they’re nice',
      number: '12',
      fonts: ['im-fell-english', 'courier-prime'],
    },
  ],
  [
    'Witch Potion',
    ['halloween', 'label'],
    {
      top: 'DO NOT SHAKE',
      main: 'Dragon’s Breath',
      foot: 'One drop at midnight.\nMay contain frogs.',
      number: '13',
      fonts: ['pirata-one', 'special-elite'],
      ink: '#e8dcc0',
      accent: '#e9a23b',
      ground: '#2c2433',
    },
  ],
  [
    'Rose Water',
    ['beauty', 'label'],
    {
      top: 'FOR HANDS & FACE',
      main: 'Rose Water',
      foot: 'distilled in June',
      number: '4',
      fonts: ['playfair-italic', 'tenor-sans'],
      ink: PLUM,
      accent: '#a3405a',
      ground: '#f9e9e4',
    },
  ],
  [
    'Vanilla Extract',
    ['bakery', 'label'],
    {
      top: 'KEEP IN THE DARK',
      main: 'Vanilla',
      foot: 'steeped for six months',
      number: '7',
      fonts: ['abril-fatface', 'josefin-sans-300'],
      ink: SEPIA,
      accent: SEPIA,
    },
  ],
]);

interface Luggage {
  hotel: string;
  main: string;
  foot: string;
  fonts: [main: string, small: string];
  ground: string;
  /**
   * Fills the strip behind the main word; ground fills the disc.
   */
  band: string;
  ink?: string;
}

/** A hotel's sticker, as it went round the world on a trunk. */
function drawLuggage({ hotel, main, foot, fonts: [face, small], ground, band, ink = CREAM }: Luggage): Block {
  const name = text(main, face, { fit: 700, maxSize: 220, color: ink });
  // Made 90 taller than the measured name, so the name is built first. At 860 it is wider than the
  // disc of 740 and sticks out 60 on both sides.
  const strip = over(rect(860, name.height + 90, { fill: band, stroke: line(ink, 8) }), name);
  const words = vstack(
    [
      text(hotel, small, { size: 72, track: 120, color: ink }),
      strip,
      text(foot, small, { size: 58, track: 120, color: ink }),
    ],
    { gap: 46 },
  );
  const disc = over(
    ellipse(740, 740, { fill: ground }),
    ellipse(690, 690, { fill: null, stroke: line(ink, 5) }),
  );
  // The words lie over the disc so that the strip covers its ring. Turning the finished stack
  // tilts disc, strip and words as one sticker.
  return turn(over(disc, words), -7);
}

/**
 * No entry sets ink, so the three stickers share the default CREAM for words and lines.
 */
export const luggage = look(drawLuggage, [
  [
    'Grand Hotel',
    ['travel'],
    {
      hotel: 'HOTEL',
      main: 'Bellavista',
      foot: 'LAKESIDE',
      fonts: ['lobster', 'oswald-400'],
      ground: TEAL,
      band: BRICK,
    },
  ],
  [
    'Ski Lodge',
    ['travel', 'outdoors'],
    {
      hotel: 'LODGE',
      main: 'EDELWEISS',
      foot: '1,900 M',
      fonts: ['righteous', 'league-spartan-800'],
      ground: NAVY,
      band: '#c2462c',
    },
  ],
  [
    'Desert Inn',
    ['travel', 'summer'],
    {
      hotel: 'OASIS',
      main: 'Palm Court',
      foot: 'TEA AT FOUR',
      fonts: ['kaushan-script', 'josefin-sans-300'],
      ground: '#c0672c',
      band: '#24506b',
    },
  ],
]);

interface Crossed {
  top: string;
  left: string;
  right: string;
  foot: string;
  fonts: [main: string, small: string];
  ink?: string;
}

/** Two crossed bars with something in each corner. */
function drawCrossed({ top, left, right, foot, fonts: [face, small], ink = INK }: Crossed): Block {
  // The radius is half the thickness, which rounds the ends fully. The same bar is turned both
  // ways, so the cross is symmetrical.
  const bar = rect(560, 10, { fill: ink, radius: 5 });
  const cross = over(turn(bar, 32), turn(bar, -32));
  const [west, east] = [left, right].map((words) => text(words, small, { size: 84, color: ink }));
  // Coordinates count from the cross's top left corner. The stars are 54 wide, hence 27 to centre
  // them, and 72 is 54 + 18, the same margin below as above. The side words start 110 from the
  // middle and grow outwards: a left word 200 wide begins 310 left of the centre, which may lie
  // outside the cross.
  const middle = scatter(cross, [
    [star(54, ink), cross.width / 2 - 27, 18],
    [star(54, ink), cross.width / 2 - 27, cross.height - 72],
    [west!, cross.width / 2 - 110 - west!.width, (cross.height - west!.height) / 2],
    [east!, cross.width / 2 + 110, (cross.height - east!.height) / 2],
  ]);
  // The outer words share one fit and one font, while the side words use the small font at a fixed
  // 84.
  const [head, end] = [top, foot].map((words) => text(words, face, { fit: 620, maxSize: 170, color: ink }));
  return vstack([head, middle, end], { gap: 26 });
}

export const crossed = look(drawCrossed, [
  [
    'Camp Crossed',
    ['outdoors', 'family'],
    {
      top: 'PINE CAMP',
      left: 'EST',
      right: '1974',
      foot: 'LAKE & WOODS',
      fonts: ['oswald-700', 'bevan'],
      ink: BOTTLE,
    },
  ],
  [
    'Kitchen Crossed',
    ['food', 'home'],
    { top: 'GRILL', left: 'LOW', right: 'SLOW', foot: 'BACKYARD CREW', fonts: ['rye', 'special-elite'] },
  ],
  [
    'Initials Crossed',
    ['wedding', 'love'],
    {
      top: 'Anna & Tom',
      left: '12',
      right: '06',
      foot: 'ALWAYS',
      fonts: ['playfair-900', 'tenor-sans'],
      ink: SEPIA,
    },
  ],
]);
