/*
 * Checks the layout language by the geometry of the blocks it answers: sizes, places, alignment
 * and turns, then the margins and outlines that finishing adds. Texts are measured with the real
 * font files, so most expectations on them compare measures with each other or with a given width.
 * The finishing step is imported on its own because the index does not export it.
 */
import { expect, test } from 'vitest';
import { finish } from './finish.ts';
import { arc, type Block, ends, gap, hstack, rect, scatter, text, turn, vstack } from './index.ts';

const place = ({ x, y, width, height }: { x: number; y: number; width: number; height: number }) =>
  [x, y, width, height].map(Math.round);

test('the widest line of a text takes the width that it was given', () => {
  const words = text('MADE\nWITH PATIENCE', 'oswald-700', { fit: 500, size: 12 });
  expect(words.width).toBeCloseTo(500);
  // The short word would need a larger size to fill 500, so the cap decides and the width is not
  // reached.
  expect(text('MADE', 'oswald-700', { fit: 500, maxSize: 90 }).elements[0]!.size).toBe(90);
});

test('a text breaks between words, and a word that is wider than its box stands alone', () => {
  const { width, elements } = text('We bake unbelievablylongbread at four', 'lora', {
    size: 40,
    wrap: 260,
    align: 'left',
  });
  // The lines are "We bake", the long word and "at four". The block keeps the width of 260
  // although the long word goes beyond it.
  expect([width, elements[0]!.lines]).toEqual([260, 3]);
});

test('blocks stand below and beside each other; what is left out leaves no gap', () => {
  const wide = rect(100, 10);
  const small = rect(20, 30);
  // The left out entry uses up no gap: the height is 10 + 5 + 30 - 10 + 30 = 65, and the negative
  // gap lets the last two overlap.
  const column = vstack([wide, false, small, small], { gap: [5, -10], align: 'right' });
  expect([column.width, column.height]).toEqual([100, 65]);
  expect(column.elements.map(place)).toEqual([
    [0, 0, 100, 10],
    [80, 15, 20, 30],
    [80, 35, 20, 30],
  ]);
  const word = text('gag', 'inter-700', { size: 100 });
  // A shape has no base line, so it stands on its foot.
  const row = hstack([word, small], { align: 'baseline' });
  // The word hangs below the line that the shape stands on.
  expect(row.elements[1]!.y + 30).toBeCloseTo(word.base!);
  expect(row.height).toBeCloseTo(word.height);
});

test('longer words grow away from what their line is held at: a column’s edge, a neighbour or the end of a row', () => {
  const word = text('Tea', 'lora', { size: 50 });
  const sides = ({ elements }: Block) => elements.map(({ align }) => align);
  expect(sides(vstack([word, word]))).toEqual(['center', 'center']);
  expect(sides(vstack([word, word], { align: 'right' }))).toEqual(['right', 'right']);
  // The outer words are held at the side that faces the middle one, so longer words grow outwards.
  expect(sides(hstack([word, word, word]))).toEqual(['right', 'center', 'left']);
  // Whatever is written there, it begins where the samples do.
  const list = ['Advice', 'Flat white'].map((entry) => text(entry, 'lora', { size: 50 }));
  expect(new Set(vstack(list, { align: 'left' }).elements.map(({ x }) => x)).size).toBe(1);
  const row = ends(word, word, 400);
  expect(sides(row)).toEqual(['left', 'right']);
  expect(row.elements[1]!.x + row.elements[1]!.width).toBeCloseTo(400);
});

test('a quarter turn swaps the sides and keeps the middle', () => {
  // The small square reaches to 105, which widens the block before the turn. Its middle lies 47.5
  // right of and 5 above the block's middle, and the turn takes it 5 right and 47.5 below.
  const turned = turn(scatter(rect(100, 20), [[rect(10, 10), 95, 0]]), 90);
  expect([turned.width, turned.height].map(Math.round)).toEqual([20, 105]);
  expect(place(turned.elements[1]!)).toEqual([10, 95, 10, 10]);
  expect(turned.elements[1]!.rotation).toBe(90);
});

test('what sticks out on one side gets room on both', () => {
  // The shape ends at 130, 30 beyond the block. Both sides get 40 + 30, so the width is 240 and x
  // becomes 60 + 70.
  const block = { ...gap(100, 100), elements: [{ kind: 'rect', x: 60, y: 0, width: 70, height: 100 }] };
  expect(finish(block, 40)).toMatchObject({
    size: { width: 240, height: 180 },
    elements: [{ x: 130, y: 40 }],
  });
});

test('an outline grows on all sides of what it surrounds', () => {
  const stroke = { color: '#000000', width: 10 };
  const box = { x: 0, y: 0, width: 100, height: 100 };
  const outlined = (rotation: number) => ({ kind: 'rect', stroke, ...box, rotation });
  // Half the outline is 5. The shift turns with the element, so after a quarter turn x moves the
  // other way.
  const { elements } = finish({ ...gap(100, 100), elements: [outlined(0), outlined(90)] }, 0);
  // The scene counts the outline in, from the element's own top left corner.
  expect(elements.map(({ x, y }) => [x, y])).toEqual([
    [-5, -5],
    [5, -5],
  ]);
});

test('curved words lie along the top of their circle, or along its foot', () => {
  // With the frame equal to the radius, the circle touches the block's edges: its top is at 0 and
  // its foot at 400. Letters on top stay inside the circle, those at the foot hang outside it.
  const [above, below] = [false, true].map(
    (bottom) => arc('ROUND', 'inter-700', 200, { bottom, frame: 200 }).elements[0]!,
  );
  expect(above!.x + above!.width / 2).toBeCloseTo(200, 0);
  expect(Math.abs(above!.y)).toBeLessThan(5);
  expect(below!.y + below!.height).toBeGreaterThan(400);
});
