// What people and other programs are given to write recipes with.
import { Ajv2020 } from 'ajv/dist/2020.js';
import { expect, test } from 'vitest';
import schema from '../../design-format/schemas/vantelle-recipe-v1.schema.json' with { type: 'json' };
import { buildRecipeDocument } from './build.ts';
import { RECIPE_EXAMPLES } from './examples.ts';
import { RECIPE_PROMPT } from './prompt.ts';
import { parseRecipe } from './read-recipe.ts';
import { RECIPE_VERSION, type Recipe } from './types.ts';

const isValid = new Ajv2020({ strictTypes: false }).compile(schema);
const exampleOf = (id: string): Recipe =>
  JSON.parse(RECIPE_EXAMPLES.find((example) => example.id === id)!.text);

test.each(RECIPE_EXAMPLES)('the example $id is read without a word, and fits the schema', ({ text }) => {
  const { recipe, issues } = parseRecipe(text);
  expect(issues).toEqual([]);
  expect(isValid(JSON.parse(text)), JSON.stringify(isValid.errors)).toBe(true);
  const built = buildRecipeDocument(recipe!.designs[0]!, { font: () => undefined, fallbackFont: 'Lato' });
  expect(built.document.pages).toHaveLength(recipe!.designs[0]!.pages.length);
});

test('the prompt shows objects that are accepted, and ends where the wish begins', () => {
  const samples = RECIPE_PROMPT.split('\n')
    .filter((line) => line.startsWith('{ "type"'))
    .flatMap((line) => line.split('   '))
    .map((sample) => JSON.parse(sample) as object);
  const [design] = exampleOf('invitation').designs;
  const variables = [{ id: 'baby_name', label: 'Name' }];
  const recipe = {
    version: RECIPE_VERSION,
    designs: [{ ...design, variables, pages: [{ objects: samples }] }],
  };
  expect(samples).toHaveLength(8);
  expect(parseRecipe(JSON.stringify(recipe)).issues).toEqual([]);
  expect(isValid(recipe)).toBe(true);
  expect(RECIPE_PROMPT).toContain(`"version": "${RECIPE_VERSION}"`);
  expect(RECIPE_PROMPT).toMatch(/\nWHAT I WANT\n$/);
});

const placeholder = { type: 'image_placeholder', width: 1 };

test.each<[string, object, object?]>([
  ['another version', { version: 'vantelle.recipe.v2' }],
  ['an unknown property', { author: 'me' }],
  ['no design', { designs: [] }],
  ['more designs than anybody makes at once', { designs: Array(101).fill(exampleOf('bookmark').designs[0]) }],
  ['more pages than anybody has', {}, { pages: Array(5001).fill({ objects: [] }) }],
  ['a link for a name', {}, { name: 'https://example.com' }],
  ['a path for a name', {}, { name: '../card' }],
  ['capital letters in a key', {}, { key: 'Card' }],
  ['another unit', {}, { unit: 'ft' }],
  ['a size that nobody prints', {}, { width: 61 }],
  ['a colour by its name', {}, { pages: [{ background: 'red' }] }],
  ['an unknown object', {}, { pages: [{ objects: [{ type: 'html' }] }] }],
  ['a picture’s address', {}, { pages: [{ objects: [{ ...placeholder, src: 'a.png' }] }] }],
  ['markup in a path', {}, { pages: [{ objects: [{ type: 'path', width: 1, d: 'M0<b>' }] }] }],
  ['a text without a size', {}, { pages: [{ objects: [{ type: 'text', width: 1, text: 'a' }] }] }],
])('schema and reader refuse %s', (_, changes, design = {}) => {
  const good = exampleOf('bookmark');
  const bad = { ...good, designs: [{ ...good.designs[0], ...design }], ...changes };
  expect(isValid(bad)).toBe(false);
  expect(parseRecipe(JSON.stringify(bad)).recipe).toBeNull();
});
