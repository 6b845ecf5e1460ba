/*
 * Draws three controls as pictures: a button with a counter, a switch and a row of choices. Each
 * drawing function measures or fixes its sizes first, then places the parts by arithmetic on those
 * sizes. The tables passed to look supply the wording, fonts and colours, so a new variant needs
 * only a new row.
 */
import { type Block, circle, hstack, line, over, rect, scatter, text } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { lift, onPlate } from './button.ts';
import { GREEN, INK, NAVY, ORANGE, PURPLE, RED, TEAL, WHITE } from './colours.ts';

interface Counted {
  main: string;
  /**
   * Kept as text because it is drawn as it stands, so '9+' would work as well as '3'.
   */
  number: string;
  font: string;
  color: string;
}

/** A button with a number on its corner. */
function drawCounted({ main, number, font, color }: Counted): Block {
  const button = onPlate(text(main, font, { size: 80, color: WHITE }), 110, 76, { fill: color, radius: 18 });
  const count = over(
    circle(84, { fill: RED, stroke: line(WHITE, 7) }),
    text(number, font, { size: 48, color: WHITE }),
  );
  // The disc is 84 across and starts 50 before the right edge and 34 above the top, so it sticks
  // out by 34 on both sides of the corner. Change the 84 and both offsets have to follow.
  return scatter(button, [[count, button.width - 50, -34]]);
}

export const counted = look(drawCounted, [
  ['Count Messages', ['social', 'mail'], { main: 'Messages', number: '3', font: 'dm-sans-700', color: NAVY }],
  ['Count Cart', ['shop'], { main: 'Your cart', number: '7', font: 'baloo-800', color: TEAL }],
]);

interface Toggle {
  main: string;
  font: string;
  color: string;
  isOff?: boolean;
}

/**
 * The knob must stay smaller than the track, since half the difference becomes the margin around
 * it.
 */
const [HEIGHT, KNOB] = [96, 74];

/** A switch with its name. */
function drawToggle({ main, font, color, isOff = false }: Toggle): Block {
  const width = HEIGHT * 1.8;
  // (96 - 74) / 2 = 11, used both from the top and from the side, so the knob keeps the same
  // margin all round.
  const edge = (HEIGHT - KNOB) / 2;
  const track = rect(width, HEIGHT, { fill: isOff ? '#cfd3da' : color, radius: HEIGHT / 2 });
  const knob = circle(KNOB, { fill: WHITE, shadow: lift(3, 6) });
  // The track is 172.8 wide. Off puts the knob at x = 11, on at 172.8 - 74 - 11 = 87.8, which
  // leaves the same 11 on the right.
  const toggle = scatter(track, [[knob, isOff ? edge : width - KNOB - edge, edge]]);
  return hstack([toggle, text(main, font, { size: 80, color: INK })], { gap: 38 });
}

export const toggle = look(drawToggle, [
  ['Toggle Dark Mode', ['funny', 'social'], { main: 'Dark mode', font: 'jost-600', color: GREEN }],
  [
    'Toggle Notifications',
    ['wellness', 'social'],
    { main: 'Notifications', font: 'lato-700', color: PURPLE, isOff: true },
  ],
]);

interface Segments {
  /**
   * Needs at least one entry: Math.max of an empty list is -Infinity, which would become the cell
   * size.
   */
  choices: string[];
  /** Which one is chosen, counted from 0. */
  chosen: number;
  font: string;
  color: string;
}

/** Choices side by side, one of them taken. */
function drawSegments({ choices, chosen, font, color }: Segments): Block {
  // The colour is decided here and the cell's fill further down by the same test on the index, so
  // the two must agree or the chosen word loses its contrast.
  const words = choices.map((each, index) =>
    text(each, font, { size: 62, color: index === chosen ? WHITE : INK }),
  );
  // The widest word sets the width of every cell, so 'Day' gets as much room as 'Month'.
  const width = Math.max(...words.map((word) => word.width)) + 70;
  const height = Math.max(...words.map((word) => word.height)) + 56;
  const cells = words.map((word, index) =>
    over(rect(width, height, { fill: index === chosen ? color : '#f1f2f5', radius: height / 2 }), word),
  );
  // The plate has the same '#f1f2f5' as the cells not chosen, so these melt into it and only the
  // chosen one stands out.
  return onPlate(hstack(cells), 16, 16, { fill: '#f1f2f5', stroke: line('#d6d9df', 4), radius: height });
}

export const segments = look(drawSegments, [
  [
    'Segment Monthly Yearly',
    ['price', 'business'],
    { choices: ['Monthly', 'Yearly'], chosen: 1, font: 'poppins-500', color: '#2f6fe0' },
  ],
  [
    'Segment Day Week Month',
    ['list', 'number'],
    { choices: ['Day', 'Week', 'Month'], chosen: 0, font: 'work-sans-500', color: ORANGE },
  ],
]);
