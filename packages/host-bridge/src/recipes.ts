import type { LeftOut } from '@vantelle/design-format/recipe/read-recipe';
import type { RecipeSummary } from '@vantelle/design-format/recipe/summary';
import type { RecipeIssue } from '@vantelle/design-format/recipe/types';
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
  /** Reads what the person pasted and makes nothing. */
  'recipe:check': (text: string) => CheckedRecipe | Refusal;
  /** Makes all designs of a recipe, or none. */
  'recipe:import': (text: string) => MadeRecipe | Refusal;
};

export const recipeOperations = {
  recipes: { check: 'recipe:check', import: 'recipe:import' },
} as const;
