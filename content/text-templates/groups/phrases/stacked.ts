/*
 * Builds looks in which lines of type are piled up and contrast in font, size or colour. Each draw
 * function maps one data object to a Block, mostly by setting every line with text() and joining
 * them with vstack(); the sparkled look hands its single text block to lit() instead. Widths given
 * as fit make lines answer to the column, while a fixed size keeps small lines equal from look to
 * look. The look() calls run at load time, so the const draw functions must come before them.
 */
import { lit } from '../../drawings/night.ts';
import { type Block, ruled, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BROWN, GOLD, GREEN, INK, NAVY, ORANGE, PINK, PURPLE, RED, SAGE, TEAL } from './colours.ts';

/**
 * The two lines have separate limits: the script is fitted to 520 and the capitals to 720, so the
 * capitals can form the wider base. The gap of 20 is the smallest in these stacks and keeps the
 * pair reading as one.
 */
interface ScriptOver {
  script: string;
  capitals: string;
  /**
   * Matched by position to the script and capitals lines, so swapping the two sets each line in
   * the other's font.
   */
  fonts: [script: string, capitals: string];
  /**
   * The defaults apply one by one: Home Is Where gives neither colour and gets INK capitals under
   * PINK script, while Life Is Short changes only the accent.
   */
  ink?: string;
  accent?: string;
}

/** Script that rests on capitals. */
const drawScript = ({ script, capitals, fonts, ink = INK, accent = PINK }: ScriptOver): Block =>
  vstack(
    [
      text(script, fonts[0], { fit: 520, maxSize: 230, color: accent }),
      text(capitals, fonts[1], { fit: 720, maxSize: 190, color: ink }),
    ],
    { gap: 20 },
  );

export const scriptOver = look(drawScript, [
  [
    'Home Is Where',
    ['home', 'quote'],
    { script: 'home is where', capitals: 'THE DOG IS', fonts: ['sacramento', 'league-spartan-800'] },
  ],
  [
    'Life Is Short',
    ['food', 'quote'],
    {
      script: 'life is short,',
      capitals: 'LICK THE BOWL',
      fonts: ['kaushan-script', 'archivo-black'],
      accent: ORANGE,
    },
  ],
  [
    'Made With Love',
    ['handmade', 'love'],
    { script: 'made with', capitals: 'LOVE & GLUE', fonts: ['satisfy', 'poppins-800'], accent: RED },
  ],
  [
    'In This House',
    ['family', 'home'],
    { script: 'in this house', capitals: 'WE DANCE', fonts: ['pacifico', 'oswald-700'], accent: TEAL },
  ],
  [
    'Good Things',
    ['wellness', 'quote'],
    { script: 'good things', capitals: 'TAKE NAPS', fonts: ['dancing-script', 'jost-600'], accent: SAGE },
  ],
  [
    'Best Friends',
    ['love', 'party'],
    { script: 'best friends', capitals: 'BRING SNACKS', fonts: ['caveat-700', 'bowlby-one'], accent: PURPLE },
  ],
  [
    'Welcome Home Script',
    ['welcome home', 'home'],
    {
      script: 'welcome',
      capitals: 'HOME AGAIN',
      fonts: ['pacifico', 'raleway-800'],
      ink: '#24404f',
      accent: '#d9632b',
    },
  ],
  [
    'Marry Me Script',
    ['proposal', 'love'],
    {
      script: 'will you',
      capitals: 'MARRY ME?',
      fonts: ['great-vibes', 'montserrat-900'],
      ink: '#3a1f33',
      accent: '#c9356a',
    },
  ],
]);

/**
 * Fonts and colours are picked by line index modulo the length of their own list, so two entries
 * alternate over any number of lines. Wine And Friends has three lines and two fonts: lines one
 * and three share 'playfair-italic' and the middle one gets 'playfair-900'. The two lists may
 * differ in length, but neither may be empty, as there would be nothing to pick.
 */
interface Stacked {
  /**
   * No maxSize is set for these, so a short line grows far taller than a long one: GROW comes out
   * larger than BUT GROW at the same width of 700.
   */
  lines: string[];
  fonts: string[];
  colors: string[];
}

/** Lines as wide as each other. */
const drawStacked = ({ lines, fonts, colors }: Stacked): Block =>
  vstack(
    lines.map((line, index) =>
      text(line, fonts[index % fonts.length]!, { fit: 700, color: colors[index % colors.length]! }),
    ),
    { gap: 46 },
  );

export const stacked = look(drawStacked, [
  [
    'Do More',
    ['motivation', 'quote'],
    {
      lines: ['DO MORE', 'of what makes', 'YOU FORGET', 'your phone'],
      fonts: ['bebas-neue', 'caveat-700'],
      colors: [INK, RED],
    },
  ],
  [
    'Be The Person',
    ['quote', 'home'],
    {
      lines: ['BE WHO', 'your dog', 'THINKS', 'you are'],
      fonts: ['anton', 'lobster'],
      colors: [NAVY, ORANGE],
    },
  ],
  [
    'Wine And Friends',
    ['drinks', 'party'],
    {
      lines: ['old friends', 'NEW STORIES', 'more cheese'],
      fonts: ['playfair-italic', 'playfair-900'],
      colors: ['#6a1f33', INK],
    },
  ],
  [
    'Grow Slowly',
    ['garden', 'wellness'],
    {
      lines: ['GROW', 'slowly', 'BUT GROW'],
      fonts: ['alfa-slab-one', 'great-vibes'],
      colors: [GREEN, BROWN],
    },
  ],
]);

interface Crescendo {
  /**
   * Exactly three, matched by index with fonts. Only the middle line is fitted, to 680 with a cap
   * of 280; the outer two keep sizes 66 and 72 however long they are, so they must be short enough
   * to sit well beside it.
   */
  lines: [first: string, loud: string, last: string];
  fonts: [string, string, string];
  /**
   * Used for the loud middle line alone; the quiet lines stay in INK.
   */
  accent: string;
}

/** Quiet, loud, quiet. */
const drawCrescendo = ({ lines, fonts, accent }: Crescendo): Block =>
  vstack(
    [
      text(lines[0], fonts[0], { size: 66, track: 120, color: INK }),
      text(lines[1], fonts[1], { fit: 680, maxSize: 280, color: accent }),
      text(lines[2], fonts[2], { size: 72, track: 160, color: INK }),
    ],
    { gap: 38 },
  );

export const crescendo = look(drawCrescendo, [
  [
    'Some Day',
    ['motivation', 'quote'],
    {
      lines: ['SOME DAY IS', 'Today', 'SAID THE CAKE'],
      fonts: ['jost-300', 'caprasimo', 'jost-300'],
      accent: TEAL,
    },
  ],
  [
    'Kitchen Closed',
    ['food', 'funny'],
    {
      lines: ['THIS KITCHEN IS', 'Closed', 'ORDER PIZZA'],
      fonts: ['josefin-sans-300', 'abril-fatface', 'josefin-sans-300'],
      accent: RED,
    },
  ],
  [
    'Family Time',
    ['family', 'home'],
    {
      lines: ['LOUD, LATE AND', 'Family', 'THAT IS US'],
      fonts: ['montserrat-400', 'parisienne', 'montserrat-400'],
      accent: BROWN,
    },
  ],
]);

interface Ruled {
  top: string;
  main: string;
  bottom: string;
  fonts: [main: string, small: string];
  /**
   * Shared by both small lines and the rules, so that the large word in INK stands apart.
   */
  accent: string;
}

/** A large word with its first line between two rules. */
function drawRuled({ top, main, bottom, fonts: [face, small], accent }: Ruled): Block {
  // Set first because the ruled line below needs its real width. A short word such as MILD may
  // reach the cap of 280 before it fills 700, and the rules then follow the narrower word.
  const word = text(main, face, { fit: 700, maxSize: 280, color: INK });
  // One map gives both small lines the same setting. The source array has two entries, so first is
  // present and the assertion on it below holds.
  const [first, last] = [top, bottom].map((line) =>
    text(line, small, { size: 54, track: 100, color: accent }),
  );
  // Only the top line gets rules, drawn to the width of the word and 5 thick; the bottom line is
  // left plain.
  return vstack([ruled(first!, word.width, 5, accent), word, last], { gap: 40 });
}

export const ruledWord = look(drawRuled, [
  [
    'Coffee Because',
    ['coffee', 'funny'],
    {
      top: 'COFFEE',
      main: 'Because',
      bottom: 'ADULTING IS HARD',
      fonts: ['lobster', 'bebas-neue'],
      accent: BROWN,
    },
  ],
  [
    'Better Together',
    ['wedding', 'love'],
    {
      top: 'EVERYTHING IS',
      main: 'Better',
      bottom: 'WITH YOU',
      fonts: ['playfair-900', 'lato'],
      accent: GOLD,
    },
  ],
  [
    'Wild And Free',
    ['outdoors', 'kids'],
    {
      top: 'BORN TO BE',
      main: 'MILD',
      bottom: 'AND HOME BY NINE',
      fonts: ['rye', 'barlow-condensed-600'],
      accent: ORANGE,
    },
  ],
]);

/** Words with light round them. */
function drawSparkled({
  main,
  font,
  color,
  accent,
}: {
  /**
   * May hold a line break, as in 'You are\nmagic'; the tight lineHeight of 1 keeps the lines
   * together as one shape.
   */
  main: string;
  font: string;
  color: string;
  accent: string;
}): Block {
  // The word keeps its own colour; accent goes only to lit(), which receives the finished text
  // block.
  return lit(text(main, font, { fit: 620, maxSize: 230, lineHeight: 1, color }), accent);
}

export const sparkled = look(drawSparkled, [
  [
    'Make A Wish',
    ['birthday', 'kids'],
    { main: 'Make a wish', font: 'lobster', color: NAVY, accent: '#d99a12' },
  ],
  [
    'You Are Magic',
    ['love', 'kids'],
    { main: 'You are\nmagic', font: 'fredoka-600', color: PURPLE, accent: PINK },
  ],
  [
    'Merry And Bright',
    ['christmas'],
    { main: 'Merry\n& bright', font: 'great-vibes', color: '#1c5c3c', accent: GOLD },
  ],
  [
    'New Year Wish',
    ['new year', 'party'],
    { main: 'New year,\nsame me', font: 'righteous', color: INK, accent: '#c88a14' },
  ],
]);
