/*
 * Draws four plain buttons: solid, round, outlined and floating. Each function sets the words and
 * leaves the plate to onPlate, which adds a fixed margin to their measured size. They differ in
 * margin, corners, fill and shadow, while the tables supply words, font and colour.
 */
import { type Block, line, lineOf, text } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { lift, onPlate, ROUND } from './button.ts';
import { BLUE, BROWN, GREEN, INK, NAVY, PINK, PURPLE, TEAL, WHITE, YELLOW } from './colours.ts';

interface Button {
  main: string;
  font: string;
  color: string;
  /**
   * White when left out. 'Pill Donate' sets it, because its plate is yellow.
   */
  ink?: string;
}

/**
 * Shared by all four buttons. A change also resizes their plates, which follow the words.
 */
const SIZE = 80;

const solidButton = ({ main, font, color, ink = WHITE }: Button): Block =>
  onPlate(text(main, font, { size: SIZE, track: 30, color: ink }), 110, 84, { fill: color, radius: 14 });

/**
 * ROUND is far more than any such plate needs, and onPlate limits it to half the height. A plate
 * 150 high gets 75.
 */
const roundButton = ({ main, font, color, ink = WHITE }: Button): Block =>
  onPlate(text(main, font, { size: SIZE, track: 30, color: ink }), 140, 88, { fill: color, radius: ROUND });

/**
 * One colour for words and edge, and no fill, so whatever lies behind shows through. An ink would
 * have no effect here.
 */
const outlineButton = ({ main, font, color }: Button): Block =>
  onPlate(text(main, font, { size: SIZE, track: 60, color }), 120, 90, {
    fill: null,
    stroke: line(color, 7),
    radius: 12,
  });

/**
 * The only one of the four with a shadow, at the usual distance and blur of lift.
 */
const floatingButton = ({ main, font, color, ink = WHITE }: Button): Block =>
  onPlate(lineOf(main, font, SIZE, ink), 130, 120, { fill: color, radius: 30, shadow: lift() });

export const solid = look(solidButton, [
  ['Solid Shop Now', ['shop', 'sale'], { main: 'Shop now', font: 'poppins-800', color: INK }],
  ['Solid Get Started', ['business', 'new'], { main: 'Get started', font: 'dm-sans-700', color: BLUE }],
  ['Solid Book Now', ['travel', 'beauty'], { main: 'BOOK NOW', font: 'oswald-700', color: TEAL }],
]);

export const pill = look(roundButton, [
  ['Pill Sign Up Free', ['free', 'social'], { main: 'Sign up free', font: 'nunito-700', color: PURPLE }],
  ['Pill RSVP', ['wedding', 'invitation'], { main: 'RSVP', font: 'playfair-500', color: '#9b6b5a' }],
  ['Pill Donate', ['family', 'free'], { main: 'Donate', font: 'baloo-800', color: YELLOW, ink: INK }],
]);

export const outline = look(outlineButton, [
  ['Outline Learn More', ['about', 'business'], { main: 'Learn more', font: 'work-sans-500', color: INK }],
  ['Outline See Menu', ['food', 'coffee'], { main: 'See the menu', font: 'lora-700', color: BROWN }],
  ['Outline Register', ['school', 'sport'], { main: 'REGISTER', font: 'barlow-condensed-600', color: NAVY }],
]);

export const floating = look(floatingButton, [
  ['Floating Try It Free', ['free', 'new'], { main: 'Try it free', font: 'quicksand-500', color: GREEN }],
  ['Floating Upgrade', ['business', 'price'], { main: 'Upgrade', font: 'league-spartan-800', color: PINK }],
]);
