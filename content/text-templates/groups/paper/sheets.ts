/*
 * Draws words on whole sheets of paper: cards, sticky notes, piles, notebook pages, cut blocks and
 * envelopes. Each draw function sets its words first. Taped cards, notebook pages and cut blocks
 * then take their height from those words, while sticky notes, piles and envelopes have a fixed
 * size that the words must suit. Details such as tape, ruled lines and folds are placed with
 * scatter at offsets from the sheet's top left corner, in the order in which they are listed.
 */
import {
  balanced,
  type Block,
  line,
  LINE,
  lozenge,
  over,
  type Placed,
  rect,
  rule,
  scatter,
  text,
  turn,
  vrule,
  vstack,
} from '../../dsl/index.ts';
import { look } from '../../group.ts';
import {
  CREAM,
  INK,
  KRAFT,
  LEMON,
  lift,
  MINT,
  NAVY,
  PAPER,
  PINK,
  PLUM,
  RED,
  SKY,
  TEAL,
  WHITE,
} from './papers.ts';

/**
 * Shared by the taped card, the notebook and the envelope, which differ in their defaults: paper
 * is PAPER on the card and CREAM on the envelope, and the notebook doesn't read it. Ink falls back
 * to NAVY in the notebook and to INK in the others.
 */
interface Note {
  head: string;
  /**
   * Wrapped on the taped card, but set without a wrap width in the notebook and on the envelope,
   * so there long texts need their own line breaks.
   */
  body: string;
  fonts: [head: string, body: string];
  paper?: string;
  ink?: string;
}

/** A card held by two pieces of tape. */
function drawTaped({ head, body, fonts: [face, small], paper = PAPER, ink = INK }: Note): Block {
  // Built before the card, whose height is the height of these words plus 190. The head fits 560
  // and the body wraps at 600, inside a fixed width of 720.
  const words = vstack(
    [
      text(head, face, { fit: 560, maxSize: 160, color: ink }),
      balanced(body, small, { size: 56, wrap: 600, lineHeight: 1.22, color: ink }),
    ],
    { gap: 46 },
  );
  const card = over(rect(720, words.height + 190, { fill: paper, shadow: lift(8, 18) }), words);
  // Slightly see-through, so the edge of the card shows under the tape.
  const tape = (degrees: number) => turn(rect(200, 56, { fill: '#f3e3a1', opacity: 0.85 }), degrees);
  // Both tapes start 46 above the card. The left one begins 70 outside the left edge, the right
  // one 120 inside the right edge, and opposite angles make them cross the two corners.
  return scatter(card, [
    [tape(-32), -70, -46],
    [tape(32), 600, -46],
  ]);
}

export const taped = look(drawTaped, [
  [
    'Taped Card Recipe',
    ['food', 'text'],
    {
      head: 'Toast',
      body: 'Bread. Heat. Butter. More butter. Serve at once.',
      fonts: ['lobster', 'patrick-hand'],
    },
  ],
  [
    'Taped Card Quote',
    ['quote', 'text'],
    {
      head: 'Note',
      body: 'The sofa is closer than it looks.',
      fonts: ['courier-prime', 'courier-prime'],
      paper: CREAM,
    },
  ],
  [
    'Taped Card Menu',
    ['food', 'list'],
    {
      head: 'Lunch',
      body: 'soup, or soup with bread, or just bread',
      fonts: ['playfair-italic', 'lora'],
      paper: '#eef6ee',
    },
  ],
  [
    'Taped Card Note',
    ['home', 'funny'],
    {
      head: 'Dear thief',
      body: 'The yoghurt was mine. It was also old.',
      fonts: ['permanent-marker', 'indie-flower'],
      paper: '#fdeef0',
    },
  ],
  [
    'Taped Card Lost Dog',
    ['lost pet', 'pets'],
    {
      head: 'Lost dog',
      body: 'Olive is old, slow and fond of cheese. Seen her? 555 0155',
      fonts: ['permanent-marker', 'patrick-hand'],
      paper: '#fff2b8',
    },
  ],
]);

/** A square note, a little askew. */
function drawSticky({
  main,
  font,
  paper = LEMON,
  degrees = -4,
}: {
  /**
   * Line breaks are written by hand, because the text is scaled to fit and not wrapped.
   */
  main: string;
  font: string;
  paper?: string;
  degrees?: number;
}): Block {
  // Fitting to 440 leaves 80 on either side of the 600 sheet, and maxSize holds back short lines.
  // The sheet doesn't grow, so many lines can outrun its height.
  const words = text(main, font, { fit: 440, maxSize: 130, lineHeight: 1.08, color: INK });
  return turn(over(rect(600, 600, { fill: paper, shadow: lift(10, 22) }), words), degrees);
}

export const sticky = look(drawSticky, [
  ['Sticky Thank You', ['thank you'], { main: 'thank you\nfor the\nsoup', font: 'caveat-700' }],
  [
    'Sticky Back Soon',
    ['closed', 'shop'],
    { main: 'Back soon.\nProbably.', font: 'permanent-marker', paper: PINK, degrees: 3 },
  ],
  [
    'Sticky Remember',
    ['list', 'motivation'],
    { main: 'remember:\nyou like\nthis job', font: 'indie-flower', paper: SKY },
  ],
  [
    'Sticky To Do',
    ['list', 'funny'],
    { main: 'TO DO\n1. nap\n2. see 1.', font: 'patrick-hand', paper: MINT, degrees: 4 },
  ],
]);

/** A title on three sheets. */
function drawStacked({
  head,
  sub,
  fonts: [face, small],
  papers,
}: {
  head: string;
  sub: string;
  fonts: [string, string];
  /**
   * Listed from the top sheet to the bottom one.
   */
  papers: [string, string, string];
}): Block {
  // Sheets differ in colour and angle alone, so one size serves the whole pile and the turned
  // corners peep out from behind the top sheet.
  const sheet = (fill: string, degrees: number) =>
    turn(rect(720, 480, { fill, shadow: lift(4, 10) }), degrees);
  const words = [
    text(head, face, { fit: 540, maxSize: 200, color: INK }),
    rule(130, 7, INK),
    text(sub, small, { size: 54, color: INK }),
  ];
  // Built from the bottom up: the third paper at -7 degrees, the second at 4, and the first
  // straight on top, where the words go. For 'Ideas' that is SKY, LEMON, PAPER.
  const sheets = over(over(sheet(papers[2], -7), sheet(papers[1], 4)), sheet(papers[0], 0));
  return over(sheets, vstack(words, { gap: 46 }));
}

export const stackedSheets = look(drawStacked, [
  [
    'Stacked Sheets Ideas',
    ['business', 'art'],
    {
      head: 'Ideas',
      sub: 'good ones below',
      fonts: ['dm-serif-display', 'courier-prime'],
      papers: [PAPER, LEMON, SKY],
    },
  ],
  [
    'Stacked Sheets Plan',
    ['list', 'business'],
    {
      head: 'The Plan',
      sub: 'seventh edition',
      fonts: ['archivo-black', 'space-mono'],
      papers: [CREAM, PINK, MINT],
    },
  ],
  [
    'Stacked Sheets Notes',
    ['school', 'text'],
    {
      head: 'Notes',
      sub: 'mostly drawings of cats',
      fonts: ['kaushan-script', 'patrick-hand'],
      papers: [WHITE, SKY, PINK],
    },
  ],
]);

/** A page from a lined notebook. */
function drawNotebook({ head, body, fonts: [face, small], ink = NAVY }: Note): Block {
  const size = 72;
  const lineHeight = 1.35;
  const width = 760;
  // Distance from one line of writing to the next. It must use the same size and lineHeight as the
  // body text, or the ruled lines drift away from the words further down the page.
  const pitch = size * LINE * lineHeight;
  const words = text(body, small, { size, lineHeight, align: 'left', color: ink });
  // Counts written line breaks, which is the true number of lines because the body has no wrap
  // width.
  const count = body.split('\n').length;
  const title = text(head, face, { fit: 580, maxSize: 100, color: ink });
  // The title starts at 90, so this leaves 80 between it and the body.
  const top = 170 + title.height;
  const height = top + count * pitch + 70;
  // Works back from the baseline of the last line to that of the first, then goes 18 lower so that
  // the rule runs under the letters. With three lines it subtracts two pitches.
  const first = top + words.base! - (count - 1) * pitch + 18;
  const rules = Array.from({ length: count }, (_, index): Placed => [
    rule(width, 3, '#a9c8e6'),
    0,
    first + index * pitch,
  ]);
  // Rules and margin line come before title and words, so the writing lies over them. The text
  // starts 40 to the right of the margin line, and a title 580 wide ends 44 before the page does.
  return scatter(rect(width, height, { fill: PAPER, shadow: lift(6, 16) }), [
    ...rules,
    [vrule(height, 4, '#e06a6a'), 96, 0],
    [title, 136, 90],
    [words, 136, top],
  ]);
}

export const notebook = look(drawNotebook, [
  [
    'Notebook Dear Diary',
    ['text', 'kids'],
    {
      head: 'Dear diary,',
      body: 'today I saw a dog.\nIt saw me, too.\nBest day.',
      fonts: ['caveat-700', 'caveat-700'],
    },
  ],
  [
    'Notebook Love Note',
    ['love', 'school'],
    {
      head: 'Do you like me?',
      body: 'yes\nno\nask my sister',
      fonts: ['indie-flower', 'indie-flower'],
      ink: '#8c2449',
    },
  ],
  [
    'Notebook Homework',
    ['school', 'funny'],
    {
      head: 'Homework',
      body: '7 × 8 = later\n9 × 6 = ask Dad\n6 × 6 = a party',
      fonts: ['patrick-hand', 'patrick-hand'],
    },
  ],
  [
    'Notebook List',
    ['list', 'travel'],
    {
      head: 'Packing list',
      body: 'socks\nmore socks\na map of socks',
      fonts: ['shadows-into-light', 'shadows-into-light'],
      ink: INK,
    },
  ],
]);

/** A block with a torn lower edge. */
function drawBlock({
  word,
  sub,
  fonts: [face, small],
  paper,
}: {
  word: string;
  sub: string;
  fonts: [string, string];
  paper: string;
}): Block {
  const width = 760;
  const words = vstack(
    [
      text(word, face, { fit: 600, maxSize: 230, color: WHITE }),
      text(sub, small, { size: 58, track: 60, color: WHITE }),
    ],
    { gap: 42 },
  );
  // Leaves 75 above the words, the offset used for them below, and 75 under them.
  const height = words.height + 150;
  // Sixteen lozenges of 47.5 fill the width of 760 exactly; change one number and the others must
  // follow. Starting 24 above the lower edge, about half of each hides in the sheet of the same
  // colour and the rest sticks out as a tooth.
  const teeth = Array.from({ length: 16 }, (_, index): Placed => [
    lozenge(47.5, { fill: paper }),
    index * 47.5,
    height - 24,
  ]);
  const sheet = rect(width, height, { fill: paper, shadow: lift(5, 12) });
  // Scatter takes a left edge, so the words are centred by halving the spare width.
  return scatter(sheet, [...teeth, [words, (width - words.width) / 2, 75]]);
}

export const cutBlock = look(drawBlock, [
  [
    'Cut Block Red',
    ['sale', 'shop'],
    { word: 'Paper Sale', sub: 'EVERY SHEET MUST GO', fonts: ['abril-fatface', 'jost-600'], paper: RED },
  ],
  [
    'Cut Block Navy',
    ['music', 'title'],
    { word: 'Moonlight', sub: 'PIANO, NO SPEECHES', fonts: ['playfair-italic', 'tenor-sans'], paper: NAVY },
  ],
  [
    'Cut Block Teal',
    ['garden', 'sign'],
    { word: 'SEEDLINGS', sub: 'ADOPT ONE TODAY', fonts: ['bevan', 'league-spartan-800'], paper: TEAL },
  ],
  [
    'Cut Block Plum',
    ['drinks', 'label'],
    { word: 'Plum Wine', sub: 'OPEN WITH CARE', fonts: ['caprasimo', 'josefin-sans-300'], paper: PLUM },
  ],
]);

/** An envelope with its address. */
function drawEnvelope({ head, body, fonts: [face, small], paper = CREAM, ink = INK }: Note): Block {
  const width = 820;
  const height = 540;
  const deep = 190;
  // Angle from a top corner down to the point of the flap, which lies at half the width and 190
  // deep: about 24.9 degrees.
  const slope = (Math.atan2(deep, width / 2) * 180) / Math.PI;
  // The length comes from the same two sides, about 452, so both folds meet at the point.
  const fold = rule(Math.hypot(width / 2, deep), 5, KRAFT);
  const sheet = rect(width, height, { fill: paper, stroke: line(KRAFT, 5), shadow: lift(6, 16) });
  const words = vstack(
    [text(head, face, { fit: 500, maxSize: 130, color: ink }), text(body, small, { size: 54, color: ink })],
    { gap: 36 },
  );
  // One fold falls from the top left corner and its mirror image rises to the top right. The words
  // are centred in the band from 240 to 500, below the flap: a block 200 high starts at 270.
  return scatter(sheet, [
    [turn(fold, slope), 0, 0],
    [turn(fold, -slope), width / 2, 0],
    [words, (width - words.width) / 2, deep + 50 + (height - deep - 90 - words.height) / 2],
  ]);
}

export const envelope = look(drawEnvelope, [
  [
    'Envelope Invite',
    ['invitation', 'wedding'],
    { head: 'You’re invited', body: 'open with clean hands', fonts: ['great-vibes', 'cormorant-500'] },
  ],
  [
    'Envelope Airmail',
    ['mail', 'travel'],
    {
      head: 'By air mail',
      body: 'to: my favourite person',
      fonts: ['special-elite', 'special-elite'],
      paper: '#eaf3fb',
      ink: NAVY,
    },
  ],
  [
    'Envelope Kraft',
    ['mail', 'thank you'],
    { head: 'For you', body: 'just because', fonts: ['satisfy', 'patrick-hand'], paper: '#ead3ad' },
  ],
  [
    'Envelope Post',
    ['mail', 'christmas'],
    {
      head: 'Dear Santa',
      body: 'North Pole, first door left',
      fonts: ['lobster', 'indie-flower'],
      paper: '#fbeceb',
      ink: '#a52a22',
    },
  ],
  [
    'Envelope Reply',
    ['reply', 'wedding'],
    {
      head: 'Please reply',
      body: 'a yes would be lovely',
      fonts: ['parisienne', 'cormorant-500'],
      paper: '#dfe9dc',
      ink: '#2f5142',
    },
  ],
]);
