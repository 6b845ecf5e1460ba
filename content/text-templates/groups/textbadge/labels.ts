/*
 * Draws short words as objects: price tags, ribbons, speech bubbles, tickets, stickers, tabbed
 * boxes and double-edged labels. The drawing functions set the text at a fixed size first, then
 * work out the ground from the width and height of the result, so longer words make a larger
 * badge. Parts are then placed by offsets computed from those same measures, on top with scatter
 * or behind with backdrop. look joins a drawing function to its entries of name, topic words and
 * settings.
 */
import {
  backdrop,
  type Block,
  circle,
  diamond,
  drawing,
  framed,
  line,
  over,
  rect,
  scatter,
  sketch,
  type Stroke,
  text,
  turn,
  vstack,
} from '../../dsl/index.ts';
import { look } from '../../group.ts';
import {
  BLUE,
  BROWN,
  INK,
  LEMON,
  LILAC,
  MINT,
  NAVY,
  ORANGE,
  PINK,
  PURPLE,
  RED,
  SAND,
  TEAL,
  WHITE,
  YELLOW,
} from './colours.ts';

interface Words {
  main: string;
  sub?: string;
  fonts: [main: string, small: string];
  ground: string;
  ink?: string;
}

/**
 * Takes the colour as a separate argument because the default ink differs between callers: INK for
 * bubbles, WHITE for tags, tickets and stickers. The Pick type lets them pass what is left after
 * they have taken out ground and ink. Without sub, vstack receives a falsy entry in its place.
 */
const wordsOf = (
  { main, sub, fonts: [face, small] }: Pick<Words, 'main' | 'sub' | 'fonts'>,
  color: string,
  size = 150,
): Block =>
  vstack([text(main, face, { size, color }), sub && text(sub, small, { size: 54, track: 100, color })], {
    gap: 36,
  });

/** A tag for a string, with its hole. */
function drawPriceTag({ ground, ink = WHITE, ...rest }: Words): Block {
  // All later measures follow from this block. Words 400 by 180 give height 300, tip 126, width
  // 666 and a hole of 45.
  const words = wordsOf(rest, ink);
  const height = words.height + 120;
  // Length of the pointed part, tied to the height so that the point keeps its angle on taller
  // tags.
  const tip = height * 0.42;
  // The words start 65 after the tip, so of the extra 140 there remain 75 on the right.
  const width = words.width + 140 + tip;
  // Right side of the tag from top to bottom, its two corners rounded by curves that start and end
  // 20 away from them. It ends on the lower edge, where the outline goes on.
  const corners = `L ${width - 20} 0 Q ${width} 0 ${width} 20 L ${width} ${height - 20} Q ${width} ${height} ${width - 20} ${height}`;
  // Starts at the point halfway down the left side, climbs to the upper edge, follows the right
  // side and comes back along the lower edge; z closes the slope to the point.
  const outline = `M 0 ${height / 2} L ${tip} 0 ${corners} L ${tip} ${height} z`;
  const hole = height * 0.15;
  // Offsets are for the upper left corner of a part, so centring means halving the difference in
  // height. With the numbers above, the words land at 191, 60 and the hole at 63, 127.5.
  const tag = scatter(sketch('Tag', width, [width, height], [[outline, ground]]), [
    [words, tip + 65, (height - words.height) / 2],
    [circle(hole, { fill: WHITE, stroke: line(ink, 5) }), tip * 0.5, (height - hole) / 2],
  ]);
  return turn(tag, -6);
}

export const priceTag = look(drawPriceTag, [
  [
    'Price Tag Half',
    ['sale', 'price'],
    { main: '50% off', sub: 'WINTER COATS', fonts: ['titan-one', 'poppins-800'], ground: RED },
  ],
  [
    'Price Tag Handmade',
    ['handmade', 'price'],
    { main: '$18', sub: 'KNITTED BY OLGA', fonts: ['abril-fatface', 'lora'], ground: BROWN },
  ],
  [
    'Price Tag Pumpkin',
    ['halloween', 'garden'],
    { main: 'Pumpkins', sub: 'PICK YOUR OWN, $4', fonts: ['chango', 'nunito-700'], ground: ORANGE, ink: INK },
  ],
  [
    'Price Tag Gift',
    ['christmas', 'free'],
    { main: 'For Mum', sub: 'OPEN ON SUNDAY', fonts: ['pacifico', 'josefin-sans-300'], ground: TEAL },
  ],
]);

interface Ribbon {
  main: string;
  font: string;
  ground: string;
  /**
   * Colour of the folded ends. It is given by the entry and not derived from ground, so the two
   * have to be changed together.
   */
  back: string;
  ink?: string;
  /**
   * The default of 60 suits capitals such as FIRST PRIZE. Entries in joined scripts pass 0,
   * because spacing would pull their letters apart.
   */
  track?: number;
}

/** A ribbon whose ends are folded back behind it and cut to points. */
function drawRibbon({ main, font, ground, back, ink = WHITE, track = 60 }: Ribbon): Block {
  const words = text(main, font, { size: 130, track, color: ink });
  const width = words.width + 170;
  const height = words.height + 110;
  // The ends scale with the height of the band: how far they stick out, how far they hang below it
  // and how deep the point is cut. A height of 200 gives 190, 48 and 60.
  const [tail, down, notch] = [height * 0.95, height * 0.24, height * 0.3];
  // Total height, the level of the notch and the total width. A band 770 by 200 gives 248, 148 and
  // 1150, and 148 lies midway between the end's upper edge at 48 and its foot at 248.
  const [foot, middle, whole] = [height + down, down + height / 2, width + 2 * tail];
  // Describes one end as seen on the left and sends each x through at, so a mirrored at gives the
  // right end from the same code.
  const end = (at: (x: number) => number): Stroke[] => {
    // The end runs from its outer tip to a little behind the band: inner lies down further in than
    // the band's edge, at 238 when that edge is at 190. This overlap is where the fold goes.
    const [tip, inner] = [at(0), at(tail + down)];
    const cut = `L ${tip} ${foot} L ${at(notch)} ${middle} L ${tip} ${down}`;
    return [
      [`M ${inner} ${down} L ${inner} ${foot} ${cut} z`, back],
      [`M ${at(tail)} ${height} L ${inner} ${height} L ${inner} ${foot} z`, '#000000', { opacity: 0.4 }],
    ];
  };
  // The second call mirrors by whole - x: the fold corner at 190 becomes 960, which is where a
  // band of 770 starting at 190 ends.
  const ends = sketch('Ribbon', whole, [whole, foot], [...end((x) => x), ...end((x) => whole - x)]);
  // The ends are drawn from x = 0, while the band starts at tail in their coordinates. Shifting
  // them by -tail brings the two together, so the fold triangles meet the lower corners of the
  // band.
  return backdrop(over(rect(width, height, { fill: ground }), words), [[drawing(ends), -tail, 0]]);
}

export const ribbon = look(drawRibbon, [
  [
    'Ribbon Graduate',
    ['graduation', 'congratulations'],
    { main: 'Hats off!', font: 'lobster', ground: NAVY, back: '#132647', track: 0 },
  ],
  [
    'Ribbon Happy Easter',
    ['easter', 'family'],
    { main: 'Happy Easter', font: 'pacifico', ground: '#8a63c4', back: '#61429a', track: 0 },
  ],
  [
    'Ribbon First Prize',
    ['congratulations', 'sport'],
    { main: 'FIRST PRIZE', font: 'alfa-slab-one', ground: RED, back: '#941a17' },
  ],
  [
    'Ribbon Thankful',
    ['thanksgiving', 'family'],
    { main: 'Thankful', font: 'shrikhand', ground: '#b3541e', back: '#7c3510', track: 10 },
  ],
  [
    'Ribbon Happy Birthday',
    ['birthday', 'party'],
    { main: 'Happy birthday', font: 'kaushan-script', ground: '#e8467c', back: '#a82a57', track: 0 },
  ],
  [
    'Ribbon Welcome Home',
    ['welcome home', 'family'],
    { main: 'Welcome home', font: 'lobster', ground: '#1f7a6b', back: '#14524a', track: 0 },
  ],
  [
    'Ribbon Bride To Be',
    ['bachelorette', 'wedding'],
    { main: 'Bride to be', font: 'satisfy', ground: '#d65a94', back: '#96356a', track: 0 },
  ],
  [
    'Ribbon Congratulations',
    ['congratulations', 'graduation'],
    { main: 'Congratulations', font: 'lobster', ground: '#2f5fc4', back: '#1f3f8a', track: 0 },
  ],
  [
    'Ribbon Anniversary',
    ['anniversary', 'love'],
    { main: 'Happy anniversary', font: 'satisfy', ground: '#9c2f4a', back: '#6b1c31', track: 0 },
  ],
]);

interface Bubble extends Words {
  side?: 'left' | 'right';
}

/** A word that somebody says. */
function drawBubble({ ground, ink = INK, side = 'left', ...rest }: Bubble): Block {
  // Bubbles default to dark ink, unlike the other badges that use wordsOf.
  const words = wordsOf(rest, ink);
  const width = words.width + 170;
  const height = words.height + 130;
  const bubble = over(rect(width, height, { fill: ground, radius: 60 }), words);
  const tail = diamond(130, ground);
  // The tail is a diamond behind the box, and what shows below the edge is its lower point: it
  // starts 78 above the edge, so 52 of its 130 stick out. Subtracting 130 on the right mirrors the
  // position. At width 670 the tail begins at 93.8 on the left, or ends 93.8 before the right
  // edge.
  return backdrop(bubble, [[tail, side === 'left' ? width * 0.14 : width * 0.86 - 130, height - 78]]);
}

export const bubble = look(drawBubble, [
  [
    'Bubble Psst',
    ['sale', 'social'],
    { main: 'Psst …', sub: 'IT’S HALF PRICE', fonts: ['baloo-800', 'baloo-800'], ground: YELLOW },
  ],
  [
    'Bubble Hello',
    ['welcome', 'social'],
    { main: 'Hello you', fonts: ['pacifico', 'pacifico'], ground: MINT, ink: '#155a38', side: 'right' },
  ],
  [
    'Bubble Trick',
    ['halloween', 'party'],
    {
      main: 'Trick or treat?',
      sub: 'TREAT, PLEASE',
      fonts: ['creepster', 'special-elite'],
      ground: '#33254a',
      ink: '#ffb347',
      side: 'right',
    },
  ],
]);

interface Ticket extends Words {
  /**
   * Narrows the optional sub of Words, so a ticket can't be declared without its second line.
   */
  sub: string;
  stub: string;
}

/** A ticket with a dotted line to tear along. */
function drawTicket({ stub, ground, ink = WHITE, ...rest }: Ticket): Block {
  const words = wordsOf(rest, ink);
  const height = words.height + 150;
  const main = words.width + 140;
  const end = height * 0.46;
  // The stub is fitted to the height before it is turned, because its length runs along the height
  // afterwards. At height 360 it gets 250.
  const side = turn(
    text(stub, rest.fonts[1], { fit: height - 110, maxSize: 60, track: 80, color: ink }),
    -90,
  );
  const DOTS = 8;
  const ACROSS = 14;
  // Spreads the dots over the height less 25 at both ends. At height 360 the seven gaps share 360
  // - 50 - 112 = 198, about 28.3 each, and the column ends at 335. Changing DOTS or ACROSS keeps
  // the ends in place, because the gap is worked out from both.
  const tear = vstack(
    Array.from({ length: DOTS }, () => circle(ACROSS, { fill: ink })),
    { gap: (height - 50 - DOTS * ACROSS) / (DOTS - 1) },
  );
  // One rectangle carries both parts, and main is the border between them. The dots move left by
  // half their width to sit on that border, and the stub is centred in what lies beyond it, using
  // its measures after the turn.
  return scatter(rect(main + end, height, { fill: ground, radius: 26 }), [
    [words, (main - words.width) / 2, (height - words.height) / 2],
    [tear, main - ACROSS / 2, 25],
    [side, main + (end - side.width) / 2, (height - side.height) / 2],
  ]);
}

export const ticket = look(drawTicket, [
  [
    'Ticket Movie Night',
    ['party', 'invitation'],
    {
      main: 'Movie night',
      sub: 'SOFA, ROW ONE',
      stub: 'ADMIT ONE',
      fonts: ['righteous', 'dm-sans-700'],
      ground: PURPLE,
    },
  ],
  [
    'Ticket Cake',
    ['birthday', 'free'],
    {
      main: 'One free cake',
      sub: 'VALID ON BIRTHDAYS',
      stub: 'SHARE IT',
      fonts: ['lilita-one', 'poppins-500'],
      ground: PINK,
    },
  ],
  [
    'Ticket Egg Hunt',
    ['easter', 'invitation'],
    {
      main: 'Egg hunt',
      sub: 'SUNDAY, TEN O’CLOCK',
      stub: 'BASKET 8',
      fonts: ['fredoka-600', 'quicksand-500'],
      ground: '#bfe6c8',
      ink: '#1d5a3a',
    },
  ],
]);

interface Sticker extends Words {
  degrees?: number;
}

/** A sticker that was put on in a hurry. */
function drawSticker({ ground, ink = WHITE, degrees = -6, ...rest }: Sticker): Block {
  // Slightly larger than the default of 150, which also enlarges the plate, since that is measured
  // from the words.
  const words = wordsOf(rest, ink, 160);
  const shadow = { color: '#00000040', angle: 60, distance: 8, blur: 16 };
  const plate = rect(words.width + 150, words.height + 130, {
    fill: ground,
    radius: 50,
    stroke: line(WHITE, 20),
    shadow,
  });
  return turn(over(plate, words), degrees);
}

export const sticker = look(drawSticker, [
  [
    'Sticker Last One',
    ['shop', 'sale'],
    { main: 'Last one', sub: 'NO PUSHING', fonts: ['luckiest-guy', 'montserrat-600'], ground: BLUE },
  ],
  [
    'Sticker Extra Cheese',
    ['food', 'funny'],
    {
      main: 'Extra cheese',
      sub: 'ALWAYS',
      fonts: ['shrikhand', 'league-spartan-800'],
      ground: YELLOW,
      ink: INK,
      degrees: 5,
    },
  ],
  [
    'Sticker Gone Fishing',
    ['closed', 'outdoors'],
    {
      main: 'Gone fishing',
      sub: 'BACK ON TUESDAY',
      fonts: ['lobster', 'oswald-400'],
      ground: TEAL,
      degrees: 4,
    },
  ],
]);

interface Tabbed {
  tab: string;
  main: string;
  fonts: [main: string, small: string];
  accent: string;
  ink?: string;
}

/** A box with its title on its edge. */
function drawTabbed({ tab, main, fonts: [face, small], accent, ink = INK }: Tabbed): Block {
  // The box is made from the main text alone, so a title longer than that text doesn't widen it.
  const box = framed(text(main, face, { size: 150, color: ink }), [96, 90], {
    stroke: line(accent, 9),
    radius: 20,
  });
  const words = text(tab, small, { size: 54, track: 100, color: WHITE });
  const title = over(rect(words.width + 60, words.height + 44, { fill: accent, radius: 12 }), words);
  // A negative offset of half its height makes the title straddle the upper edge: a title 84 high
  // starts at -42. Its accent fill covers the border behind it, which has the same colour.
  return scatter(box, [[title, 60, -title.height / 2]]);
}

export const tabbed = look(drawTabbed, [
  [
    'Tabbed Special',
    ['food', 'sign'],
    { tab: 'TODAY', main: 'Tomato soup', fonts: ['playfair-900', 'lato-700'], accent: RED },
  ],
  [
    'Tabbed Hiring',
    ['hiring', 'shop'],
    { tab: 'NOW HIRING', main: 'Night baker', fonts: ['caprasimo', 'work-sans-500'], accent: '#1f8a4c' },
  ],
]);

interface Label {
  top: string;
  main: string;
  foot: string;
  fonts: [main: string, small: string];
  ground: string;
  ink: string;
}

/** A label with a second line inside its edge. */
function drawLabel({ top, main, foot, fonts: [face, small], ground, ink }: Label): Block {
  // Sets the top and the foot line alike, so a change of size or spacing reaches both.
  const line3 = (words: string) => text(words, small, { size: 54, track: 140, color: ink });
  const words = vstack([line3(top), text(main, face, { size: 160, color: ink }), line3(foot)], { gap: 38 });
  // The inner line is inset by 24, well inside the padding of 80 and 110, so it runs between the
  // edge and the words. Its radius is smaller because it turns its corners inside the outer one.
  return framed(words, [80, 110], {
    fill: ground,
    stroke: line(ink, 8),
    radius: 16,
    double: { inset: 24, stroke: line(ink, 3), radius: 8 },
  });
}

export const label = look(drawLabel, [
  [
    'Label Marmalade',
    ['label', 'food'],
    {
      top: 'BITTER ORANGE',
      main: 'Marmalade',
      foot: 'FOR SLOW SUNDAYS',
      fonts: ['bevan', 'barlow-condensed-600'],
      ground: LEMON,
      ink: '#8a4510',
    },
  ],
  [
    'Label Lavender',
    ['label', 'wellness'],
    {
      top: 'SLEEP WELL',
      main: 'Lavender',
      foot: 'UNDER THE PILLOW',
      fonts: ['parisienne', 'tenor-sans'],
      ground: LILAC,
      ink: '#4a2f86',
    },
  ],
  [
    'Label Cookies',
    ['bakery', 'label'],
    {
      top: 'FOR SANTA',
      main: 'Cookies',
      foot: 'HANDS OFF, DAD',
      fonts: ['lobster', 'oswald-400'],
      ground: SAND,
      ink: '#8d241c',
    },
  ],
]);
