import type { LeftOut } from '@vantelle/recipes/read-recipe';
import type { RecipeSummary } from '@vantelle/recipes/summary';
import type { RecipeIssue } from '@vantelle/recipes/types';
import type { Refusal } from './contract.ts';

/** What a recipe would make; no summary when errors stand in its way. */
export interface CheckedRecipe {
  summary: RecipeSummary | null;
  issues: RecipeIssue[];
}

/** What a recipe has made. */
export interface MadeRecipe {
  designIds: string[];
  /** The name of the collection that the designs are in. */
  collection: string | null;
  /** Fonts that the library lacks, by the names that the recipe uses. */
  substitutedFonts: string[];
  leftOut: LeftOut;
}

export type RecipeChannels = {
  /** Gives the host a part of a recipe's text. In one piece, a long text would hold up everything else that is said. */
  'recipe:add': (part: string, isFirst: boolean) => void;
  /** Reads the text and makes nothing. */
  'recipe:check': () => CheckedRecipe | Refusal;
  /** Makes all designs of the text that was checked last, or none. */
  'recipe:import': () => MadeRecipe | Refusal;
};

export const recipeOperations = {
  recipes: { add: 'recipe:add', check: 'recipe:check', import: 'recipe:import' },
} as const;
