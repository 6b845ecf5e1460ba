/*
 * Draws three controls as they look in an app: a button with a count, a switch on a card and a row
 * of choices. Each has its own options, drawing function and table. They are still pictures, so a
 * state such as on or chosen only decides colours and positions. Positions are worked out from the
 * measured blocks, which is why words and plates are made before what is placed on them.
 */
import {
  type Block,
  circle,
  drawing,
  framed,
  gap,
  hstack,
  line,
  lineOf,
  over,
  rect,
  scatter,
  text,
  vstack,
} from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { lift, onPlate } from './button.ts';
import { GREY, INK, NAVY, ORANGE, PURPLE, RED, TEAL, WHITE } from './colours.ts';

interface Counted {
  main: string;
  /**
   * A string set at a fixed size, so it should be short enough for the disc.
   */
  number: string;
  font: string;
  color: string;
}

/** A button with a number on its corner. */
function drawCounted({ main, number, font, color }: Counted): Block {
  const button = onPlate(lineOf(main, font, 92, WHITE), 130, 120, { fill: color, radius: 30 });
  const count = over(
    circle(116, { fill: RED, stroke: line(WHITE, 9) }),
    text(number, font, { size: 66, color: WHITE }),
  );
  // The disc is 116 across, so starting 66 before the right edge lets it stick out by 50. It also
  // rises 50 above the top, which makes the overhang equal on both sides of the corner.
  return scatter(button, [[count, button.width - 66, -50]]);
}

export const counted = look(drawCounted, [
  [
    'Count Messages',
    ['social', 'mail', 'notification'],
    { main: 'Messages', number: '3', font: 'dm-sans-700', color: NAVY },
  ],
  ['Count Cart', ['shop', 'cart'], { main: 'Your cart', number: '7', font: 'baloo-800', color: TEAL }],
]);

interface Toggle {
  main: string;
  sub: string;
  fonts: [main: string, small: string];
  /** Of the card, the name and the line below it. */
  colors: [ground: string, ink: string, small: string];
  /** Of the switch, when it is on. */
  on?: string;
}

/**
 * The width of the switch, its round ends and the knob's margin all derive from this.
 */
const HEIGHT = 124;
/**
 * Must stay below HEIGHT, since half the difference is the margin round the knob.
 */
const KNOB = 98;

/** A switch on a card with its name. */
function drawToggle({ main, sub, fonts: [face, small], colors, on }: Toggle): Block {
  const [ground, ink, pale] = colors;
  const width = HEIGHT * 1.8;
  // (124 - 98) / 2 = 13, used above the knob and at whichever side it rests.
  const edge = (HEIGHT - KNOB) / 2;
  // Without a colour for on, the track is grey.
  const track = rect(width, HEIGHT, { fill: on ?? '#a9afba', radius: HEIGHT / 2 });
  const knob = circle(KNOB, { fill: WHITE, shadow: lift(4, 8) });
  // The same option moves the knob. The track is 124 * 1.8 = 223.2 wide, so the knob starts at
  // 223.2 - 98 - 13 = 112.2 when on and at 13 when off.
  const toggle = drawing(scatter(track, [[knob, on ? width - KNOB - edge : edge, edge]]));
  const words = vstack([lineOf(main, face, 88, ink), lineOf(sub, small, 52, pale)], {
    gap: 40,
    align: 'left',
  });
  return framed(hstack([words, gap(70), toggle]), [72, 70], { fill: ground, radius: 44 });
}

export const toggle = look(drawToggle, [
  [
    'Toggle Dark Mode',
    ['funny', 'social', 'switch', 'toggle'],
    {
      main: 'Dark mode',
      sub: 'for owls and editors',
      fonts: ['jost-600', 'jost-300'],
      colors: ['#1b1f2a', WHITE, '#b9c0d0'],
      on: '#2fb36a',
    },
  ],
  [
    'Toggle Notifications',
    ['wellness', 'social', 'switch', 'toggle'],
    {
      main: 'Notifications',
      sub: 'off until Monday',
      fonts: ['lato-700', 'lato'],
      colors: ['#eef0f5', INK, GREY],
    },
  ],
]);

interface Segments {
  /**
   * Needs at least one, as the first word sets the height.
   */
  choices: string[];
  /** Which one is chosen, counted from 0. */
  chosen: number;
  font: string;
  color: string;
  ground: string;
}

/** Choices side by side, one of them taken. */
function drawSegments({ choices, chosen, font, color, ground }: Segments): Block {
  // White is only for the chosen word, which gets a coloured plate. The others stand on the pale
  // ground in dark ink.
  const words = choices.map((each, index) => lineOf(each, font, 74, index === chosen ? WHITE : INK));
  // The widest word sets the width of every cell, so the choices divide the row evenly.
  const width = Math.max(...words.map((word) => word.width)) + 90;
  const height = words[0]!.height + 96;
  // A choice that isn't taken gets an empty cell of the same size, which keeps its word in place
  // without a plate.
  const cells = words.map((word, index) =>
    over(
      index === chosen
        ? rect(width, height, { fill: color, radius: height / 2, shadow: lift(6, 14) })
        : gap(width, height),
      word,
    ),
  );
  // onPlate cuts the radius to half the plate's height. With cells 150 high, the plate is 178 and
  // its radius 89, which is the cell's 75 plus the margin of 14, so the curves run parallel.
  return onPlate(hstack(cells), 28, 28, { fill: ground, radius: height });
}

export const segments = look(drawSegments, [
  [
    'Segment Monthly Yearly',
    ['price', 'business', 'switch', 'tabs'],
    { choices: ['Monthly', 'Yearly'], chosen: 1, font: 'poppins-500', color: PURPLE, ground: '#ebe5fb' },
  ],
  [
    'Segment Day Week Month',
    ['list', 'number', 'switch', 'tabs'],
    {
      choices: ['Day', 'Week', 'Month'],
      chosen: 0,
      font: 'work-sans-500',
      color: ORANGE,
      ground: '#fdecd8',
    },
  ],
]);
