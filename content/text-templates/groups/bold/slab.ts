/*
 * Sets three short lines of words above each other on a coloured ground, for sales, holidays and
 * notices. Every entry in the table at the end supplies a name, a list of subjects and the options
 * for the drawing function, and look joins that table to the function. The function fills in the
 * colours that an entry leaves out, asks for the same width for each line and frames the stack.
 * The entries hold nothing but data, so a change to the drawing reaches all of them at once.
 */
import { type Block, framed, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLACK, BLUE, LIME, PINK, RED, WHITE, YELLOW } from './colours.ts';

/**
 * Only the lines and the font are required. An entry with just those two comes out as white words
 * on black.
 */
interface Slab {
  /**
   * From top to bottom, one string for each line. Nothing here wraps or shortens a string, so the
   * breaks are the ones the entry chooses.
   */
  lines: string[];
  font: string;
  /**
   * Black when left out, so an entry with dark ink has to bring a light ground as well, as 'Yellow
   * Slab' does.
   */
  ground?: string;
  /**
   * White when left out. It is also what the accent falls back to, so draw must unpack ink before
   * accent. 'Yellow Slab' has black ink and no accent, and its second line is therefore black like
   * the other two.
   */
  ink?: string;
  /** The colour of the second line. */
  accent?: string;
  /**
   * Handed to the frame as it is, and undefined when an entry has none. 'Blue Round Slab' asks for
   * 90.
   */
  radius?: number;
}

/** Lines as wide as each other on a solid ground. */
function draw({ lines, font, ground = BLACK, ink = WHITE, accent = ink, radius }: Slab): Block {
  // The index counts from 0, so 1 is the second line: in 'Black Slab', CHANCE is yellow while LAST
  // and TODAY stay white. A fit takes the place of a fixed size, which makes the letters of a
  // short line larger than those of a long one. In 'Red Slab', MUST GO therefore stands taller
  // than EVEN THE SHELVES.
  const words = lines.map((line, index) => text(line, font, { fit: 720, color: index === 1 ? accent : ink }));
  // The ground is the fill of the frame and not of the single lines, so it also covers the gaps of
  // 20 between them and grows with the stack. As the lines share one width, slabs differ mainly in
  // height.
  return framed(vstack(words, { gap: 20 }), 64, { fill: ground, radius });
}

/**
 * Each entry is a name, its subjects and the options, in that order. Colours are either shared
 * constants or hex strings, and draw treats both alike.
 */
export const slab = look(draw, [
  ['Black Slab', ['sale', 'shop'], { lines: ['LAST', 'CHANCE', 'TODAY'], font: 'anton', accent: YELLOW }],
  [
    'Red Slab',
    ['sale', 'shop'],
    {
      lines: ['EVERYTHING', 'MUST GO', 'EVEN THE SHELVES'],
      font: 'archivo-black',
      ground: RED,
      accent: YELLOW,
    },
  ],
  [
    'Yellow Slab',
    ['open', 'shop'],
    { lines: ['WE ARE', 'OPEN', 'COME ON IN'], font: 'bebas-neue', ground: YELLOW, ink: BLACK },
  ],
  [
    'Blue Round Slab',
    ['new', 'social'],
    { lines: ['SOMETHING', 'BIG', 'IS COMING'], font: 'league-spartan-800', ground: BLUE, radius: 90 },
  ],
  [
    'Pink Slab',
    ['love', 'funny'],
    { lines: ['LOVE IS', 'SHARING', 'YOUR FRIES'], font: 'titan-one', ground: PINK, accent: YELLOW },
  ],
  [
    'Lime Slab',
    ['sport', 'motivation'],
    { lines: ['SWEAT', 'SMILE', 'REPEAT'], font: 'russo-one', ground: LIME, ink: BLACK },
  ],
  [
    'Half Price Slab',
    ['sale', 'price'],
    {
      lines: ['50% OFF', 'EVERYTHING', 'IN THE SHOP'],
      font: 'passion-one-900',
      ground: '#ff1f7a',
      accent: '#ffe94d',
    },
  ],
  [
    'Black Friday Slab',
    ['sale', 'black friday'],
    { lines: ['BLACK', 'FRIDAY', 'STARTS HERE'], font: 'bowlby-one', accent: '#ffd400' },
  ],
  [
    'Hiring Slab',
    ['hiring', 'shop'],
    {
      lines: ['WE ARE', 'HIRING', 'COME AND ASK'],
      font: 'league-spartan-800',
      ground: '#0a3df0',
      accent: '#ffd400',
    },
  ],
  [
    'Closed Slab',
    ['closed', 'shop'],
    { lines: ['SORRY', 'WE ARE', 'CLOSED'], font: 'staatliches', ground: '#e3171f' },
  ],
  [
    'Grad Slab',
    ['graduation', 'congratulations'],
    { lines: ['SHE DID IT', 'CLASS OF', '2027'], font: 'oswald-700', ground: '#12306b', accent: '#ffd400' },
  ],
  [
    'Eid Slab',
    ['ramadan', 'sale'],
    {
      lines: ['EID', 'SALE', '20% OFF GIFTS'],
      font: 'passion-one-900',
      ground: '#0b6b57',
      accent: '#ffd54a',
    },
  ],
  [
    'Retired Slab',
    ['retirement', 'funny'],
    { lines: ['RETIRED', 'NOT MY', 'PROBLEM'], font: 'titan-one', ground: '#ff7a2f', accent: '#2b1a5a' },
  ],
  [
    'Mother Slab',
    ['mother’s day', 'funny'],
    { lines: ['MUM', 'WAS RIGHT', 'AS ALWAYS'], font: 'archivo-black', ground: '#ff5c8a', accent: '#fff3b0' },
  ],
  [
    'Father Slab',
    ['father’s day', 'funny'],
    {
      lines: ['DAD JOKES', 'LOADING', 'PLEASE WAIT'],
      font: 'bebas-neue',
      ground: '#123c69',
      accent: '#ffb23f',
    },
  ],
  [
    'Irish Slab',
    ['st patrick’s day', 'funny'],
    { lines: ['IRISH', 'UNTIL', 'MIDNIGHT'], font: 'alfa-slab-one', ground: '#12824a', accent: '#ffe14d' },
  ],
  [
    'Fourth Slab',
    ['independence day', 'sale'],
    { lines: ['4TH OF JULY', 'SALE', 'OPEN ALL DAY'], font: 'anton', ground: '#17357a', accent: '#ff4d5e' },
  ],
  [
    'Bridal Slab',
    ['party', 'bridal shower'],
    {
      lines: ['BRIDE', 'SQUAD', 'SHOWER DAY'],
      font: 'league-spartan-800',
      ground: '#ff8fab',
      ink: '#4a1030',
      accent: '#ffffff',
    },
  ],
  [
    'Cyber Monday Slab',
    ['cyber monday', 'sale'],
    { lines: ['CYBER', 'MONDAY', 'ENDS AT 11:59'], font: 'russo-one', ground: '#4a1fe0', accent: '#4dffd2' },
  ],
  [
    'Diwali Slab',
    ['diwali', 'sale'],
    { lines: ['DIWALI', 'GIFTS', 'FROM $10'], font: 'bowlby-one', ground: '#b01657', accent: '#ffc83d' },
  ],
  [
    'Bachelorette Slab',
    ['bachelorette', 'party'],
    {
      lines: ['LAST FLING', 'BEFORE', 'THE RING'],
      font: 'staatliches',
      ground: '#ff5fa8',
      ink: '#3a0b3f',
      accent: '#ffffff',
      radius: 70,
    },
  ],
  [
    'Just Listed Slab',
    ['real estate', 'new'],
    {
      lines: ['JUST', 'LISTED', 'SEE IT FIRST'],
      font: 'oswald-700',
      ground: '#f2efe8',
      ink: '#16323f',
      accent: '#d2552d',
    },
  ],
  [
    'Lost Dog Slab',
    ['lost pet', 'pets'],
    {
      lines: ['LOST DOG', 'PEPPER', 'CALL 555 0188'],
      font: 'anton',
      ground: '#ffd83d',
      ink: '#1b1b1d',
      accent: '#d92b2b',
    },
  ],
  [
    'Back To School Slab',
    ['school', 'sale'],
    {
      lines: ['BACK TO', 'SCHOOL', 'PENS FROM $1'],
      font: 'league-spartan-800',
      ground: '#ffd23f',
      ink: '#1d3557',
      accent: '#d62839',
    },
  ],
  [
    'Grand Opening Slab',
    ['open', 'shop'],
    {
      lines: ['GRAND', 'OPENING', 'SATURDAY AT TEN'],
      font: 'alfa-slab-one',
      ground: '#0f5c5a',
      ink: '#fff6e0',
      accent: '#ffc857',
    },
  ],
  [
    'Valentine Slab',
    ['valentine', 'funny'],
    {
      lines: ['BE MY', 'VALENTINE', 'OR BRING PIZZA'],
      font: 'passion-one-900',
      ground: '#e63963',
      ink: '#fff1f0',
      accent: '#ffd6a5',
    },
  ],
  [
    'Good Luck Slab',
    ['good luck', 'school'],
    {
      lines: ['GOOD', 'LUCK', 'YOU KNOW THIS'],
      font: 'rubik-mono-one',
      ground: '#2b4acb',
      ink: '#ffffff',
      accent: '#b8f35a',
    },
  ],
]);
