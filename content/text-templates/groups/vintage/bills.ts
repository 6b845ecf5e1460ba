/*
 * Draws four kinds of old printed sheet and pairs each drawing function with a list of ready
 * examples. A drawing function takes plain data, builds its text blocks from the words and fonts,
 * stacks them, and returns one Block. The exported constants hand that function to look together
 * with entries of a name, tags and the data for one drawing. Ink, accent and ground have defaults
 * where the interface marks them optional, so an entry lists just what differs. The width given to
 * fit is repeated in the rules beside the words, and the two have to change together for their
 * edges to line up.
 */
import {
  ends,
  type Block,
  diamond,
  flourish,
  framed,
  hstack,
  line,
  rule,
  ruled,
  star,
  text,
  vstack,
} from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BOTTLE, BRICK, CREAM, INK, NAVY, PAPER, PLUM, SEPIA } from './colours.ts';

/** Words, their font and the room between the letters. */
type Line = [words: string, font: string, track?: number];

/**
 * Just lines is required; drawPoster fills in the rest. A default applies to a field left out,
 * while an explicit null for ground passes through as it is, so both ways end as a null fill.
 */
interface Poster {
  /**
   * The order matters twice: it is the order down the sheet, and it picks the colour, since lines
   * at odd indexes take the accent.
   */
  lines: Line[];
  ink?: string;
  accent?: string;
  ground?: string | null;
  /**
   * Turning this off also widens the gap between the lines, as drawPoster picks its gap from the
   * same flag.
   */
  rules?: boolean;
}

/** A bill as it hung on a fence: every line as wide as the sheet. */
function drawPoster({ lines, ink = INK, accent = BRICK, ground = null, rules = true }: Poster): Block {
  // Gives two entries per line: a rule or false, then the words. The first line gets false, so no
  // rule opens the bill, and vstack has to pass over such entries. The index counts lines rather
  // than stack entries, so the colours alternate in the same way with rules off. The four lines of
  // Big Top Bill give three rules, with CIRCUS and SATURDAY in the accent. Track falls back to 0
  // for a line of two elements.
  const words = lines.flatMap(([words, font, track = 0], index) => [
    rules && index > 0 && rule(760, 5, ink),
    text(words, font, { fit: 760, maxSize: 330, track, color: index % 2 ? accent : ink }),
  ]);
  // With rules the gap counts twice between two lines: 26 + 5 + 26 leaves 57 between them, against
  // 34 without. The inner border sits 18 in, well inside the 56 of padding, so it stays clear of
  // the words; more inset needs more padding.
  return framed(vstack(words, { gap: rules ? 26 : 34 }), 56, {
    fill: ground,
    stroke: line(ink, 8),
    double: { inset: 18, stroke: line(ink, 3) },
  });
}

/**
 * Barn Dance and Seed Swap leave ground out and so get a null fill. Seed Swap is also the one
 * entry without rules.
 */
export const poster = look(drawPoster, [
  [
    'Big Top Bill',
    ['party', 'kids'],
    {
      lines: [
        ['ONE NIGHT ONLY', 'oswald-700', 40],
        ['CIRCUS', 'rye'],
        ['Lions, clowns & candyfloss', 'im-fell-english'],
        ['SATURDAY', 'oswald-700', 60],
      ],
      ground: CREAM,
    },
  ],
  [
    'Wanted Dog',
    ['funny', 'home'],
    {
      lines: [
        ['WANTED', 'rye', 20],
        ['FOR STEALING SAUSAGES', 'special-elite'],
        ['BISCUIT', 'alfa-slab-one'],
        ['REWARD: ONE LONG WALK', 'special-elite'],
      ],
      ground: '#ead9b5',
      accent: SEPIA,
    },
  ],
  [
    'Barn Dance',
    ['party', 'invitation'],
    {
      lines: [
        ['COME ALL TO THE', 'barlow-condensed-600', 60],
        ['BARN', 'alfa-slab-one'],
        ['DANCE', 'rye', 30],
        ['FIDDLES AT SEVEN O’CLOCK', 'barlow-condensed-600', 20],
      ],
      ink: NAVY,
    },
  ],
  [
    'Grand Opening Bill',
    ['open', 'shop'],
    {
      lines: [
        ['GRAND', 'abril-fatface', 20],
        ['OPENING', 'bevan'],
        ['Free cake while it lasts', 'playfair-italic'],
      ],
      ink: BOTTLE,
      ground: PAPER,
    },
  ],
  [
    'Seed Swap',
    ['garden', 'free'],
    {
      lines: [
        ['THE GREAT', 'roboto-slab-700', 80],
        ['SEED SWAP', 'bevan'],
        ['Bring beans, take tomatoes', 'lora-italic'],
      ],
      ink: BOTTLE,
      accent: '#b0582a',
      rules: false,
    },
  ],
  [
    'Garage Sale Bill',
    ['yard sale', 'home'],
    {
      lines: [
        ['SATURDAY MORNING', 'oswald-700', 40],
        ['GARAGE', 'alfa-slab-one'],
        ['SALE', 'alfa-slab-one', 30],
        ['Records, rugs & a ladder', 'im-fell-english'],
      ],
      ink: '#26384d',
      accent: '#b3421f',
      ground: '#f6ead0',
    },
  ],
  [
    'Lost Dog Bill',
    ['lost pet', 'pets'],
    {
      lines: [
        ['LOST DOG', 'bevan'],
        ['answers to Waffles', 'special-elite'],
        ['REWARD', 'rye', 30],
        ['Please call 555 0163', 'special-elite'],
      ],
      ink: '#3a2416',
      accent: '#9a2f1c',
      ground: '#f0dfba',
    },
  ],
]);

/**
 * Top, catchword, main and foot read downwards as one phrase, such as BOOTS, & other, LEATHER,
 * STITCHED ON THE PREMISES, so they have to be worded together.
 */
interface WoodType {
  top: string;
  catchword: string;
  main: string;
  foot: string;
  /**
   * The first font sets the two heavy lines, the second the catchword and the foot.
   */
  fonts: [main: string, small: string];
  ink?: string;
  accent?: string;
}

/** Two heavy lines with a small word between them. */
function drawWoodType({
  top,
  catchword,
  main,
  foot,
  fonts: [face, small],
  ink = INK,
  accent = BRICK,
}: WoodType): Block {
  // The catchword has a fixed size of 66 and is not fitted, so it must be short enough to leave
  // room for the lines beside it in the 780 that ruled is given.
  const between = hstack(
    [star(34, accent), text(catchword, small, { size: 66, color: accent }), star(34, accent)],
    {
      gap: 26,
    },
  );
  // Three gaps serve four children, from top to bottom, so adding or removing a child means
  // changing the gaps as well. The repeated 780 lines up the heavy words with the ruled middle.
  // The higher maxSize lets main grow taller than top.
  return vstack(
    [
      text(top, face, { fit: 780, maxSize: 260, color: ink }),
      ruled(between, 780, 6, ink),
      text(main, face, { fit: 780, maxSize: 320, color: ink }),
      text(foot, small, { fit: 780, maxSize: 64, track: 60, color: accent }),
    ],
    { gap: [30, 30, 38] },
  );
}

/**
 * Ink and accent can be set apart from each other: Boots And Saddles changes the ink and keeps the
 * default accent.
 */
export const woodType = look(drawWoodType, [
  [
    'Pie And Coffee',
    ['food', 'coffee'],
    {
      top: 'PIE',
      catchword: 'and',
      main: 'COFFEE',
      foot: 'ALL DAY, EVERY DAY',
      fonts: ['bevan', 'im-fell-english'],
    },
  ],
  [
    'Boots And Saddles',
    ['handmade', 'shop'],
    {
      top: 'BOOTS',
      catchword: '& other',
      main: 'LEATHER',
      foot: 'STITCHED ON THE PREMISES',
      fonts: ['rye', 'special-elite'],
      ink: SEPIA,
    },
  ],
  [
    'Music In The Park',
    ['music', 'summer'],
    {
      top: 'MUSIC',
      catchword: 'in the',
      main: 'PARK',
      foot: 'BRING A BLANKET',
      fonts: ['alfa-slab-one', 'playfair-italic'],
      ink: NAVY,
    },
  ],
  [
    'Bed And Breakfast',
    ['travel', 'home'],
    {
      top: 'BED',
      catchword: 'with',
      main: 'BREAKFAST',
      foot: 'EGGS AS YOU LIKE THEM',
      fonts: ['abril-fatface', 'lora-italic'],
      ink: BOTTLE,
      accent: '#b5652a',
    },
  ],
  [
    'Cakes And Cookies',
    ['bake sale', 'bakery'],
    {
      top: 'CAKES',
      catchword: 'and also',
      main: 'COOKIES',
      foot: 'Bake sale at the town hall, Sunday',
      fonts: ['abril-fatface', 'playfair-italic'],
      ink: '#5a2c1a',
      accent: '#b8433a',
    },
  ],
]);

/**
 * Has no colour fields: the rules, dates and story are drawn in INK, and no ground is laid behind
 * them.
 */
interface Masthead {
  name: string;
  left: string;
  right: string;
  /**
   * May hold a line break, as in the Birthday Herald's two-line headline; the line height of 0.95
   * sets such lines close.
   */
  headline: string;
  story: string;
  fonts: [name: string, headline: string, small: string];
}

/** The top of a newspaper's front page. */
function drawMasthead({ name, left, right, headline, story, fonts: [face, bold, small] }: Masthead): Block {
  // One measure for the name, both rules, the row of dates and the headline, which keeps their
  // edges in line.
  const WIDTH = 900;
  // Both dates go through the same call so that they match in size. The array has two elements, so
  // one and other are both set, which is what the exclamation marks on the next line tell the type
  // checker.
  const [one, other] = [left, right].map((words) => text(words, small, { size: 50, color: INK }));
  const dates = ends(one!, other!, WIDTH);
  // Five gaps for six children. The two equal gaps of 18 hold the dates evenly between the thick
  // and the thin rule. The story has a fixed size of 54 instead of a fit, so a long one can run
  // wider than the rules and needs a line break.
  return vstack(
    [
      text(name, face, { fit: WIDTH, maxSize: 200 }),
      rule(WIDTH, 8, INK),
      dates,
      rule(WIDTH, 3, INK),
      text(headline, bold, { fit: WIDTH, maxSize: 230, lineHeight: 0.95 }),
      text(story, small, { size: 54, color: INK }),
    ],
    { gap: [34, 18, 18, 44, 38] },
  );
}

export const masthead = look(drawMasthead, [
  [
    'Daily News Baby',
    ['baby', 'family'],
    {
      name: 'The Morning Post',
      left: 'Tuesday, 4 May',
      right: 'Price: one kiss',
      headline: 'IT’S A GIRL!',
      story: 'Mother well, father still in shock',
      fonts: ['pirata-one', 'bevan', 'im-fell-english'],
    },
  ],
  [
    'Wedding Gazette',
    ['wedding', 'invitation'],
    {
      name: 'The Wedding Times',
      left: 'Saturday, 12 June',
      right: 'Special edition',
      headline: 'She said yes',
      story: 'Dancing expected until dawn',
      fonts: ['im-fell-english', 'abril-fatface', 'lora-italic'],
    },
  ],
  [
    'Birthday Herald',
    ['birthday', 'funny'],
    {
      name: 'Birthday Herald',
      left: 'Late edition',
      right: 'Est. 1976',
      headline: 'LOCAL MAN\nTURNS FIFTY',
      story: 'Cake found nearby, eaten',
      fonts: ['pirata-one', 'oswald-700', 'special-elite'],
    },
  ],
]);

interface Notice {
  top: string;
  main: string;
  /**
   * One string with line breaks in it, unlike the list of the same name in Poster.
   */
  lines: string;
  fonts: [main: string, small: string];
  ink?: string;
  ground?: string;
}

/** A notice in a printer's border. */
function drawNotice({ top, main, lines, fonts: [face, small], ink = INK, ground = PAPER }: Notice): Block {
  // Main is fitted to 640, but top and lines keep their size of 56, so a long line in lines can
  // become the widest part of the notice. Break it by hand, as the entries do.
  const words = vstack(
    [
      text(top, small, { size: 56, track: 120, color: ink }),
      text(main, face, { fit: 640, maxSize: 240, color: ink, lineHeight: 0.95 }),
      flourish(420, diamond(26, ink), 4, ink),
      text(lines, small, { size: 56, lineHeight: 1.15, color: ink }),
    ],
    { gap: [34, 40, 38] },
  );
  // Both paddings are well above the inset of 26, which keeps the inner border away from the
  // words.
  return framed(words, [76, 90], {
    fill: ground,
    stroke: line(ink, 14),
    double: { inset: 26, stroke: line(ink, 4) },
  });
}

/**
 * Words, ornament and borders share one ink, so a dark notice takes no more than a swap: Fortune
 * Told sets CREAM on PLUM.
 */
export const notice = look(drawNotice, [
  [
    'Lost Umbrella',
    ['sign', 'funny'],
    {
      top: 'LOST',
      main: 'Umbrella',
      lines: 'Black, sulks when wet.\nIt answers to nobody.',
      fonts: ['im-fell-english', 'im-fell-english'],
    },
  ],
  [
    'Rooms To Let',
    ['home', 'travel'],
    {
      top: 'SEA VIEW',
      main: 'ROOMS',
      lines: 'by the night or the week\nring twice',
      fonts: ['bevan', 'courier-prime'],
      ink: NAVY,
      ground: '#f3efe0',
    },
  ],
  [
    'Closed For Harvest',
    ['closed', 'thanksgiving'],
    {
      top: 'WE ARE',
      main: 'Closed',
      lines: 'for the apple harvest.\nBack on Monday, with pie.',
      fonts: ['abril-fatface', 'lora-italic'],
      ink: PLUM,
      ground: CREAM,
    },
  ],
  [
    'Fortune Told',
    ['halloween', 'party'],
    {
      top: 'MADAME ROSA',
      main: 'Fortunes',
      lines: 'told with cards and tea.\nYou knew we’d say that.',
      fonts: ['pirata-one', 'special-elite'],
      ink: CREAM,
      ground: PLUM,
    },
  ],
  [
    'Yard Sale Notice',
    ['yard sale', 'sale', 'home'],
    {
      top: 'SATURDAY',
      main: 'Yard sale',
      lines: 'Chairs, lamps and a parrot.\nThe parrot sets the prices.',
      fonts: ['rye', 'courier-prime'],
      ink: '#3c4a2a',
      ground: '#f2efd9',
    },
  ],
  [
    'Help Wanted',
    ['hiring', 'shop'],
    {
      top: 'HELP',
      main: 'Wanted',
      lines: 'for a small, warm bakery.\nEarly birds sing for free.',
      fonts: ['alfa-slab-one', 'roboto-slab-700'],
      ink: '#6f4a2c',
      ground: '#f7ecd2',
    },
  ],
  [
    'Lost Dog Letter',
    ['lost pet', 'pets'],
    {
      top: 'LOST',
      main: 'Our dog',
      lines: 'White, deaf in one ear.\nCome home, Otto.',
      fonts: ['libre-baskerville', 'lora'],
      ink: '#1f3b56',
      ground: '#eef3f4',
    },
  ],
]);
