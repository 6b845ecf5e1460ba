/*
 * Draws lists in which each line begins with a mark, a box, a disc or a number. The draw functions
 * share one path: each row becomes an hstack of its marker and a lineOf text, evenRows sets these
 * rows at a fixed pitch, headed adds a heading where there is one, and onCard frames the result
 * only if a ground is given. evenRows can pad a row but not shrink it, so a pitch has to be larger
 * than its rows are high.
 */
import {
  type Block,
  circle,
  diamond,
  hstack,
  lineOf,
  line,
  over,
  rect,
  rule,
  star,
  text,
  tick,
} from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLUE, GREEN, GREY, INK, ORANGE, PURPLE, RED, TEAL, WHITE } from './colours.ts';
import { evenRows, headed, onCard } from './rows.ts';

/**
 * The first font is for headings and figures, the second for the words of the rows. drawRanks
 * departs from this and sets its heading in the second.
 */
type Fonts = [head: string, rows: string];

interface Bullets {
  head: string;
  rows: string[];
  fonts: Fonts;
  /**
   * Reaches the heading only; the rows are in INK.
   */
  color: string;
  /**
   * A finished block that brings its own colour, so an entry that changes color has to change its
   * mark as well.
   */
  mark: Block;
  ground?: string;
}

/**
 * Text size of the rows in bullets and checks; the other lists set their own.
 */
const SIZE = 68;

/** Points below a heading. */
function drawBullets({ head, rows, fonts: [face, small], color, mark, ground }: Bullets): Block {
  // The same mark block is put into each row, so the texts start at one left edge.
  const points = rows.map((row) => hstack([mark, lineOf(row, small, SIZE, INK)], { gap: 34 }));
  return onCard(
    ground,
    headed(text(head, face, { size: 110, align: 'left', color }), evenRows(points, 108), 40),
  );
}

export const bullets = look(drawBullets, [
  [
    'Bullets Round',
    ['list', 'home'],
    {
      head: 'This week',
      rows: ['call Grandma', 'fix the door', 'call Grandma back'],
      fonts: ['poppins-800', 'poppins-500'],
      color: BLUE,
      mark: circle(26, { fill: BLUE }),
    },
  ],
  [
    'Bullets Star',
    ['list', 'kids'],
    {
      head: 'I can',
      rows: ['tie my shoes', 'count to 100', 'sleep alone, almost'],
      fonts: ['fredoka-600', 'fredoka-600'],
      color: ORANGE,
      mark: star(46, '#f0a81c'),
    },
  ],
  [
    'Bullets Diamond',
    ['list', 'wedding'],
    {
      head: 'The day',
      rows: ['vows at three', 'cake at five', 'shoes off at nine'],
      fonts: ['playfair-500', 'cormorant-500'],
      color: '#8a6a2b',
      mark: diamond(30, '#8a6a2b'),
    },
  ],
  [
    'Bullets Dash',
    ['list', 'business'],
    {
      head: 'Agenda',
      rows: ['what went well', 'what went missing', 'lunch'],
      fonts: ['inter-700', 'inter-400'],
      color: INK,
      mark: rule(36, 8, RED),
      ground: '#f1f2f4',
    },
  ],
  [
    'Bullets Elegant',
    ['list', 'wellness'],
    {
      head: 'Rituals',
      rows: ['steam and lavender', 'tea without a phone', 'an early night'],
      fonts: ['italiana', 'jost-300'],
      color: '#6b5a4a',
      mark: circle(18, { fill: null, stroke: line('#a58a6a', 5) }),
    },
  ],
  [
    'Bullets Report',
    ['list', 'business'],
    {
      head: 'Findings',
      rows: ['people like cake', 'people like free cake', 'more research needed'],
      fonts: ['roboto-slab-700', 'lato'],
      color: GREEN,
      mark: rect(24, 24, { fill: GREEN }),
      ground: '#e6f3ed',
    },
  ],
  [
    'Bullets Teal',
    ['list', 'travel'],
    {
      head: 'To pack',
      rows: ['one good book', 'two odd socks', 'a sense of direction'],
      fonts: ['caprasimo', 'quicksand-500'],
      color: TEAL,
      mark: circle(28, { fill: TEAL }),
    },
  ],
]);

/**
 * The state of a box is kept in the text of its row, so there is no second list to hold in step
 * with rows.
 */
interface Checks {
  head: string;
  /** What is done begins with an x. */
  rows: string[];
  fonts: Fonts;
  color: string;
  /**
   * Applies to open and ticked boxes alike. 0 gives sharp corners, and BOX / 2, which is 36, turns
   * the box into a circle.
   */
  radius: number;
  ground?: string;
}

/**
 * Side of a box. The round example reads it while the module loads, so it has to be declared above
 * the examples.
 */
const BOX = 72;

/** Boxes to tick off, some of them ticked. */
function drawChecks({ head, rows, fonts: [face, small], color, radius, ground }: Checks): Block {
  // The two boxes are built once per list and reused in the rows. The open one is an outline
  // without fill, so the ground shows through it.
  const open = rect(BOX, BOX, { fill: null, stroke: line(color, 6), radius });
  // Has the same outer size as the open box, so ticked and open rows line up.
  const done = over(rect(BOX, BOX, { fill: color, radius }), tick(48, WHITE));
  const points = rows.map((row) => {
    // The blank is part of the test, so a row such as 'x-ray' would count as open and keep its x.
    const isDone = row.startsWith('x ');
    // The pattern is tied to the start, so only the marker goes: 'x write the list' is shown as
    // 'write the list', in GREY behind a ticked box. A row without the marker passes through
    // unchanged.
    return hstack([isDone ? done : open, lineOf(row.replace(/^x /, ''), small, SIZE, isDone ? GREY : INK)], {
      gap: 32,
    });
  });
  return onCard(
    ground,
    headed(text(head, face, { size: 110, align: 'left', color }), evenRows(points, 118), 40),
  );
}

export const checks = look(drawChecks, [
  [
    'Checklist Square',
    ['list', 'business'],
    {
      head: 'Before Friday',
      rows: ['x write the list', 'do the list', 'hide the list'],
      fonts: ['dm-sans-700', 'dm-sans-400'],
      color: GREEN,
      radius: 12,
    },
  ],
  [
    'Checklist Round',
    ['list', 'wellness'],
    {
      head: 'Good morning',
      rows: ['x get up', 'x drink water', 'look outside'],
      fonts: ['baloo-800', 'nunito-700'],
      color: PURPLE,
      radius: BOX / 2,
    },
  ],
  [
    'Checklist Hand',
    ['list', 'food'],
    {
      head: 'Shopping',
      rows: ['x milk', 'eggs', 'what I came for'],
      fonts: ['permanent-marker', 'patrick-hand'],
      color: BLUE,
      radius: 6,
    },
  ],
  [
    'Checklist Serif',
    ['list', 'wedding'],
    {
      head: 'For the big day',
      rows: ['x rings', 'x flowers', 'calm nerves'],
      fonts: ['playfair-900', 'lora'],
      color: '#8d4a5a',
      radius: 0,
    },
  ],
  [
    'Checklist Reply',
    ['reply', 'invitation'],
    {
      head: 'Please reply',
      rows: ['x yes, with pleasure', 'yes, for the cake', 'sadly, no'],
      fonts: ['dancing-script', 'lora'],
      color: '#4a6b57',
      radius: 0,
    },
  ],
  [
    'Checklist Wide',
    ['list', 'school'],
    {
      head: 'HOMEWORK',
      rows: ['x sharpen pencils', 'x sharpen more pencils', 'open the book'],
      fonts: ['league-spartan-800', 'jost-600'],
      color: '#b8322a',
      radius: 16,
      ground: '#fff3c9',
    },
  ],
]);

/**
 * The numbers are not part of the rows; they follow from the order, so moving a row renumbers the
 * list.
 */
interface Dots {
  rows: string[];
  fonts: Fonts;
  color: string;
  /**
   * The default of 60 is half the side of 120 and gives a full circle; the 30 of 'Circled Rounded'
   * leaves a square with soft corners.
   */
  radius?: number;
  ground?: string;
}

/** Numbers on discs. */
function drawDots({ rows, fonts: [face, small], color, radius = 60, ground }: Dots): Block {
  const points = rows.map((row, index) => {
    // Built anew for each row, unlike the boxes of a checklist, because the figure differs.
    const disc = over(
      rect(120, 120, { fill: color, radius }),
      text(`${index + 1}`, face, { size: 76, color: WHITE }),
    );
    return hstack([disc, lineOf(row, small, 76, INK)], { gap: 40 });
  });
  // With discs 120 high, a pitch of 154 leaves 34 between one and the next.
  return onCard(ground, evenRows(points, 154));
}

export const dots = look(drawDots, [
  [
    'Circled Steps',
    ['list', 'food'],
    {
      rows: ['Boil water', 'Add pasta', 'Forget the time'],
      fonts: ['poppins-800', 'poppins-500'],
      color: ORANGE,
    },
  ],
  [
    'Circled Plan',
    ['list', 'business'],
    { rows: ['Listen', 'Draw', 'Draw again'], fonts: ['work-sans-500', 'work-sans-500'], color: INK },
  ],
  [
    'Circled Purple',
    ['list', 'school'],
    {
      rows: ['Read it', 'Say it aloud', 'Teach the cat'],
      fonts: ['baloo-800', 'quicksand-500'],
      color: PURPLE,
      ground: '#f0eafd',
    },
  ],
  [
    'Circled Rounded',
    ['list', 'garden'],
    {
      rows: ['Dig a hole', 'Plant a seed', 'Wait and worry'],
      fonts: ['fredoka-600', 'nunito-700'],
      color: GREEN,
      radius: 30,
      ground: '#f6f3e4',
    },
  ],
]);

interface Ranks {
  head: string;
  /**
   * Written in the order they are shown, so in a countdown the best comes last.
   */
  rows: string[];
  fonts: Fonts;
  color: string;
  /** Counts down to the best. */
  isDown?: boolean;
  ground?: string;
}

/** Large figures before each line. */
function drawRanks({ head, rows, fonts: [face, small], color, isDown = false, ground }: Ranks): Block {
  const points = rows.map((row, index) => {
    // With five rows, counting down gives 5 for index 0 and 1 for index 4; counting up gives 1 to
    // 5.
    const number = text(`${isDown ? rows.length - index : index + 1}`, face, { size: 120, color });
    // A copy of the figure that claims a width of 90 whatever its digit, since a 1 is narrower
    // than a 5 in many fonts and the texts would otherwise start at different places. The figures
    // therefore have to fit in 90.
    const column = { ...number, width: 90 };
    return hstack([column, lineOf(row, small, 72, INK)], { gap: 36 });
  });
  return onCard(
    ground,
    headed(text(head, small, { size: 80, align: 'left', color }), evenRows(points, 140), 36),
  );
}

export const ranks = look(drawRanks, [
  [
    'Top Three Sans',
    ['list', 'food'],
    {
      head: 'Best breakfasts',
      rows: ['pancakes', 'cold pizza', 'second pancakes'],
      fonts: ['archivo-black', 'work-sans-500'],
      color: RED,
    },
  ],
  [
    'Countdown Three',
    ['list', 'music'],
    {
      head: 'Songs I hum',
      rows: ['the one with la la', 'the kettle', 'my own name'],
      fonts: ['abril-fatface', 'lora-italic'],
      color: BLUE,
      ground: '#fdf3e3',
      isDown: true,
    },
  ],
  [
    'Countdown Five',
    ['list', 'travel'],
    {
      head: 'Places to nap',
      rows: ['trains', 'hammocks', 'museums', 'beaches', 'home'],
      fonts: ['bebas-neue', 'barlow-condensed-600'],
      color: TEAL,
      ground: '#e2f2f2',
      isDown: true,
    },
  ],
  [
    'Countdown Bold',
    ['list', 'sport'],
    {
      head: 'Final standings',
      rows: ['Dad', 'Mum', 'the dog'],
      fonts: ['anton', 'oswald-400'],
      color: ORANGE,
      isDown: true,
    },
  ],
  [
    'Top Ten Compact',
    ['list', 'funny'],
    {
      head: 'Lost things',
      rows: ['keys', 'glasses', 'the thread', 'my temper'],
      fonts: ['caprasimo', 'quicksand-500'],
      color: PURPLE,
      ground: '#ffeccb',
    },
  ],
]);

interface Numbered {
  rows: string[];
  /**
   * One font for numbers and words, so that they look written by the same hand.
   */
  font: string;
  color: string;
  /**
   * Needed as soon as the ground is dark: 'Numbered Mono' sets WHITE on INK, where the default
   * would vanish.
   */
  ink?: string;
  ground?: string;
}

/** Numbers and a full stop, as one writes them. */
function drawNumbered({ rows, font, color, ink = INK, ground }: Numbered): Block {
  const lines = rows.map((row, index) => {
    const number = lineOf(`${index + 1}.`, font, 84, color);
    // 90 is a least width here, not a fixed one: a number 70 wide claims 90, while one 104 wide
    // keeps its 104 and so does not run into the words.
    return hstack([{ ...number, width: Math.max(90, number.width) }, lineOf(row, font, 84, ink)], {
      gap: 26,
    });
  });
  return onCard(ground, evenRows(lines, 132));
}

export const numbered = look(drawNumbered, [
  [
    'Numbered Serif',
    ['list', 'quote'],
    { rows: ['Be on time', 'Bring cake', 'Stay late'], font: 'dm-serif-display', color: RED },
  ],
  [
    'Numbered Hand',
    ['list', 'family'],
    { rows: ['Homework', 'Dinner', 'Blanket fort'], font: 'caveat-700', color: BLUE },
  ],
  [
    'Numbered Mono',
    ['list', 'funny'],
    {
      rows: ['turn it off', 'turn it on', 'call Kevin'],
      font: 'space-mono',
      color: '#7be0a4',
      ink: WHITE,
      ground: INK,
    },
  ],
  [
    'Numbered Slim',
    ['list', 'wellness'],
    {
      rows: ['Less noise', 'More trees', 'Good soup'],
      font: 'raleway-300',
      color: '#a8480f',
      ground: '#f3eee6',
    },
  ],
]);
