import { expect, test } from 'vitest';
import type { DesignDocument, ElementRecord, Page } from '@vantelle/design-format/types';
import { buildRecipeDocument } from './build.ts';
import { RECIPE_EXAMPLES } from './examples.ts';
import { fontLookup } from './font-faces.ts';
import { designToRecipe } from './from-design.ts';
import { parseRecipe } from './read-recipe.ts';
import { recipeColour } from './recipe-colour.ts';
import type { RecipeObject } from './types.ts';

const FONTS = [{ name: 'Lato', family: 'qtvLato' }];
const options = { font: fontLookup(FONTS), fallbackFont: 'Lato', newId: () => 'id' };

const design = (elements: ElementRecord[], more: Partial<DesignDocument> = {}): DesignDocument => ({
  name: 'Card',
  width: 750,
  height: 1050,
  unit: 'px',
  dpi: 300,
  bleed: false,
  bleed_value: 0,
  print: { width: 5, height: 7, unit: 'in' },
  pages: [{ page_num: 1, elements, background: null, backgroundImage: null }],
  ...more,
});
const objectsIn = (document: DesignDocument) => designToRecipe(document).recipe.designs[0]!.pages[0]!.objects;

/** Numbers to what a printer can tell apart. */
const coarse = (document: DesignDocument): unknown =>
  JSON.parse(
    JSON.stringify(document.pages, (key, value: unknown) => {
      if (key === 'path') return '';
      return typeof value === 'number' ? Math.round(value) : value;
    }),
  );

test.each(RECIPE_EXAMPLES)('$id is the same design again after a way through its document', ({ text }) => {
  const [first] = parseRecipe(text).recipe!.designs;
  const { document } = buildRecipeDocument(first!, options);
  const { recipe, losses } = designToRecipe(document, (family) =>
    family === 'qtvLato' ? 'Lato' : undefined,
  );
  const again = parseRecipe(JSON.stringify(recipe));
  expect(again.issues).toEqual([]);
  expect(coarse(buildRecipeDocument(again.recipe!.designs[0]!, options).document)).toEqual(coarse(document));
  expect(losses).toMatchObject({ gradients: 0, other: 0 });
});

test('what was turned is the same again, too', () => {
  const line = { type: 'line', x: 1, y: 3, x2: 2, y2: 1, rotation: 30, stroke: '#000000', strokeWidth: 9 };
  const path = { type: 'path', x: 1, y: 1, width: 2, height: 1, rotation: -20, d: 'M0 0Q50 100 100 0Z' };
  const objects = [line, { ...path, fill: '#000000', stroke: '#ff0000' }] as RecipeObject[];
  const given = { key: 'a', name: 'a', width: 5, height: 7, unit: 'in', pages: [{ objects }] } as const;
  const { document } = buildRecipeDocument({ ...given, pages: [...given.pages] }, options);
  const [again] = designToRecipe(document).recipe.designs;
  expect(coarse(buildRecipeDocument(again!, options).document)).toEqual(coarse(document));
});

test('elements of a turned, enlarged group stay where they are within it', () => {
  const member = { type: 'rect', left: -50, top: -50, width: 50, height: 100, fill: 'rgb(255, 0, 0)' };
  const group = { type: 'group', left: 150, top: 300, width: 100, height: 100, scaleX: 3, angle: 45 };
  expect(objectsIn(design([{ ...group, objects: [member] }]))).toEqual([
    {
      type: 'group',
      x: 1,
      y: 2,
      rotation: 45,
      objects: [{ type: 'rect', x: 0, y: 0, width: 1, height: 0.667, fill: '#ff0000' }],
    },
  ]);
});

test('what nobody can see on the page isn’t in the recipe, in groups either', () => {
  const words = (more: object): ElementRecord => ({
    type: 'textbox',
    text: 'Secret',
    fill: '#000000',
    left: 100,
    top: 100,
    width: 100,
    height: 30,
    ...more,
  });
  const group = { type: 'group', left: 600, top: 100, width: 400, height: 100 };
  const members = [words({ text: 'Seen', left: -200, top: -50 }), words({ left: 100, top: -50 })];
  const objects = objectsIn(
    design([
      words({ left: 760 }),
      words({ opacity: 0 }),
      words({ fill: 'rgba(0,0,0,0)' }),
      { ...group, opacity: 0, objects: members },
      { ...group, left: 800, objects: members },
      { ...group, objects: members },
    ]),
  );
  expect(objects).toMatchObject([{ type: 'group', objects: [{ text: 'Seen' }] }]);
  expect(JSON.stringify(objects)).not.toContain('Secret');
});

test('an element that is placed by its middle, and a mirrored line', () => {
  const middle = { originX: 'center', originY: 'center', left: 300, top: 300 };
  const line = {
    type: 'line',
    left: 150,
    top: 150,
    width: 150,
    height: 75,
    x1: -75,
    x2: 75,
    y1: 37,
    y2: -37,
  };
  expect(
    objectsIn(
      design([
        { type: 'circle', ...middle, width: 150, height: 150 },
        { ...line, stroke: '#000' },
      ]),
    ),
  ).toMatchObject([
    { type: 'ellipse', x: 1.5, y: 1.5, width: 1, height: 1 },
    { type: 'line', x: 1, y: 1.5, x2: 2, y2: 1 },
  ]);
});

test('a mirrored path is drawn mirrored', () => {
  const corner = { type: 'path', left: 0, top: 0, width: 100, height: 100, flipX: true, fill: '#000' };
  const path = 'M 0 0 L 100 0 L 0 100 Z';
  expect(objectsIn(design([{ ...corner, path }]))).toMatchObject([{ x: 0, d: 'M1000 0L0 0L1000 1000Z' }]);
});

test('the members of a flipped group change sides, and are mirrored', () => {
  const objects = [
    { type: 'rect', left: -150, top: -75, width: 75, height: 30, angle: 90, fill: '#000' },
    { type: 'line', left: 0, top: 0, width: 150, height: 75, x1: 0, y1: 0, x2: 150, y2: 75 },
  ];
  const group = { type: 'group', left: 150, top: 150, width: 300, height: 150, flipX: true, objects };
  expect(objectsIn(design([group]))).toMatchObject([
    {
      objects: [
        { x: 2, y: 0.5, rotation: -90 },
        { x: 0, y: 1, x2: 1, y2: 0.5 },
      ],
    },
  ]);
});

test.each([
  [{ styles: { 0: {} } }, 0],
  [{ styles: [{ start: 0, end: 1, style: { fill: '#f00' } }] }, 1],
  [{ underline: true }, 1],
  [{ linethrough: true }, 1],
  [{ flipX: true }, 1],
])('a text with %j counts as %i effects left out', (look, effects) => {
  const words = { type: 'textbox', text: 'Ada', width: 100, height: 40, ...look };
  expect(designToRecipe(design([words])).losses.effects).toBe(effects);
});

test('tells what a recipe can’t hold', () => {
  const gradient = { type: 'linear', colorStops: [{ offset: 0, color: '#ABC' }] };
  const box = { width: 150, height: 150 };
  const elements = [
    { type: 'image', ...box, clipPath: { id: 'frame' } },
    { type: 'ellipse', id: 'frame', ...box, qtvName: 'Photo: us' },
    { type: 'image', ...box, shadow: { blur: 5 } },
    { type: 'rect', ...box, fill: gradient, stroke: '#000', strokeWidth: 0 },
    { type: 'curvedText', ...box, text: 'Round', fontSize: 75, fontFamily: '"Lato", serif' },
    { type: 'sprite' },
    { type: 'rect', visible: false },
  ];
  const page = { backgroundImage: { src: 'a.png' }, background: '#FFF' } as Page;
  const document = design(elements, { pages: [{ ...page, page_num: 1, elements }] });
  const { recipe, losses } = designToRecipe(document);
  expect(losses).toEqual({
    pictures: 2,
    backgroundPictures: 1,
    gradients: 1,
    effects: 1,
    curvedTexts: 1,
    other: 1,
  });
  expect(recipe.designs[0]!.pages).toMatchObject([
    {
      background: '#fff',
      objects: [
        { type: 'image_placeholder', label: 'Photo us', width: 1 },
        { type: 'image_placeholder' },
        { type: 'rect', fill: '#abc' },
        { type: 'text', text: 'Round', font: 'Lato', size: 36 },
      ],
    },
  ]);
});

test('a story is written in the pixels that it was made for, and gets its canvas back', () => {
  const text = { type: 'textbox', left: 100, top: 50, width: 300, text: 'Hello', fontSize: 20 };
  const screen = { width: 1080, height: 1920 };
  const story = design([text], { width: 540, height: 960, screen, print: undefined });
  const { recipe } = designToRecipe(story);
  expect(recipe.designs[0]).toMatchObject({ unit: 'px', ...screen, pages: [{ objects: [{ size: 40 }] }] });
});

test('a design with more pixels than recipes may have is written with those of its canvas', () => {
  const screen = { width: 15_001, height: 9999 };
  const { recipe } = designToRecipe(design([], { width: 500, height: 333, screen, print: undefined }));
  expect(recipe.designs[0]).toMatchObject({ width: 500, height: 333 });
  expect(parseRecipe(JSON.stringify(recipe)).issues).toEqual([]);
});

test('writes questions so that they can be read again', () => {
  const text = { type: 'textbox', width: 100, text: '{{lost}} {{name}} {{size}}', fontSize: 20 };
  const variables = [
    { id: 'name', label: 'Name: first and last', type: 'image', max_length: 900 },
    { id: 'size', label: '', type: 'dropdown', allowed_options: [] },
    { id: 'Bad Id', label: 'x', type: 'text' },
  ] as DesignDocument['variables'];
  const { recipe } = designToRecipe(design([text], { variables, print: undefined }));
  expect(recipe.designs[0]).toMatchObject({ unit: 'px', width: 750, height: 1050 });
  expect(recipe.designs[0]!.variables).toEqual([
    { id: 'name', label: 'Name first and last', maxLength: 500 },
    { id: 'size', label: 'size' },
    { id: 'lost', label: 'lost' },
  ]);
  expect(parseRecipe(JSON.stringify(recipe)).issues).toEqual([]);
});

test.each([
  ['rgb(300, 0, 0)', '#ff0000'],
  ['rgba(0, 0, 0, 0.5)', '#00000080'],
  ['rgba(10, 20, 30, 0)', 'transparent'],
  [' RGBA(1, 2, 3, 1) ', '#010203'],
  ['#FBF6F0', '#fbf6f0'],
  ['red', undefined],
  ['', undefined],
  [{ type: 'pattern' }, undefined],
])('%j is written as %s', (stored, written) => expect(recipeColour(stored)).toBe(written));
