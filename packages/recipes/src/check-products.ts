// Recipes of an earlier edition also describe products. None is made of them, but what such a recipe says has to hold.
import { BUILTIN_PRODUCT_TYPES } from '@vantelle/selling/products/builtin-types';
import { normaliseProductType, type ProductTypeRecord } from '@vantelle/selling/products/product-type';
import { isBuiltinType } from '@vantelle/selling/products/type-snapshot';
import { isRecord, list, record, type UnknownRecord } from '@vantelle/design-format/records';
import type { Checker } from './checker.ts';
import { KEY, type RecipeDesign } from './types.ts';

const TYPE_KEYS = [
  ...['key', 'name', 'kind', 'description', 'category', 'sides', 'size'],
  ...['options', 'personalization', 'fulfillment'],
];
const PRODUCT_KEYS = [
  ...['name', 'productType', 'artwork', 'options', 'price', 'currency'],
  ...['personalization', 'listing', 'fulfillmentPreference'],
];
/** Who makes a product, where that is somebody else. */
const MAKERS = new Map<unknown, string>([
  ['printify', 'Printify'],
  ['merchize', 'Merchize'],
  ['print_partner', 'a print partner'],
]);
const PREFERENCES = ['self', ...MAKERS.keys(), 'later'];

/** A design of the recipe, with or without one of its pages. */
const ARTWORK = /^([a-z][a-z0-9_-]{0,39})(?::([1-9]\d?))?$/;

/** A product type that the recipe defines, by its key. */
export type RecipeProductType = [key: string, type: ProductTypeRecord | null];

export function checkProductType(
  checker: Checker,
  value: unknown,
  path: string,
): RecipeProductType | undefined {
  const given = checker.obj(value, path, 'A product type');
  if (!given) return undefined;
  checker.only(given, TYPE_KEYS, path, 'product type');
  const key = checker.str(given, 'key', path, { required: true, max: 40 });
  const name = checker.str(given, 'name', path, { required: true, max: 60 });
  for (const field of ['description', 'category']) checker.str(given, field, path);
  if (!key || !name) return undefined;
  const at = `${path}.key`;
  if (!KEY.test(key)) {
    const message = `The product type key “${key}” should be lower case letters, digits, - or _.`;
    return checker.error(at, 'BAD_VALUE', message);
  }
  if (isBuiltinType(key)) {
    const message = `“${key}” is a built-in product type; give a new one a different key.`;
    return checker.error(at, 'BAD_PRODUCT_TYPE', message);
  }
  return [key, productTypeOf(given)];
}

/** The product type that a recipe describes; its id serves no other purpose than to be one. */
function productTypeOf(given: UnknownRecord): ProductTypeRecord | null {
  const sides = list(given.sides).map(record);
  const slots = (sides.length ? sides : [{ label: 'Front' }]).map(({ label, required }, index) => ({
    position: label,
    label,
    required: required === true || (index === 0 && required !== false),
  }));
  return normaliseProductType({ ...given, id: 'ptype_recipe0_check', slots, createdBy: 'recipe' });
}

/** What a product is checked against. */
export interface ProductScope {
  checker: Checker;
  designs: readonly RecipeDesign[];
  types: ReadonlyMap<string, ProductTypeRecord | null>;
}

export function checkProduct(scope: ProductScope, value: unknown, path: string): void {
  const { checker } = scope;
  const product = checker.obj(value, path, 'A product');
  if (!product) return;
  checker.only(product, PRODUCT_KEYS, path, 'product');
  const name = checker.str(product, 'name', path, { required: true, max: 140 });
  const type = checker.str(product, 'productType', path, { required: true, max: 40 });
  const artwork = checker.obj(product.artwork, `${path}.artwork`, 'A product’s artwork');
  checkOptions(checker, product, path);
  checkSale(checker, product, path);
  if (!name || !type || !artwork) return;
  const sides = Object.keys(artwork).filter((side) => checkArtwork(scope, { name, artwork, side, path }));
  if (!sides.length)
    checker.error(`${path}.artwork`, 'MISSING', `“${name}” needs at least one design, for its front.`);
  checkSides(scope, { name, type, sides, path });
  const maker = MAKERS.get(product.fulfillmentPreference);
  const message = `“${name}” is meant to be made by ${maker}. Nothing is sent there: set it up from the product afterwards.`;
  if (maker) checker.warn(`${path}.fulfillmentPreference`, 'PROVIDER_SETUP', message);
}

function checkOptions(checker: Checker, product: UnknownRecord, path: string): void {
  const options = checker.list(product.options, `${path}.options`, 'options', 3);
  for (const [index, value] of options.entries()) {
    const at = `${path}.options[${index}]`;
    const option = checker.obj(value, at, 'An option');
    if (!option) continue;
    checker.only(option, ['name', 'values'], at, 'option');
    const name = checker.str(option, 'name', at, { required: true, max: 60 }) ?? index + 1;
    const values = checker.list(option.values, `${at}.values`, 'values', 30);
    const isPlain = (one: unknown): boolean => typeof one === 'string' || typeof one === 'number';
    if (!values.length) {
      const message = `The option “${name}” needs its values, like ["10", "25", "50"].`;
      checker.error(`${at}.values`, 'MISSING', message);
    } else if (!values.every(isPlain))
      checker.error(`${at}.values`, 'WRONG_TYPE', 'Option values should be text.');
  }
}

function checkSale(checker: Checker, product: UnknownRecord, path: string): void {
  checker.num(product, 'price', path, { min: 0, max: 100_000 });
  const currency = checker.str(product, 'currency', path, { max: 3 });
  if (currency && !/^[A-Z]{3}$/.test(currency))
    checker.error(`${path}.currency`, 'BAD_VALUE', 'currency should be a three-letter code like USD.');
  checker.oneOf(product, 'fulfillmentPreference', path, PREFERENCES);
  checkWords(checker, product, path, 'personalization', { instructions: 256, variables: 0 });
  checkWords(checker, product, path, 'listing', { title: 140, description: 10_000, tags: 0 });
}

/** Checks a part of a product that holds texts of these lengths, and lists for which there is none. */
function checkWords(
  checker: Checker,
  product: UnknownRecord,
  path: string,
  part: string,
  lengths: Readonly<Record<string, number>>,
): void {
  if (product[part] == null) return;
  const at = `${path}.${part}`;
  const given = checker.obj(product[part], at, part);
  if (!given) return;
  checker.only(given, Object.keys(lengths), at, part);
  for (const [key, max] of Object.entries(lengths)) {
    if (max) checker.str(given, key, at, { max, reference: true });
    else checker.list(given[key], `${at}.${key}`, key);
  }
}

interface Artwork {
  name: string;
  artwork: UnknownRecord;
  side: string;
  path: string;
}

/** Whether a side names a design in the right form; whether the recipe has it is told besides. */
function checkArtwork({ checker, designs }: ProductScope, { name, artwork, side, path }: Artwork): boolean {
  const at = `${path}.artwork.${side}`;
  const [, key, page] = ARTWORK.exec(String(artwork[side])) ?? [];
  if (!key || isRecord(artwork[side])) {
    const form = 'like “invitation” or “invitation:2” for its second page.';
    const message = `The ${side} artwork should name a design of this recipe, ${form}`;
    checker.error(at, 'BAD_REFERENCE', message);
    return false;
  }
  const design = designs.find((one) => one.key === key);
  const count = design?.pages.length ?? 0;
  const puts = `“${name}” puts “${key}” on its ${side}, but this recipe has no design with that key.`;
  if (!design) checker.error(at, 'BAD_REFERENCE', `${puts} A recipe can only use designs it defines.`);
  else if (Number(page) > count)
    checker.error(
      at,
      'BAD_REFERENCE',
      `“${name}” uses page ${page} of “${design.name}”, which has ${count}.`,
    );
  return true;
}

interface SidesOf {
  name: string;
  type: string;
  sides: readonly string[];
  path: string;
}

function checkSides({ checker, types }: ProductScope, { name, type, sides, path }: SidesOf): void {
  const builtin = BUILTIN_PRODUCT_TYPES.find(({ id }) => id === type);
  if (!builtin && !types.has(type)) {
    const message = `“${name}” uses the product type “${type}”, which is neither built in nor defined in this recipe.`;
    return checker.error(`${path}.productType`, 'BAD_PRODUCT', message);
  }
  const {
    kind,
    slots,
    name: typeName,
  } = builtin ?? types.get(type) ?? { kind: 'digital', slots: [], name: '' };
  if (kind !== 'physical' || !slots.length) return;
  const positions = slots.map(({ position }) => position);
  for (const side of sides) {
    if (positions.includes(side)) continue;
    const message = `A ${typeName} has no “${side}”; its sides are ${positions.join(', ')}.`;
    checker.error(`${path}.artwork.${side}`, 'BAD_REFERENCE', message);
  }
  for (const { position, label, required } of slots) {
    if (!required || sides.includes(position)) continue;
    const message = `“${name}” needs a design for its ${label.toLowerCase()} (artwork.${position}).`;
    checker.error(`${path}.artwork`, 'MISSING', message);
  }
}
