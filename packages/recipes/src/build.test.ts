/*
 * Checks how `buildRecipeDocument` turns recipes into documents: sizes, fonts, fitting of words,
 * groups and variables. Small helpers make a one-page design around the objects of a test, so each
 * test states only what matters to it. Tests about fitting pass a `widthOf` of half an em per
 * letter, which makes the expected widths easy to work out by hand.
 */
import { expect, test, vi } from 'vitest';
import { buildRecipeDocument } from './build.ts';
import { fontLookup } from './font-faces.ts';
import type { RecipeDesign, RecipeObject, RecipeUnit } from './types.ts';

/**
 * The gaps matter: Lato has no italic face and Playfair Display has nothing but one, so the font
 * test can see what happens when no face matches exactly.
 */
const LIBRARY = [
  { name: 'Lato', family: 'qtvLato', ref: 'assets/lato.ttf' },
  { name: 'Lato Bold', family: 'qtvLatoBold', ref: 'assets/bold.ttf' },
  { name: 'Playfair Display Italic', family: 'qtvPlayfair', ref: 'assets/playfair.ttf' },
];

const design = (
  objects: RecipeObject[],
  size: [number, number, RecipeUnit] = [5, 7, 'in'],
  more: Partial<RecipeDesign> = {},
): RecipeDesign => {
  const [width, height, unit] = size;
  return { key: 'card', name: 'Card', width, height, unit, pages: [{ objects }], ...more };
};
/**
 * Passes no `widthOf`; tests that depend on measured words call `buildRecipeDocument` themselves.
 */
const build = (given: RecipeDesign, fonts = LIBRARY) =>
  buildRecipeDocument(given, { font: fontLookup(fonts), fallbackFont: 'Lato' });
/**
 * A missing `size` arrives as undefined, so the default of 5 by 7 inches applies.
 */
const drawn = (...[objects, size]: Parameters<typeof design>) =>
  build(design(objects, size)).document.pages[0]!.elements;

const text = (more: object = {}): RecipeObject => ({
  type: 'text',
  x: 0.5,
  y: 1,
  width: 4,
  text: 'Hello',
  size: 40,
  ...more,
});

test('a printed design keeps its size in print beside a canvas of whole pixels', () => {
  const { document } = build(design([text()]));
  expect(document).toMatchObject({ width: 750, height: 1050, unit: 'px', dpi: 300 });
  expect(document.print).toEqual({ width: 5, height: 7, unit: 'in' });
  expect(document.pages[0]!.background).toBe('#ffffff');
  // An inch becomes 150 canvas pixels: 0.5 gives 75 and 4 gives 600. Letters are in points, 72 to
  // the inch, so 40 becomes 40 × 150 / 72 = 83.33.
  expect(document.pages[0]!.elements[0]).toMatchObject({ left: 75, top: 150, width: 600, fontSize: 83.33 });
});

test('on a page whose canvas is smaller than its pixels, words shrink with their boxes', () => {
  const { document } = build(design([text({ width: 900 })], [1080, 1920, 'px']));
  expect(document).toMatchObject({ width: 540, height: 960, screen: { width: 1080, height: 1920 } });
  expect(document).not.toHaveProperty('print');
  expect(document.pages[0]!.background).toBeNull();
  // The canvas is half as wide as the screen, so the box goes from 900 to 450 and the letters from
  // 40 to 20.
  expect(document.pages[0]!.elements[0]).toMatchObject({ width: 450, fontSize: 20 });
});

test('a text gets the font of the library that comes nearest, and another one for a font that isn’t there', () => {
  const looks = [
    { font: 'lato', weight: 700 },
    { font: 'Lato', weight: 600, italic: true },
    { font: 'Playfair Display', weight: 700 },
    { font: 'Comic Neue', weight: 700 },
    {},
  ];
  const { document, substituted } = build(design(looks.map(text)));
  const got = document.pages[0]!.elements.map(({ fontFamily, fontWeight, fontStyle }) =>
    [fontFamily, fontWeight, fontStyle].join(' '),
  );
  // Weight and style describe only what the chosen face lacks. Lato Bold is bold by itself and
  // stays `normal`, while the Playfair face has to be made bold.
  expect(got).toEqual([
    'qtvLatoBold normal normal',
    'qtvLatoBold normal italic',
    'qtvPlayfair bold normal',
    'qtvLatoBold normal normal',
    'qtvLato normal normal',
  ]);
  // A text that names no font gets the fallback too, but isn't listed as substituted.
  expect(substituted).toEqual(['Comic Neue']);
  expect(Object.keys(document.fonts!)).toEqual(['qtvLatoBold', 'qtvPlayfair', 'qtvLato']);
  // With an empty library the fallback's own name is used, and the weight has to be asked for.
  const bare = build(design([text({ weight: 700 })]), []);
  expect(bare.document.pages[0]!.elements[0]).toMatchObject({ fontFamily: 'Lato', fontWeight: 'bold' });
});

test('letters shrink until the longest word stands in its box', () => {
  const words = { text: 'Many congratulations', width: 4, size: 60 };
  const { document } = buildRecipeDocument(design([text(words), text({ ...words, size: 20 })]), {
    font: fontLookup(LIBRARY),
    fallbackFont: 'Lato',
    widthOf: (_family, word) => word.length / 2,
  });
  const [large, small] = document.pages[0]!.elements.map(({ fontSize }) => Number(fontSize));
  // "congratulations" has 15 letters, so it is 7.5 times as wide as the font size. At 60 points
  // (125 pixels) it would take 937.5 of the box's 600 pixels; it shrinks to about 594, just
  // inside.
  expect(large! * 7.5).toBeCloseTo(594, 0);
  // 20 points are 41.67 pixels and make the word 312.5 wide, so nothing shrinks.
  expect(small).toBe(41.67);
});

test('a heading that takes a second line leaves room for the text below', () => {
  const below = text({ y: 1.7, size: 14, text: 'at our place' });
  const fontSizes = (heading: object): unknown[] => {
    const objects = [text({ text: 'You are invited', size: 40, ...heading }), below];
    const widthOf = (_family: string, word: string): number => word.length / 2;
    return buildRecipeDocument(design(objects), {
      font: fontLookup(LIBRARY),
      fallbackFont: 'Lato',
      widthOf,
    }).document.pages[0]!.elements.map(({ fontSize }) => fontSize);
  };
  const [heading, other] = fontSizes({});
  // At 83.33 pixels the heading's 15 characters take 625 pixels and would wrap in a box of 600.
  // The text below starts only 105 pixels further down, too near for two lines, so the heading
  // shrinks to fit on one.
  expect(Number(heading) * 7.5).toBeLessThanOrEqual(600);
  expect(other).toBe(29.17);
  // These keep their size: the first breaks where its writer put the break, the second fits on one
  // line, and the third stands lower than the other text.
  for (const asWritten of [{ text: 'You are\ninvited' }, { text: 'Come' }, { y: 3 }])
    expect(fontSizes(asWritten)[0], JSON.stringify(asWritten)).toBe(83.33);
});

test('words are measured once, however many sizes are tried for them', () => {
  const widthOf = vi.fn((_family: string, word: string) => word.length / 2);
  const heading = text({ text: 'You are invited '.repeat(100), size: 40 });
  buildRecipeDocument(design([heading, text({ y: 1.7, text: 'at our place' })]), {
    font: fontLookup(LIBRARY),
    fallbackFont: 'Lato',
    widthOf,
  });
  // The texts have 303 words together. Measuring them again for each size tried would go far past
  // this bound.
  expect(widthOf.mock.calls.length).toBeLessThan(320);
});

test('members stand where their groups put them, turned and seen through with them', () => {
  const dot: RecipeObject = { type: 'circle', x: 1, y: 0, width: 1, fill: '#000', opacity: 0.5 };
  const inner: RecipeObject = { type: 'group', x: 1, y: 0, objects: [dot] };
  const outer: RecipeObject = { type: 'group', x: 1, y: 1, rotation: 90, opacity: 0.5, objects: [inner] };
  const [element] = drawn([outer]);
  // Within the outer group the dot's corner is at (2, 0). Turned by 90 degrees it comes to (0, 2),
  // and the group's own place makes that (1, 3) inches, or 150 and 450 pixels. The opacities
  // multiply: 0.5 × 0.5 = 0.25.
  expect(element).toMatchObject({ type: 'ellipse', angle: 90, opacity: 0.25, left: 150, top: 450 });
});

test('variables become the design’s questions', () => {
  const variables = [
    { id: 'name', label: 'Name', required: true, maxLength: 20, default: 'Emma' },
    { id: 'age', label: 'Age', type: 'dropdown' as const, options: ['1', '2'] },
    { id: 'place', label: 'Place', options: ['ignored'] },
  ];
  // A variable without a type becomes a text, and options count only for a dropdown, so those of
  // `place` are dropped. `required` is written out as false when not given.
  expect(build(design([], undefined, { variables })).document.variables).toEqual([
    { id: 'name', label: 'Name', type: 'text', required: true, max_length: 20, default_value: 'Emma' },
    { id: 'age', label: 'Age', type: 'dropdown', required: false, allowed_options: ['1', '2'] },
    { id: 'place', label: 'Place', type: 'text', required: false },
  ]);
});
