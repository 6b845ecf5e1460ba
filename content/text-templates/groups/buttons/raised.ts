/*
 * Gives a button depth by laying a second rectangle behind it, moved by 18. One version moves it
 * straight down in a darker colour, so it looks like the button's side, and the other moves it
 * down and across in dark ink. In both, the face is built first, because the rectangle copies its
 * measured size.
 */
import { backdrop, type Block, line, rect, text } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { onPlate } from './button.ts';
import { GREEN, INK, ORANGE, WHITE, YELLOW } from './colours.ts';

interface Raised {
  main: string;
  font: string;
  color: string;
  /** Of its side. */
  under: string;
}

/** A button that one could press down. */
function drawRaised({ main, font, color, under }: Raised): Block {
  const face = onPlate(text(main, font, { size: 86, color: WHITE }), 116, 84, { fill: color, radius: 22 });
  // Both radii must agree, or the corners would not line up. The margin of 84 alone makes half the
  // height at least 42, so onPlate never cuts the face's 22.
  return backdrop(face, [[rect(face.width, face.height, { fill: under, radius: 22 }), 0, 18]]);
}

export const raised = look(drawRaised, [
  ['Raised Play', ['kids', 'music'], { main: 'PLAY', font: 'lilita-one', color: ORANGE, under: '#8f3f04' }],
  [
    'Raised Add To Cart',
    ['shop', 'price'],
    { main: 'Add to cart', font: 'fredoka-600', color: GREEN, under: '#0f5530' },
  ],
  [
    'Raised Next Level',
    ['kids', 'motivation'],
    { main: 'NEXT LEVEL', font: 'russo-one', color: '#5a4be0', under: '#30249a' },
  ],
]);

/** A button with a hard shadow, as if cut from paper. */
function drawOffset({ main, font, color }: Omit<Raised, 'under'>): Block {
  const words = text(main, font, { size: 84, color: INK });
  // No radius is given, so onPlate uses 0 and the corners are square, like those of the shadow.
  const face = onPlate(words, 116, 84, { fill: color, stroke: line(INK, 7) });
  return backdrop(face, [[rect(face.width, face.height, { fill: INK }), 18, 18]]);
}

export const offset = look(drawOffset, [
  ['Offset Click Me', ['social', 'funny'], { main: 'Click me!', font: 'archivo-black', color: YELLOW }],
  ['Offset Hire Me', ['business', 'contact'], { main: 'Hire me', font: 'space-mono', color: '#ffc2d4' }],
  ['Offset Get In Touch', ['contact'], { main: 'Get in touch', font: 'titan-one', color: '#9be7da' }],
]);
