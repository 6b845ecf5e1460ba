export { RecipeDraft } from './recipe-draft.ts';

/** The sheet in which a recipe becomes designs. */
export const RECIPE_SHEET = async () => (await import('./recipe-sheet.component.ts')).RecipeSheet;
