/*
 * Turns pasted text into a recipe that can be built, or into issues that say why not. Text enters
 * at parseRecipe, which finds the JSON and picks out the recipes; readRecipe checks one of them,
 * and readSeveral joins the results when a reply holds more than one. A checker for each recipe
 * gathers the issues while its designs, product types and products are gone through in that order.
 * Expected failures come back with a null recipe, while exceptions of other kinds pass on to the
 * caller.
 */
import { MOST_DESIGNS } from '@vantelle/design-format/limits';
import { isRecord, list, type UnknownRecord } from '@vantelle/design-format/records';
import { checkDesign } from './check-design.ts';
import { TooDeep } from './check-object.ts';
import { checkProduct, checkProductType } from './check-products.ts';
import { Checker, TooManyIssues, tooMany } from './checker.ts';
import { jsonIn } from './json-in.ts';
import { RECIPE_PROMPT } from './prompt.ts';
import { warnOfEdges } from './page-edges.ts';
import { RECIPE_VERSION, type Recipe, type RecipeIssue, type RecipeObject } from './types.ts';

/** How many products and product types an older recipe describes besides its designs. */
export interface LeftOut {
  products: number;
  productTypes: number;
}

/** A recipe as it can be built, or null and at least one error that says why not. */
export interface ReadRecipe {
  recipe: Recipe | null;
  issues: RecipeIssue[];
  leftOut: LeftOut;
}

/** Whether the library has a font of this name. */
export type KnowsFont = (name: string) => boolean;

const KEYS = ['version', 'kind', 'title', 'designs', 'collection', 'productTypes', 'products'];
/**
 * Refusals share this one object, so nobody may change its counts.
 */
const LEFT_OUT: LeftOut = { products: 0, productTypes: 0 };

const refusal = (code: string, message: string): ReadRecipe => ({
  recipe: null,
  issues: [{ path: '', code, severity: 'error', message }],
  leftOut: LEFT_OUT,
});

/** How the prompt begins, by which it is known when it comes back in place of an answer. */
const PROMPT_HEAD = RECIPE_PROMPT.slice(0, RECIPE_PROMPT.indexOf('\n'));

/**
 * Has no version number, so that a recipe of another version is still picked out and readRecipe
 * can name the version as the trouble.
 */
const FAMILY = 'vantelle.recipe';

/** Reads whatever somebody pasted as a recipe. */
export function parseRecipe(text: string, knowsFont?: KnowsFont): ReadRecipe {
  // It holds an example.
  if (text.trimStart().startsWith(PROMPT_HEAD))
    return refusal(
      'IS_PROMPT',
      'This is the prompt itself. Paste it into your AI assistant, say what you want, and bring its answer here.',
    );
  const { values: found, trouble } = jsonIn(text, (part) => part.includes(FAMILY));
  // An answer may wrap its recipes in an array. One level is opened: [a, b] gives a and b, and an
  // empty array counts as no recipe.
  const values = found.flat();
  const recipes = values.filter(isRecord).filter(({ version }) => String(version).startsWith(FAMILY));
  if (trouble) return refusal('NOT_JSON', trouble);
  if (!values.length)
    return refusal(
      'NOT_JSON',
      'There is no recipe in this text. Copy all that the AI wrote, from the first { to the last }, and paste it again.',
    );
  // The designs of all recipes count together, because readSeveral would join them into one
  // recipe.
  const count = recipes.reduce((sum, { designs }) => sum + list(designs).length, 0);
  if (count > MOST_DESIGNS)
    return refusal(
      'TOO_MANY',
      `${tooMany(count, 'designs', MOST_DESIGNS)} Ask the AI for several recipes, and paste one at a time.`,
    );
  try {
    // Without a recipe among the values, the first value still goes to readRecipe for a fitting
    // refusal: WRONG_TYPE for the number 1, NOT_A_RECIPE for an object without a version.
    return recipes.length > 1
      ? readSeveral(recipes, knowsFont)
      : readRecipe(recipes[0] ?? values[0], knowsFont);
  } catch (failure) {
    // What nests without an end in a place where nothing may nest runs out of room before it is refused.
    if (!(failure instanceof TooDeep || failure instanceof RangeError)) throw failure;
    return refusal(
      'TOO_DEEP',
      'This recipe nests groups inside groups too deeply to read. Ask the AI to flatten its groups.',
    );
  }
}

/** Recipes of one reply are one with all their designs, unless two of these are versions of the same. */
function readSeveral(values: readonly unknown[], knowsFont?: KnowsFont): ReadRecipe {
  // Fonts are left out here and looked up once for the joined recipe; otherwise a font that two
  // recipes share would be reported twice.
  const parts = values.map((value) => readRecipe(value));
  // An issue at “designs[0].name” of the second recipe gets the path “recipe 2: designs[0].name”;
  // one with an empty path gets just “recipe 2”.
  const issues = parts.flatMap((part, index) =>
    part.issues.map((issue) => ({ ...issue, path: `recipe ${index + 1}${issue.path && `: ${issue.path}`}` })),
  );
  const sum = (key: keyof LeftOut): number => parts.reduce((total, part) => total + part.leftOut[key], 0);
  const leftOut = { products: sum('products'), productTypes: sum('productTypes') };
  const recipes = parts.flatMap(({ recipe }) => recipe ?? []);
  // One recipe that fails holds back the others too, but the issues of all are returned.
  if (recipes.length < parts.length) return { recipe: null, issues, leftOut };
  // Title, kind and collection are those of the first recipe; the others give only their designs.
  const recipe = { ...recipes[0]!, designs: recipes.flatMap(({ designs }) => designs) };
  // Designs clash only when key and name both agree.
  const names = recipe.designs.map(({ key, name }) => `${key} ${name}`);
  if (new Set(names).size < names.length)
    return refusal(
      'SEVERAL_RECIPES',
      `This text holds ${recipes.length} recipes for the same design. Paste only the one that you want.`,
    );
  const checker = new Checker();
  if (knowsFont) warnOfFonts(checker, recipe, knowsFont);
  return { recipe, issues: [...issues, ...checker.issues], leftOut };
}

function readRecipe(value: unknown, knowsFont?: KnowsFont): ReadRecipe {
  if (!isRecord(value)) return refusal('WRONG_TYPE', 'A recipe is one JSON object, which begins with {.');
  const { version } = value;
  // “vantelle.recipe.v2” is told apart as another version, while “vantelle.recipe.draft” isn't
  // taken for a recipe.
  if (version !== RECIPE_VERSION)
    return /^vantelle\.recipe\.v\d+$/.test(String(version))
      ? refusal(
          'UNSUPPORTED_VERSION',
          `This recipe is for another version of Vantelle. Ask the AI for a “${RECIPE_VERSION}” recipe.`,
        )
      : refusal('NOT_A_RECIPE', `This isn’t a recipe: its version should be “${RECIPE_VERSION}”.`);
  const checker = new Checker();
  // This must be the array that the checker adds to: what it holds when a check breaks off is
  // returned below.
  const { issues } = checker;
  // Counted from the raw value before the checks, so the numbers are there even if these break
  // off. Anything but an array counts as 0.
  const count = (key: keyof LeftOut): number => (Array.isArray(value[key]) ? value[key].length : 0);
  const leftOut = { products: count('products'), productTypes: count('productTypes') };
  try {
    const recipe = checkRecipe(checker, value);
    if (knowsFont) warnOfFonts(checker, recipe, knowsFont);
    // No issues at all count as sound. This is settled before the page edges are looked at, which
    // happens only in a recipe without errors.
    const isSound = issues.every(({ severity }) => severity === 'warning');
    if (isSound) warnOfEdges(checker, recipe);
    return { recipe: isSound ? recipe : null, issues, leftOut };
  } catch (failure) {
    // Too many issues end just this recipe's check; TooDeep and RangeError go on to parseRecipe,
    // which turns them into a refusal.
    if (!(failure instanceof TooManyIssues)) throw failure;
    return { recipe: null, issues, leftOut };
  }
}

/**
 * Returns a recipe even when errors were found, so the caller must look at the checker's issues
 * before using it. Products and product types are checked but aren't part of the result.
 */
function checkRecipe(checker: Checker, value: UnknownRecord): Recipe {
  checker.only(value, KEYS, '', 'recipe');
  const [kind, title, collection] = ['kind', 'title', 'collection'].map((key) => checker.str(value, key, ''));
  const keys = new Set<string>();
  const given = checker.list(value.designs, 'designs', 'designs');
  if (!given.length) checker.error('designs', 'MISSING', 'A recipe needs at least one design.');
  // Paths take their index before undefined designs are dropped, so they match the places in the
  // pasted recipe.
  const designs = given
    .map((design, index) => checkDesign(checker, design, `designs[${index}]`, keys))
    .filter((design) => design !== undefined);
  const types = checker
    .list(value.productTypes, 'productTypes', 'productTypes')
    .map((type, index) => checkProductType(checker, type, `productTypes[${index}]`));
  // Products come last, because their check is given the designs and types that were read before.
  const scope = { checker, designs, types: new Map(types.filter((type) => type !== undefined)) };
  const products = checker.list(value.products, 'products', 'products');
  for (const [index, product] of products.entries()) checkProduct(scope, product, `products[${index}]`);
  return {
    version: RECIPE_VERSION,
    ...(kind && { kind }),
    ...(title && { title }),
    designs,
    ...(collection && { collection }),
  };
}

const fontsIn = (objects: readonly RecipeObject[]): string[] =>
  objects.flatMap((object) => {
    if (object.type === 'group') return fontsIn(object.objects);
    return object.type === 'text' && object.font ? [object.font] : [];
  });

function warnOfFonts(checker: Checker, { designs }: Recipe, knowsFont: KnowsFont): void {
  const objects = designs.flatMap(({ pages }) => pages.flatMap((page) => page.objects));
  // The set gives one warning for each font name, however many texts use it.
  for (const font of new Set(fontsIn(objects))) {
    const message = `“${font}” is not in your library, so another font is used.`;
    if (!knowsFont(font)) checker.warn('', 'UNKNOWN_FONT', message);
  }
}
