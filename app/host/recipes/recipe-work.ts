import { buildRecipeDocument, type BuiltRecipe } from '@vantelle/recipes/build';
import { fontLookup, type RecipeFont } from '@vantelle/recipes/font-faces';
import { parseRecipe } from '@vantelle/recipes/read-recipe';
import { summariseRecipe } from '@vantelle/recipes/summary';
import type { CheckedRecipe } from '@vantelle/host-bridge';
import { measureWords } from './measure-words.ts';

/** A recipe to read, and whether its designs are wanted, too. */
export interface RecipeWork {
  text: string;
  /** Those of the library, with their files where designs are wanted. */
  fonts: (RecipeFont & { file?: string | null })[];
  build: boolean;
}

export interface RecipeOutcome extends CheckedRecipe {
  designs: BuiltRecipe[];
}

/** What stands for a font that the library lacks, the best first. */
const COMMON = ['Lato', 'Open Sans', 'Roboto', 'Montserrat', 'Poppins', 'Nunito', 'Source Sans Pro'];

/** Nobody mends more at a time, and a broken recipe may have millions. */
const MOST_ISSUES = 100;

/** No product is made of a recipe, so what is only to be known about one tells nobody anything. */
const isOfProduct = ({ path }: { path: string }): boolean =>
  /^(?:recipe \d+: )?(?:products|productTypes)\b/.test(path);

export function workOn({ text, fonts, build }: RecipeWork): RecipeOutcome {
  const font = fontLookup(fonts);
  const { recipe, issues, leftOut } = parseRecipe(text, (name) => font(name) !== undefined);
  if (!recipe) {
    const errors = issues.filter(({ severity }) => severity === 'error');
    return { summary: null, issues: errors.slice(0, MOST_ISSUES), designs: [] };
  }
  const fallbackFont = COMMON.find((name) => font(name)) ?? 'Helvetica';
  const widthOf = measureWords(fonts);
  const designs = build
    ? recipe.designs.map((design) => buildRecipeDocument(design, { font, fallbackFont, widthOf }))
    : [];
  const told = issues.filter((issue) => !isOfProduct(issue)).slice(0, MOST_ISSUES);
  return { summary: summariseRecipe(recipe, leftOut), issues: told, designs };
}
