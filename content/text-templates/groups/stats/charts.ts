/*
 * Draws figures as charts: percentage bars, columns, a table, a star score and a counter. Bars and
 * table share one fixed width, so labels and values line up at both edges whatever their length.
 * The columns are scaled against the largest value of their own chart instead. Values arrive ready
 * for display, and the drawing adds no more than a percent sign or a unit.
 */
import { type Block, ends, hstack, lineOf, rect, rule, scatter, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import {
  BLUE,
  type Figure,
  type Fonts,
  GREEN,
  GREY,
  INK,
  LIGHT,
  ORANGE,
  PINK,
  PURPLE,
  RED,
  TEAL,
  YELLOW,
} from './parts.ts';

/**
 * Shared by the bars, their labels and the table with its rules, so changing it moves them all
 * together.
 */
const WIDTH = 720;

interface Share {
  label: string;
  /**
   * From 0 to 100. The fill has a lower limit but no upper one, so more than 100 would run past
   * the track.
   */
  percent: number;
}

function bar({ label, percent }: Share, [face, small]: Fonts, color: string): Block {
  const head = ends(
    text(label, small, { size: 60, color: INK }),
    text(`${percent}%`, face, { size: 72, color }),
    WIDTH,
  );
  const track = rect(WIDTH, 40, { fill: LIGHT, radius: 20 });
  // Shorter than it is high, a bar is a dot.
  const fill = rect(Math.max(40, (WIDTH * percent) / 100), 40, { fill: color, radius: 20 });
  // The fill is laid on the track from its left end, and the track keeps the full width, so the
  // bars stay comparable.
  return vstack([head, scatter(track, [[fill, 0, 0]])], { gap: 28, align: 'left' });
}

interface Bars {
  rows: Share[];
  fonts: Fonts;
  /**
   * Used in turn and started again when there are more rows than colours. It needs at least one.
   */
  colors: string[];
}

/** Bars below each other. */
const drawBars = ({ rows, fonts, colors }: Bars): Block =>
  vstack(
    rows.map((row, index) => bar(row, fonts, colors[index % colors.length]!)),
    { gap: 56 },
  );

export const bars = look(drawBars, [
  [
    'Bars Weekend',
    ['number', 'funny'],
    {
      rows: [
        { label: 'Sleeping', percent: 62 },
        { label: 'Eating', percent: 30 },
        { label: 'Laundry', percent: 8 },
      ],
      fonts: ['poppins-800', 'poppins-500'],
      colors: [PURPLE, ORANGE, TEAL],
    },
  ],
  [
    'Bars Skills',
    ['about', 'number'],
    {
      rows: [
        { label: 'Drawing', percent: 90 },
        { label: 'Baking', percent: 75 },
        { label: 'Parking', percent: 15 },
      ],
      fonts: ['dm-sans-700', 'dm-sans-400'],
      colors: [BLUE, GREEN, RED],
    },
  ],
]);

interface Chart {
  columns: [name: string, value: number][];
  /**
   * Put straight after each value, without a space. It does not affect the height of the columns.
   */
  unit?: string;
  fonts: Fonts;
  colors: string[];
}

/** Columns on one foot. */
function drawChart({ columns, unit = '', fonts: [face, small], colors }: Chart): Block {
  // The largest value gets the full 380 and the others their part of it. It has to be above zero,
  // because the heights are divided by it.
  const top = Math.max(...columns.map(([, value]) => value));
  const drawn = columns.map(([name, value], index) => {
    const label = text(name, small, { size: 50, color: GREY });
    // All columns stand on one line, whichever letters hang below it.
    const foot = { ...label, height: label.base! };
    // With a top of 64, a value of 12 is 71.25 high. Very small values stop at 14, so that
    // something of the column still shows.
    const column = rect(140, Math.max(14, (380 * value) / top), {
      fill: colors[index % colors.length],
      radius: 14,
    });
    const words = [text(`${value}${unit}`, face, { size: 62, color: INK }), column, foot];
    // The first gap is between the figure and its column, the second between the column and its
    // name.
    return vstack(words, { gap: [24, 30] });
  });
  // Aligned at the bottom, the columns grow upwards from one line. This works only because each
  // foot ends at the baseline of its name and not at its lowest letter.
  return hstack(drawn, { gap: 46, align: 'bottom' });
}

export const chart = look(drawChart, [
  [
    'Chart Ice Cream',
    ['summer', 'number'],
    {
      columns: [
        ['May', 12],
        ['June', 31],
        ['July', 58],
        ['Aug', 64],
      ],
      fonts: ['fredoka-600', 'quicksand-500'],
      colors: ['#ffb3c7', '#ff8fab', '#f2658c', '#d63a6c'],
    },
  ],
  [
    'Chart Coffee',
    ['coffee', 'business'],
    {
      columns: [
        ['Mon', 5],
        ['Wed', 3],
        ['Fri', 1],
      ],
      fonts: ['archivo-black', 'work-sans-500'],
      colors: ['#5a3a22', '#8a5f3c', '#c39a72'],
    },
  ],
  [
    'Chart Savings',
    ['business', 'price'],
    {
      columns: [
        ['Plan', 90],
        ['Real', 35],
      ],
      unit: '%',
      fonts: ['league-spartan-800', 'jost-300'],
      colors: ['#9db8d9', BLUE],
    },
  ],
  [
    'Chart Laps',
    ['sport', 'number'],
    {
      columns: [
        ['Ana', 14],
        ['Ben', 11],
        ['Dad', 2],
      ],
      fonts: ['bebas-neue', 'barlow-condensed-600'],
      colors: [TEAL, ORANGE, YELLOW],
    },
  ],
]);

interface Table {
  head: string;
  rows: Figure[];
  fonts: Fonts;
  color: string;
}

/** Names and values, line by line. */
function drawTable({ head, rows, fonts: [face, small], color }: Table): Block {
  // Two blocks for each row, the line and the rule below it. The gaps further down count on this
  // pairing.
  const lines = rows.flatMap(([name, value]) => [
    ends(lineOf(name, small, 64, INK), lineOf(value, face, 64, INK), WIDTH),
    rule(WIDTH, 4, LIGHT),
  ]);
  // After 50 below the head the gaps go in pairs, 28 from a line to its rule and 40 from the rule
  // to the next line. Adding a block to each row means adding a gap to each pair.
  return vstack([text(head, face, { size: 76, color }), ...lines], {
    gap: [50, ...rows.flatMap(() => [28, 40])],
    align: 'left',
  });
}

export const table = look(drawTable, [
  [
    'Table Opening Hours',
    ['open', 'shop', 'list'],
    {
      head: 'We are open',
      rows: [
        ['Monday', 'never'],
        ['Tue to Fri', '9 – 18'],
        ['Saturday', '10 – 14'],
      ],
      fonts: ['dm-sans-700', 'dm-sans-400'],
      color: GREEN,
    },
  ],
  [
    'Table Score',
    ['sport', 'number'],
    {
      head: 'Board game night',
      rows: [
        ['Grandma', '41'],
        ['Leo', '36'],
        ['Dad', '7'],
      ],
      fonts: ['baloo-800', 'nunito-700'],
      color: PURPLE,
    },
  ],
  [
    'Table Prices',
    ['price list', 'price', 'coffee', 'list'],
    {
      head: 'Coffee',
      rows: [
        ['Small', '$2'],
        ['Large', '$3'],
        ['Monday', 'both'],
      ],
      fonts: ['caprasimo', 'lora'],
      color: '#8a4f28',
    },
  ],
]);

interface Score {
  /**
   * A string, so that '5.0' keeps its zero. It changes the large figure only; the row of five
   * stars is fixed text.
   */
  score: string;
  sub: string;
  fonts: Fonts;
  /**
   * Colour of the stars; the figure stays in INK.
   */
  color?: string;
}

/** Out of five, with the stars. */
const drawScore = ({ score, sub, fonts: [face, small], color = '#dc950c' }: Score): Block =>
  vstack(
    [
      hstack([text(score, face, { size: 300, color: INK }), text('/5', small, { size: 110, color: GREY })], {
        gap: 20,
        align: 'baseline',
      }),
      text('★★★★★', 'inter-700', { size: 96, track: 60, color }),
      text(sub, small, { size: 56, color: GREY }),
    ],
    { gap: 46 },
  );

export const score = look(drawScore, [
  [
    'Score Hotel',
    ['travel', 'quality'],
    { score: '4.9', sub: 'from 812 good sleepers', fonts: ['playfair-900', 'lato'] },
  ],
  [
    'Score Cafe',
    ['coffee', 'quality'],
    { score: '4.7', sub: 'the cat lost us a point', fonts: ['caprasimo', 'quicksand-500'], color: '#c4561c' },
  ],
  [
    'Score Mum',
    ['family', 'thank you'],
    { score: '5.0', sub: 'best mum, only mum', fonts: ['lobster', 'patrick-hand'], color: '#d63a6c' },
  ],
]);

/** A counter with a short bar before its label. */
const drawCounter = ({
  number,
  label,
  fonts: [face, small],
  color,
}: {
  /**
   * Fitted to a width of 640 but never set larger than 340, so that a short number does not become
   * too high.
   */
  number: string;
  label: string;
  fonts: Fonts;
  /**
   * Only for the short bar; number and label are in INK.
   */
  color: string;
}): Block =>
  vstack(
    [
      text(number, face, { fit: 640, maxSize: 340, color: INK }),
      hstack([rule(110, 10, color), text(label, small, { size: 62, color: INK })], { gap: 34 }),
    ],
    { gap: 52, align: 'left' },
  );

export const counter = look(drawCounter, [
  [
    'Counter Days',
    ['wedding', 'number'],
    { number: '100', label: 'days to go', fonts: ['bodoni-500', 'montserrat-600'], color: '#b8902e' },
  ],
  [
    'Counter Birthday',
    ['birthday', 'number'],
    { number: '50', label: 'and not sorry', fonts: ['abril-fatface', 'lato-700'], color: PINK },
  ],
]);
