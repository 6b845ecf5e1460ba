/*
 * Boils a recipe down to the names, sizes and counts that a person sees before it is made. Each
 * design is summarised by itself, and the left-out counts are handed on unchanged.
 */
import type { LeftOut } from './read-recipe.ts';
import type { Recipe, RecipeDesign, RecipeObject } from './types.ts';

/** What a recipe makes, for the person to look at before it is made. */
export interface RecipeSummary {
  title: string;
  designs: DesignSummary[];
  collection: string | null;
  leftOut: LeftOut;
}

export interface DesignSummary {
  name: string;
  /** Such as "5 × 7 in". */
  size: string;
  pages: number;
  texts: number;
  shapes: number;
  placeholders: number;
  variables: number;
  /** What buyers are asked, each with an example where the recipe has one. */
  fields: { label: string; example: string }[];
}

export const summariseRecipe = ({ title, designs, collection }: Recipe, leftOut: LeftOut): RecipeSummary => ({
  title: title ?? designs[0]?.name ?? 'Recipe',
  designs: designs.map(summariseDesign),
  collection: collection ?? null,
  leftOut,
});

function summariseDesign({ name, width, height, unit, pages, variables = [] }: RecipeDesign): DesignSummary {
  // Number drops the zeros that toFixed adds: 5 becomes “5.000” and then 5 again, while 8.26772
  // becomes 8.268.
  const [wide, high] = [width, height].map((side) => Number(side.toFixed(3)));
  const counts = { texts: 0, shapes: 0, placeholders: 0 };
  // A group isn't counted itself, only what lies in it, at any depth.
  const count = (object: RecipeObject): void => {
    if (object.type === 'group') object.objects.forEach(count);
    else if (object.type === 'text') counts.texts += 1;
    else if (object.type === 'image_placeholder') counts.placeholders += 1;
    else counts.shapes += 1;
  };
  for (const { objects } of pages) objects.forEach(count);
  // A field's example is the variable's default or, if that is missing or empty, its first option.
  return {
    name,
    size: `${wide} × ${high} ${unit}`,
    pages: pages.length,
    ...counts,
    variables: variables.length,
    fields: variables.map(({ label, default: example, options }) => ({
      label,
      example: example || options?.[0] || '',
    })),
  };
}
