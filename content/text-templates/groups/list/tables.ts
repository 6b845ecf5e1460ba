/*
 * Draws lists that need more than a marker and a line: prices, paired cards, pills, schedules,
 * steps and timelines. Columns are lined up by measuring: blocks are built first, their width or
 * height is read, and the parts around them are sized from that. Even spacing comes from evenRows,
 * and look pairs each draw function with its named examples. The constants and small mark
 * functions stand above the examples that use them, because those are evaluated while the module
 * loads.
 */
import {
  balanced,
  type Block,
  circle,
  framed,
  gap,
  hstack,
  lineOf,
  over,
  rect,
  rule,
  scatter,
  text,
  tick,
  vrule,
  vstack,
  ends,
} from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLUE, CREAM, GREEN, GREY, INK, LINE, ORANGE, PURPLE, RED, TEAL, WHITE } from './colours.ts';
import { cross, evenRows, headed, onCard } from './rows.ts';

type Fonts = [head: string, rows: string];
/**
 * Two cells of one row; their meaning depends on the table: name and price, time and event, or
 * heading and explanation.
 */
type Pair = [left: string, right: string];

interface Prices {
  head: string;
  rows: Pair[];
  /**
   * The first font sets the title only; names and prices share the second.
   */
  fonts: Fonts;
  color: string;
  ground?: string;
}

/**
 * Full width of a price row and of the rule below it, which keeps the prices on one right edge.
 */
const WIDTH = 680;

/** What things cost. */
function drawPrices({ head, rows, fonts: [face, small], color, ground }: Prices): Block {
  // Each row yields two blocks, the name and price pushed to opposite ends and a rule under them.
  // The rule takes the colour of the prices on a card and the neutral LINE without one.
  const lines = rows.flatMap(([name, price]) => [
    ends(lineOf(name, small, 66, INK), lineOf(price, small, 66, color), WIDTH),
    rule(WIDTH, 3, ground ? color : LINE),
  ]);
  // Fitted to 0.8 of the width, 544, so that it stays narrower than the rules; a short title such
  // as 'Hair' is held back by the limit of 150.
  const title = text(head, face, { fit: WIDTH * 0.8, maxSize: 150, color });
  // The gaps follow the order in which flatMap laid the blocks: 60 below the title, then by turns
  // 28 from a row to its rule and 40 from that rule to the next row. A block added per row needs
  // its own gap here.
  const table = vstack([title, ...lines], { gap: [60, ...rows.flatMap(() => [28, 40])] });
  // Framed here and not through onCard, as this card has tighter padding and a corner of 14 where
  // onCard uses 40.
  return ground ? framed(table, [70, 76], { fill: ground, radius: 14 }) : table;
}

export const prices = look(drawPrices, [
  [
    'Cafe Prices',
    ['price list', 'price', 'coffee', 'list'],
    {
      head: 'Coffee',
      rows: [
        ['Small', '2.50'],
        ['Large', '3.50'],
        ['Monday', '5.00'],
      ],
      fonts: ['lobster', 'quicksand-500'],
      color: '#7a4524',
      ground: CREAM,
    },
  ],
  [
    'Bakery Prices',
    ['price list', 'price', 'bakery', 'list'],
    {
      head: 'Bread & Buns',
      rows: [
        ['Rye loaf', '4.20'],
        ['Cinnamon bun', '2.80'],
        ['Crumbs', 'free'],
      ],
      fonts: ['caprasimo', 'nunito-700'],
      color: ORANGE,
    },
  ],
  [
    'Bar Prices',
    ['price list', 'price', 'drinks', 'list'],
    {
      head: 'Happy Hour',
      rows: [
        ['Spritz', '6'],
        ['Lemonade', '4'],
        ['Advice', '0'],
      ],
      fonts: ['abril-fatface', 'jost-600'],
      color: '#8c1f3f',
      ground: '#fdeef2',
    },
  ],
  [
    'Salon Prices',
    ['price list', 'price', 'beauty', 'list'],
    {
      head: 'Hair',
      rows: [
        ['Cut', '$40'],
        ['Colour', '$75'],
        ['Gossip', 'included'],
      ],
      fonts: ['bodoni-500', 'tenor-sans'],
      color: INK,
    },
  ],
  [
    'Services Prices',
    ['price list', 'price', 'business', 'list'],
    {
      head: 'Repairs',
      rows: [
        ['Flat tyre', '$12'],
        ['Squeaky brake', '$9'],
        ['While you watch', '$20'],
      ],
      fonts: ['league-spartan-800', 'dm-sans-400'],
      color: BLUE,
    },
  ],
  [
    'Prices Tall',
    ['price list', 'price', 'food', 'list'],
    {
      head: 'ICE CREAM',
      rows: [
        ['One scoop', '1.80'],
        ['Two scoops', '3.40'],
        ['All of it', 'ask'],
      ],
      fonts: ['bebas-neue', 'barlow-condensed-600'],
      color: '#c93b6b',
      ground: '#fff0f4',
    },
  ],
]);

interface Column {
  head: string;
  rows: string[];
  /**
   * Fills the head of the card and is also handed to the mark function, so head and marks match.
   */
  color: string;
  ground: string;
  /**
   * Colour of the rows; it has to be given when the ground is dark.
   */
  ink?: string;
}

interface Columns {
  columns: [Column, Column];
  fonts: Fonts;
  /**
   * One function per column, in the order of columns. They are functions and not blocks, so that
   * each can be drawn in the colour of its column.
   */
  marks: [(color: string) => Block, (color: string) => Block];
}

/**
 * Width of one card. Two of them and the gap of 36 make the look 1096 wide.
 */
const COLUMN = 530;

/** Two lists side by side, each on a card with a coloured head. */
function drawColumns({ columns, fonts: [face, small], marks }: Columns): Block {
  const cards = columns.map(({ head, rows, color, ground, ink = INK }, index) => {
    // The words in the head are WHITE unless the card's ground is INK. 'After' has that ground and
    // a pale head colour, so its title is drawn in INK. The test is for INK itself, so another
    // dark ground keeps white words.
    const title = over(
      rect(COLUMN, 150, { fill: color, radius: 34 }),
      lineOf(head, face, 84, ground === INK ? INK : WHITE, 'center'),
    );
    const lines = rows.map((row) => hstack([marks[index]!(color), lineOf(row, small, 60, ink)], { gap: 24 }));
    // Built before the card, whose height depends on it.
    const body = evenRows(lines, 112);
    // The 150 is the head, and the 80 is shared by the space above and below the rows. Three rows
    // at a pitch of 112 are 336 high, so the card is 566; the rows start at 190 and end at 526,
    // which leaves 40 on either side.
    const card = rect(COLUMN, 150 + body.height + 80, { fill: ground, radius: 34 });
    // The positions count from the top left corner of the card. The title is as wide as the card
    // and has the same corner radius, so it covers the top edge exactly.
    return scatter(card, [
      [title, 0, 0],
      [body, 42, 190],
    ]);
  });
  // Each card is as high as its own rows need, so lists of unequal length give unequal cards that
  // still begin at the same height.
  return hstack(cards, { gap: 36, align: 'top' });
}

const yes = (color: string): Block => tick(46, color);
/**
 * The cross is smaller than the tick, so an empty block of 46 by 46 below it makes it take up the
 * same room, and the texts start equally far in on both cards.
 */
const no = (color: string): Block => over(gap(46, 46), cross(40, color));
/**
 * Keeps the height of the other marks but is narrower, which brings the words closer to the small
 * dot.
 */
const point = (color: string): Block => over(gap(34, 46), circle(22, { fill: color }));

export const columns = look(drawColumns, [
  [
    'Pros Cons',
    ['list', 'business', 'pros and cons', 'comparison', 'two columns'],
    {
      columns: [
        { head: 'Pros', rows: ['it’s cheap', 'it’s blue', 'it rolls'], color: GREEN, ground: '#e4f3ec' },
        {
          head: 'Cons',
          rows: ['it’s broken', 'it’s so blue', 'it rolls off'],
          color: RED,
          ground: '#fce9e7',
        },
      ],
      fonts: ['poppins-800', 'poppins-500'],
      marks: [yes, no],
    },
  ],
  [
    'Do Dont',
    ['list', 'school', 'do and don’t', 'rules', 'two columns'],
    {
      columns: [
        { head: 'Do', rows: ['ask twice', 'bring snacks', 'share them'], color: TEAL, ground: '#fff6dc' },
        {
          head: 'Don’t',
          rows: ['run inside', 'feed the fish', 'be the fish'],
          color: '#c4501c',
          ground: '#fff6dc',
        },
      ],
      fonts: ['baloo-800', 'nunito-700'],
      marks: [yes, no],
    },
  ],
  [
    'Before After',
    ['list', 'home', 'before and after', 'comparison', 'two columns'],
    {
      columns: [
        { head: 'Before', rows: ['one chair', 'no plan', 'cold soup'], color: '#7b756d', ground: '#f1ede6' },
        {
          head: 'After',
          rows: ['six chairs', 'still no plan', 'warm soup'],
          color: '#e9c98f',
          ground: INK,
          ink: WHITE,
        },
      ],
      fonts: ['playfair-900', 'lora'],
      marks: [point, point],
    },
  ],
  [
    'Now Next',
    ['list', 'title', 'programme', 'two columns'],
    {
      columns: [
        {
          head: 'NOW',
          rows: ['doors open', 'find a seat', 'lose a glove'],
          color: PURPLE,
          ground: '#efe9fc',
        },
        { head: 'NEXT', rows: ['the band', 'the encore', 'the glove'], color: BLUE, ground: '#e6edfb' },
      ],
      fonts: ['anton', 'oswald-400'],
      marks: [point, point],
    },
  ],
]);

interface Pills {
  head: string;
  /**
   * The outer list is the lines and the inner one the words on each. Lines are not broken
   * automatically, so the entry decides how many pills stand side by side.
   */
  rows: string[][];
  fonts: Fonts;
  /**
   * Used in turn and begun again when they run out; at least one is needed, as the count is taken
   * modulo the length.
   */
  colors: string[];
  ink?: string;
}

/** Words in pills, row by row. */
function drawPills({ head, rows, fonts: [face, small], colors, ink = WHITE }: Pills): Block {
  // Runs on across the rows instead of starting again in each. 'Pills Soft' has three colours for
  // rows of three and two words, so the second row gets the first and second colour.
  let count = 0;
  const lines = rows.map((row) =>
    hstack(
      row.map((word) => {
        // Made first because the pill is sized from it: 80 more than the label leaves 40 at each
        // end.
        const label = lineOf(word, small, 60, ink);
        // The radius of 54 is half the height of 108, which makes the ends full half circles.
        return over(
          rect(label.width + 80, 108, { fill: colors[count++ % colors.length], radius: 54 }),
          label,
        );
      }),
      { gap: 20 },
    ),
  );
  // 50 sets the heading apart, and the smaller gaps of 22 nearly match the 20 between pills, so
  // the rows read as one cluster.
  return vstack([text(head, face, { size: 100, color: INK }), ...lines], { gap: [50, 22, 22, 22] });
}

export const pills = look(drawPills, [
  [
    'Pills Skills',
    ['about', 'business', 'list'],
    {
      head: 'Good at',
      rows: [
        ['Drawing', 'Listening'],
        ['Naps', 'Spreadsheets'],
      ],
      fonts: ['dm-sans-700', 'dm-sans-400'],
      colors: [BLUE, INK],
    },
  ],
  [
    'Pills Fun',
    ['party', 'list'],
    {
      head: 'Tonight',
      rows: [
        ['Dancing', 'Karaoke'],
        ['Regret', 'Pancakes'],
      ],
      fonts: ['titan-one', 'fredoka-600'],
      colors: ['#c93b6b', PURPLE, '#b9550a', TEAL],
    },
  ],
  [
    'Pills Soft',
    ['wellness', 'list'],
    {
      head: 'Less is more',
      rows: [
        ['tea', 'linen', 'books'],
        ['slow walks', 'rain'],
      ],
      fonts: ['cormorant-500', 'jost-300'],
      colors: ['#e3e9df', '#efe3d6', '#dfe6ee'],
      ink: INK,
    },
  ],
  [
    'Pills Topics',
    ['school', 'list'],
    {
      head: 'We talk about',
      rows: [['Planets', 'Frogs'], ['Why is the sky']],
      fonts: ['lilita-one', 'patrick-hand'],
      colors: ['#ffe08a', '#bfe8cf', '#cfe0ff'],
      ink: INK,
    },
  ],
]);

interface Schedule {
  head: string;
  /**
   * The left cell is free text and is never read as a time, so 'late' or 'Tue–Fri' will do.
   */
  rows: Pair[];
  fonts: Fonts;
  color: string;
}

/** Times and what happens then. */
function drawSchedule({ head, rows, fonts: [face, small], color }: Schedule): Block {
  // All times are built before any row, since the column can only be as wide as the widest once
  // each is measured.
  const times = rows.map(([time]) => lineOf(time, face, 64, color));
  // With times 110, 190 and 90 wide this is 190. Without rows Math.max gives -Infinity, but then
  // no row is there to read it.
  const width = Math.max(...times.map((each) => each.width));
  // Each time is copied with the common width, so the second column starts at one place. The index
  // ties a row to its time, so both lists have to stay in the same order.
  const lines = rows.map(([, what], index) =>
    hstack([{ ...times[index]!, width }, lineOf(what, small, 64, INK)], { gap: 50 }),
  );
  return headed(text(head, face, { size: 104, align: 'left', color: INK }), evenRows(lines, 108), 36);
}

export const schedule = look(drawSchedule, [
  [
    'Schedule Hours',
    ['open', 'shop', 'list'],
    {
      head: 'Opening hours',
      rows: [
        ['Mon', 'closed'],
        ['Tue–Fri', '9 to 18'],
        ['Sat', '10 to 14'],
      ],
      fonts: ['jost-600', 'jost-300'],
      color: GREEN,
    },
  ],
  [
    'Schedule Tour',
    ['music', 'travel', 'list'],
    {
      head: 'On tour',
      rows: [
        ['3 May', 'Hamburg'],
        ['5 May', 'Malmö'],
        ['6 May', 'our beds'],
      ],
      fonts: ['staatliches', 'barlow-condensed-600'],
      color: RED,
    },
  ],
  [
    'Schedule Class',
    ['school', 'list'],
    {
      head: 'Monday',
      rows: [
        ['8:00', 'Maths'],
        ['9:45', 'Sandwiches'],
        ['10:00', 'Music'],
      ],
      fonts: ['baloo-800', 'nunito-700'],
      color: PURPLE,
    },
  ],
  [
    'Schedule Plain',
    ['wedding', 'invitation', 'list'],
    {
      head: 'Saturday',
      rows: [
        ['14:00', 'Ceremony'],
        ['16:00', 'Cake'],
        ['late', 'Taxis'],
      ],
      fonts: ['playfair-500', 'cormorant-500'],
      color: '#8a6a2b',
    },
  ],
]);

interface Steps {
  /**
   * The left cell is the short heading under the number and the right one the explanation, which
   * is wrapped at 250; the heading is not wrapped, so a long one widens its step.
   */
  rows: Pair[];
  fonts: Fonts;
  /**
   * Only the large number takes it; heading and explanation stay INK and GREY.
   */
  color: string;
  ground?: string;
}

/** Steps side by side. */
const drawSteps = ({ rows, fonts: [face, small], color, ground }: Steps): Block =>
  onCard(
    ground,
    hstack(
      rows.map(([head, body], index) =>
        vstack(
          [
            text(`${index + 1}`, face, { size: 170, color }),
            text(head, face, { size: 62, color: INK }),
            balanced(body, small, { size: 48, wrap: 250, lineHeight: 1.15, color: GREY }),
          ],
          { gap: [36, 26] },
        ),
      ),
      { gap: 46, align: 'top' },
    ),
  );

/**
 * The steps are aligned at the top, so the numbers stay level when one explanation needs more
 * lines than its neighbour. Nothing limits the total width, and each further step makes the look
 * wider.
 */
export const steps = look(drawSteps, [
  [
    'Steps Three',
    ['list', 'shop'],
    {
      rows: [
        ['Choose', 'a colour you like'],
        ['Write', 'up to ten words'],
        ['Wait', 'three days'],
      ],
      fonts: ['archivo-black', 'inter-400'],
      color: BLUE,
    },
  ],
  [
    'Steps Serif',
    ['list', 'food'],
    {
      rows: [
        ['Mix', 'flour and milk'],
        ['Rest', 'yourself, too'],
        ['Fry', 'flip bravely'],
      ],
      fonts: ['dm-serif-display', 'lora'],
      color: '#b9550a',
      ground: '#fdf1de',
    },
  ],
  [
    'Steps Four',
    ['list', 'garden'],
    {
      rows: [
        ['Dig', 'deep'],
        ['Drop', 'a seed'],
        ['Water', 'a little'],
        ['Sing', 'a lot'],
      ],
      fonts: ['fredoka-600', 'quicksand-500'],
      color: GREEN,
      ground: '#e6f4ea',
    },
  ],
]);

interface Timeline {
  /**
   * Shown in the given order and at equal distances, however much time lies between two moments.
   */
  rows: Pair[];
  fonts: Fonts;
  color: string;
  ground?: string;
}

/** Moments on an upright line. */
function drawTimeline({ rows, fonts: [face, small], color, ground }: Timeline): Block {
  // Used three times below, for the marks, for the moments and for the length of the line. They
  // only line up while all three share it.
  const pitch = 170;
  const moments = rows.map(([time, what]) =>
    vstack([lineOf(time, face, 74, color), lineOf(what, small, 54, INK)], { gap: 28, align: 'left' }),
  );
  const mark = circle(40, { fill: color });
  // Reaches from the centre of the first disc to that of the last, which is one pitch less than
  // the number of rows. Three rows put the centres at 85, 255 and 425, so the line is 340 long; a
  // single row gives a length of 0.
  const line = vrule((rows.length - 1) * pitch, 8, color);
  // The line comes first so that the discs lie on top of it. Centred on the 510 that three marks
  // take up, it runs from 85 to 425 and does not stick out at either end.
  const marks = over(
    line,
    evenRows(
      rows.map(() => mark),
      pitch,
    ),
  );
  // Marks and moments go through evenRows separately with the same pitch, so each disc stands
  // level with the middle of its moment. This holds as long as a moment is no higher than 170,
  // since a higher one would push those after it down.
  return onCard(ground, hstack([marks, evenRows(moments, pitch)], { gap: 44 }));
}

export const timeline = look(drawTimeline, [
  [
    'Timeline History',
    ['about', 'list'],
    {
      rows: [
        ['1962', 'Grandpa buys a van'],
        ['1988', 'the van gets a roof'],
        ['2027', 'we open the shop'],
      ],
      fonts: ['abril-fatface', 'lora'],
      color: RED,
    },
  ],
  [
    'Timeline Day',
    ['wedding', 'list'],
    {
      rows: [
        ['Noon', 'nerves'],
        ['Three', 'yes and yes'],
        ['Nine', 'first dance'],
      ],
      fonts: ['playfair-italic', 'montserrat-400'],
      color: '#9a5a6a',
    },
  ],
  [
    'Timeline Kids',
    ['baby', 'kids', 'list'],
    {
      rows: [
        ['Age 1', 'first steps'],
        ['Age 2', 'first no'],
        ['Age 3', 'only no'],
      ],
      fonts: ['lilita-one', 'nunito-700'],
      color: TEAL,
    },
  ],
  [
    'Timeline Sprint',
    ['business', 'list'],
    {
      rows: [
        ['Monday', 'plan'],
        ['Wednesday', 'new plan'],
        ['Friday', 'the first plan'],
      ],
      fonts: ['inter-700', 'inter-400'],
      color: BLUE,
      ground: '#e8eefb',
    },
  ],
]);
