import { expect, test } from 'vitest';
import { RECIPE_PROMPT } from './prompt.ts';
import { parseRecipe } from './read-recipe.ts';
import { summariseRecipe } from './summary.ts';

const RECT = { type: 'rect', x: 1, y: 1, width: 2, height: 1, fill: '#FFF' };
const TEXT = { type: 'text', x: 1, y: 1, width: 3, text: 'Dear {{name}}', size: 20 };
const card = (objects: object[] = [TEXT], changes: object = {}) => ({
  key: 'card',
  name: 'A card',
  width: 5,
  height: 7,
  unit: 'in',
  pages: [{ objects }],
  variables: [{ id: 'name', label: 'Their name' }],
  ...changes,
});
const recipe = (design: object = card(), changes: object = {}) => ({
  version: 'vantelle.recipe.v1',
  kind: 'design',
  designs: [design],
  ...changes,
});
const read = (value: unknown, knowsFont?: (name: string) => boolean) =>
  parseRecipe(typeof value === 'string' ? value : JSON.stringify(value), knowsFont);
const told = (value: unknown): string[] =>
  read(value).issues.map(({ code, path, message }) => `${code} ${path}: ${message}`);

const nested = (depth: number): object => {
  let object: object = TEXT;
  for (let level = 0; level < depth; level += 1) object = { type: 'group', x: 0, y: 0, objects: [object] };
  return object;
};

const DEEP = `${'['.repeat(20_000)}${']'.repeat(20_000)}`;

test.each([
  ['', 'NOT_JSON'],
  ['Use {{name}} in {braces}.', 'NOT_JSON'],
  ['{"version": "vantelle.recipe.v1", "designs": [', 'NOT_JSON'],
  ['{"version": "vantelle.recipe.v1", "title": "Say "yes" now"}', 'NOT_JSON'],
  [`${JSON.stringify(recipe())} or ${JSON.stringify(recipe())}`, 'SEVERAL_RECIPES'],
  [`${RECIPE_PROMPT}A card`, 'IS_PROMPT'],
  ['[1, 2]', 'WRONG_TYPE'],
  ['{"hello": "world"}', 'NOT_A_RECIPE'],
  ['{"version": "vantelle.recipe.v2"}', 'UNSUPPORTED_VERSION'],
  [JSON.stringify(recipe(card([nested(501)]))), 'TOO_DEEP'],
  [JSON.stringify(recipe(card([{ ...RECT, fill: 7 }]))).replace('7}', `${DEEP}}`), 'TOO_DEEP'],
])('%.50s gives %s', (text, code) => {
  const { recipe: none, issues } = read(text);
  expect(none).toBeNull();
  expect(issues.map((issue) => issue.code)).toEqual([code]);
});

test('a text that runs off its page is named, also inside a group', () => {
  const inGroup = (y: number) => ({ type: 'group', x: 0.5, y, objects: [{ ...TEXT, text: 'RSVP' }] });
  const edges = (...objects: object[]) => told(recipe(card(objects)));
  expect(edges(TEXT, inGroup(5), { ...TEXT, x: 6, rotation: 90 })).toEqual([]);
  const named = 'OFF_PAGE : “RSVP” runs over the edge of its page.';
  expect(edges(TEXT, inGroup(5.8))).toEqual([named]);
  expect(edges(TEXT, { ...TEXT, text: 'RSVP', width: 4.5 })).toEqual([named]);
});

test('reads what an assistant wrote with words and a frame round it', () => {
  const reply = `Here is your card:\n\`\`\`json\n${JSON.stringify(recipe(), null, 2)}\n\`\`\`\nEnjoy!`;
  const commented = reply
    .replace('"kind"', '// the design, a card:\n"kind"')
    .replace('Dear', 'https://a.example, Dear')
    .replace(/\}\s*\]/, '},]');
  for (const text of [reply, commented])
    expect(read(text)).toMatchObject({ issues: [], recipe: { designs: [{ key: 'card' }] } });
});

test('reads what a word processor or a chat made of a recipe', () => {
  const written = recipe(card([{ ...TEXT, text: 'Dear {{name}},\n“Hello”' }]));
  const json = JSON.stringify(written, null, 1);
  const curly = json.replaceAll(/"([^"]*)"/g, '“$1”');
  const broken = json.replaceAll('\\n', '\n');
  const single = json.replaceAll('"', "'").replace('Their name', "Their mother's name");
  const web = json.replaceAll('&', '&amp;').replaceAll('"', '&quot;');
  const other = JSON.stringify(recipe(card(undefined, { name: 'Other' })));
  for (const [text, designs] of [
    [curly, 1],
    [broken, 1],
    [single, 1],
    [web, 1],
    [json.replaceAll('\n ', '\n\u00a0\u200b'), 1],
    [curly.replaceAll('\\n', '\r\n\t'), 1],
    [`Write {{name}} or {"like": this}: ${json}`, 1],
    [`The card:\n${json}\nIts {"envelope": 1}:\n${other}`, 2],
    [`[${json}, ${other}]`, 2],
  ] as const) {
    const { recipe: found, issues } = read(text);
    expect(issues).toEqual([]);
    expect(found!.designs).toHaveLength(designs);
    expect(found!.designs[0]!.pages[0]!.objects[0]).toMatchObject({
      text: expect.stringMatching(/^Dear \{\{name\}\},\s+“Hello”$/),
    });
  }
});

test('more designs than anybody makes at once are refused, in one recipe or in several', () => {
  const sixty = recipe(undefined, { designs: Array(60).fill(card()) });
  const refusal =
    'TOO_MANY : There are 120 designs, and Vantelle takes up to 100. Ask the AI for several recipes';
  expect(told([sixty, sixty])).toEqual([expect.stringContaining(refusal)]);
});

test('a recipe with more problems than anybody reads is refused with the first ones', () => {
  expect(told(recipe(card(Array(5000).fill({}))))).toHaveLength(1000);
});

test('what is wrong in one of several recipes names that one', () => {
  const wrong = recipe(card(undefined, { unit: 'ft' }));
  expect(told([recipe(), wrong])).toEqual([expect.stringMatching(/^BAD_VALUE recipe 2: designs\[0\].unit/)]);
});

test('what can’t be read is shown by the words round it', () => {
  const [wrong] = told(JSON.stringify(recipe()).replace('A card', 'A "good" card'));
  expect(wrong).toMatch(/^NOT_JSON : A quote, comma or bracket is wrong near: .*A "good" card/);
});

test.each(['„', '\\"'])('a text with %s again and again is looked through once', (sign) => {
  expect(told(`{"${sign.repeat(100_000)}`)).toEqual([expect.stringMatching(/^NOT_JSON/)]);
});

test.each<[object, RegExp]>([
  [{ ...RECT, type: 'script' }, /UNSUPPORTED_OBJECT .*“script” is not a kind of object/],
  [{ ...RECT, onClick: 'x' }, /UNKNOWN_PROPERTY .*“onClick” is not something a rectangle can have/],
  [JSON.parse('{"type":"rect","width":1,"__proto__":{}}'), /UNKNOWN_PROPERTY .*__proto__/],
  [{ type: 'image_placeholder', width: 1, src: 'a.png' }, /UNKNOWN_PROPERTY .*src/],
  [{ type: 'image_placeholder', width: 1, label: 'C:\\photo' }, /UNSAFE_REFERENCE/],
  [{ ...TEXT, font: 'https://fonts.example/a' }, /UNSAFE_REFERENCE/],
  [{ ...RECT, fill: 'url(#g)' }, /BAD_COLOR .*fill: fill should be a colour .*not "url\(#g\)"/],
  [{ type: 'path', width: 1, d: 'M0 0<script>' }, /BAD_PATH/],
  [{ type: 'path', width: 1, d: 'L0 0' }, /BAD_PATH/],
  [{ ...TEXT, size: undefined }, /MISSING designs\[0\].pages\[0\].objects\[1\].size: size is missing/],
  [{ ...TEXT, text: 'a'.repeat(20_001) }, /BAD_VALUE .*text is longer than 20000 characters/],
  [{ ...TEXT, text: 'RSVP to {{host}}' }, /UNKNOWN_VARIABLE .*\{\{host\}\}/],
  [{ ...TEXT, text: 'By {{Reply Date}}' }, /UNKNOWN_VARIABLE .*no variable “Reply Date”/],
  [{ ...TEXT, weight: 'heavy-ish' }, /BAD_VALUE .*weight/],
  [{ ...RECT, opacity: 2 }, /BAD_VALUE .*opacity should be at most 1/],
])('refuses %j', (object, issue) => {
  expect(told(recipe(card([TEXT, object])))).toEqual([expect.stringMatching(issue)]);
  expect(read(recipe(card([TEXT, object]))).recipe).toBeNull();
});

test.each<[object, RegExp]>([
  [{ width: 500 }, /BAD_DIMENSIONS .*width: A width of 500 in .* use between 0.5 and 60 in/],
  [{ key: 'Card' }, /BAD_VALUE/],
  [{ unit: 'ft' }, /BAD_VALUE .*in, cm, mm, px/],
  [{ unit: undefined }, /MISSING .*unit is missing/],
  [{ name: 'Note: bring cake' }, /UNSAFE_REFERENCE/],
  [{ name: '../secret' }, /UNSAFE_REFERENCE/],
  [{ pages: [], variables: [] }, /MISSING .*at least one page/],
  [{ variables: [{ id: 'name', label: 'a', type: 'dropdown' }] }, /BAD_VARIABLE .*needs its options/],
  [
    {
      variables: [
        { id: 'name', label: 'a' },
        { id: 'Big Name', label: 'a' },
      ],
    },
    /BAD_VARIABLE .*Big Name/,
  ],
  [
    {
      variables: [
        { id: 'name', label: 'a' },
        { id: 'name', label: 'b' },
      ],
    },
    /DUPLICATE_ID .*defined twice/,
  ],
])('refuses a design with %j', (changes, issue) =>
  expect(told(recipe(card(undefined, changes)))).toEqual([expect.stringMatching(issue)]),
);

test('ids are those of one design, keys those of the recipe', () => {
  const twice = card([
    { ...TEXT, id: 'a' },
    { type: 'group', objects: [{ ...RECT, id: 'a' }] },
  ]);
  expect(told(recipe(twice))).toEqual([expect.stringMatching(/DUPLICATE_ID .*objects\[0\].id/)]);
  const once = card([{ ...TEXT, id: 'a' }]);
  expect(told(recipe(once, { designs: [once, { ...once, key: 'other' }] }))).toEqual([]);
  expect(told(recipe(once, { designs: [once, once] }))).toEqual([expect.stringMatching(/DUPLICATE_ID/)]);
  expect(told(recipe(once, { designs: [] }))).toEqual([expect.stringMatching(/MISSING designs/)]);
});

test('only warns of a question that no text asks, and of a font that the library lacks', () => {
  const design = card([{ ...TEXT, text: 'Visit https://example.com', font: 'Lato' }]);
  const { recipe: found, issues } = read(recipe(design), (name) => name !== 'Lato');
  expect(found).not.toBeNull();
  expect(issues.map(({ code, severity }) => `${severity} ${code}`)).toEqual([
    'warning UNUSED_VARIABLE',
    'warning UNKNOWN_FONT',
  ]);
});

test('tells what a recipe makes', () => {
  const group = { type: 'group', objects: [RECT, { type: 'image_placeholder', width: 1 }, nested(400)] };
  const design = card([TEXT, group], { width: 12.5, height: 0.33333 * 90, unit: 'cm' });
  const { recipe: found, leftOut } = read(recipe(design, { collection: 'Cards' }));
  expect(summariseRecipe(found!, leftOut)).toEqual({
    title: 'A card',
    collection: 'Cards',
    designs: [
      {
        name: 'A card',
        size: '12.5 × 30 cm',
        pages: 1,
        texts: 2,
        shapes: 1,
        placeholders: 1,
        variables: 1,
        fields: [{ label: 'Their name', example: '' }],
      },
    ],
    leftOut: { products: 0, productTypes: 0 },
  });
});

const product = { name: 'Cards', productType: 'printed_invitation', artwork: { front: 'card' } };

test.each<[object, RegExp | null]>([
  [{}, null],
  [{ artwork: { front: 'card:1' }, price: 12, currency: 'USD', listing: { tags: ['a'] } }, null],
  [{ artwork: { front: 'other' } }, /BAD_REFERENCE .*can only use designs it defines/],
  [{ artwork: { front: 'card:2' } }, /BAD_REFERENCE .*uses page 2 of “A card”, which has 1/],
  [{ artwork: { front: 'card', sleeve: 'card' } }, /BAD_REFERENCE .*no “sleeve”; its sides are front, back/],
  [{ artwork: { back: 'card' } }, /MISSING .*needs a design for its front \(artwork.front\)/],
  [{ productType: 'mug' }, /BAD_PRODUCT .*neither built in nor defined/],
  [{ productType: 'sign', artwork: { back: 'card' } }, /MISSING .*needs a design for its front/],
  [{ options: [{ name: 'Size', values: [{}] }] }, /WRONG_TYPE .*Option values/],
  [{ fulfillmentPreference: 'print_partner' }, /PROVIDER_SETUP .*made by a print partner. Nothing is sent/],
])('an older recipe may have a product with %j', (changes, issue) => {
  const sign = { key: 'sign', name: 'Sign', sides: [{ label: 'Front' }, { label: 'Back' }, 3] };
  const older = recipe(card(), { products: [{ ...product, ...changes }], productTypes: [sign] });
  expect(told(older)).toEqual(issue ? [expect.stringMatching(issue)] : []);
  expect(read(older).leftOut).toEqual({ products: 1, productTypes: 1 });
});

test('a large recipe is read whole', () => {
  const many = [
    ...Array.from({ length: 1000 }, () => RECT),
    { ...TEXT, text: `{{name}} ${'word '.repeat(960)}` },
    { type: 'path', width: 1, d: `M0 0${'l1 1'.repeat(300_000)}` },
  ];
  const pages = Array.from({ length: 500 }, () => ({ objects: [RECT] }));
  const { recipe: found } = read(recipe(card([], { pages: [{ objects: many }, ...pages] })));
  expect(found!.designs[0]!.pages).toHaveLength(501);
  expect(found!.designs[0]!.pages[0]!.objects).toHaveLength(1002);
});
