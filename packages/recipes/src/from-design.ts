import { readPrintSize, type Size } from '@vantelle/design-format/print/print';
import { line } from '@vantelle/design-format/record-fields';
import { list, numberBetween, record, text } from '@vantelle/design-format/records';
import type { DesignDocument, Page } from '@vantelle/design-format/types';
import { shownSize } from '@vantelle/design-format/sizes/screen-size';
import { elements, placeholdersIn, VARIABLE_ID } from '@vantelle/design-format/variables/variables';
import { pointsIn } from './build.ts';
import { objectsOf } from './from-element.ts';
import { plainWords } from './plain-words.ts';
import { recipeColour } from './recipe-colour.ts';
import {
  RECIPE_VERSION,
  SIDES,
  type Recipe,
  type RecipePage,
  type RecipeUnit,
  type RecipeVariable,
} from './types.ts';
import { rounded, type Losses, type Writing } from './writing.ts';

/** A recipe from which a design can be made again, and what it doesn't say of it. */
export interface WrittenRecipe {
  recipe: Recipe;
  losses: Losses;
}

const DECIMALS: Readonly<Record<RecipeUnit, number>> = { in: 3, cm: 2, mm: 2, px: 1 };

/** The pixels that people read, or those of the canvas where no recipe may have so many. */
function recipePixels(document: DesignDocument): Size {
  const shown = shownSize(document);
  return Math.max(shown.width, shown.height) <= SIDES.px[1] ? shown : document;
}

/** Describes a design as a recipe; `fontName` tells the name of a font of the library. */
export function designToRecipe(
  document: DesignDocument,
  fontName: Writing['fontName'] = () => undefined,
): WrittenRecipe {
  const print = readPrintSize(document.print);
  const unit: RecipeUnit = print?.unit ?? 'px';
  const size = print ?? recipePixels(document);
  const [width, height] = [rounded(size.width, 3), rounded(size.height, 3)];
  const perUnit = document.width / size.width;
  const losses: Losses = {
    pictures: 0,
    backgroundPictures: 0,
    gradients: 0,
    effects: 0,
    curvedTexts: 0,
    other: 0,
  };
  const clips = elements(document).map(({ type, clipPath }) => type === 'image' && record(clipPath).id);
  const ids = new Set(elements(document).map(({ id }) => id));
  const filled = new Set(clips.filter((id) => id && ids.has(id)));
  const point = perUnit / pointsIn(unit);
  const page = { width: document.width, height: document.height };
  const writing: Writing = {
    unit: perUnit,
    point,
    page,
    decimals: DECIMALS[unit],
    losses,
    filled,
    fontName,
  };
  const name = text(document.name).slice(0, 120) || 'Design';
  const variables = variablesOf(document);
  const pages = document.pages.map((page) => pageOf(writing, page));
  const design = { key: 'design', name, width, height, unit, ...(variables.length && { variables }), pages };
  return { recipe: { version: RECIPE_VERSION, kind: 'design', title: name, designs: [design] }, losses };
}

function pageOf(writing: Writing, page: Page): RecipePage {
  if (page.backgroundImage) writing.losses.backgroundPictures += 1;
  const background = recipeColour(page.background) ?? (page.background ? undefined : 'transparent');
  const objects = page.elements.flatMap((element) => objectsOf(writing, element));
  return { ...(background && { background }), objects };
}

/** The design's questions, and one for each placeholder that has none: a recipe is refused without it. */
function variablesOf(document: DesignDocument): RecipeVariable[] {
  const found = new Map<string, RecipeVariable>();
  for (const variable of list(document.variables).map(record)) {
    const id = text(variable.id);
    if (VARIABLE_ID.test(id) && !found.has(id)) found.set(id, variableOf(id, variable));
  }
  for (const id of placeholdersIn(document)) if (!found.has(id)) found.set(id, variableOf(id, {}));
  return [...found.values()];
}

function variableOf(id: string, variable: Record<string, unknown>): RecipeVariable {
  const label = plainWords(text(variable.label)).slice(0, 80) || id.replaceAll('_', ' ');
  const example = text(variable.default_value).slice(0, 200);
  const most = variable.max_length ? numberBetween(Number(variable.max_length), 1, 500, 500) : 0;
  const options = list(variable.allowed_options)
    .map((option) => line(option, 60))
    .filter(Boolean);
  return {
    id,
    label,
    ...(variable.type === 'dropdown' && options.length > 0 && { type: 'dropdown', options }),
    ...(variable.required === true && { required: true }),
    ...(example && { default: example }),
    ...(most > 0 && { maxLength: most }),
  };
}
