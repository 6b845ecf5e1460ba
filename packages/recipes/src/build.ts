import { isBoldWeight } from '@vantelle/design-format/fonts/bold-weight';
import { freshId } from '@vantelle/design-format/documents/fresh-id';
import { canvasSizeFor, isPrintUnit, PER_INCH, type Size } from '@vantelle/design-format/print/print';
import type { DesignDocument, Page, PrintSize, Variable } from '@vantelle/design-format/types';
import type { ElementSetting, WordWidth } from './element-setting.ts';
import { elementsOf } from './elements.ts';
import type { FontLookup } from './font-faces.ts';
import { makeRoom } from './text-room.ts';
import type { RecipeDesign, RecipePage, RecipeUnit, RecipeVariable } from './types.ts';

export interface BuildOptions {
  font: FontLookup;
  /** For texts that name no font, or one that the library lacks. */
  fallbackFont: string;
  newId?(): string;
  /** Without it, words that are too long for their boxes stick out. */
  widthOf?: WordWidth;
}

export interface BuiltRecipe {
  document: DesignDocument;
  /** The fonts that another one stands for, as the recipe names them. */
  substituted: string[];
}

const DPI = 300;

/** How many points make one unit of a design; null where a point is one of its pixels. */
export const pointsIn = (unit: RecipeUnit): number => (unit === 'px' ? 1 : 72 / PER_INCH[unit]);

/** The document of a design that a recipe describes. */
export function buildRecipeDocument(design: RecipeDesign, options: BuildOptions): BuiltRecipe {
  const { name, width, height, unit, variables = [] } = design;
  const canvas = wholePixels(canvasSizeFor(width, height, unit, DPI));
  const perUnit = canvas.width / width;
  const fonts: Record<string, string> = {};
  const substituted = new Set<string>();
  const setting: ElementSetting = {
    unit: perUnit,
    point: perUnit / pointsIn(unit),
    newId: options.newId ?? (() => freshId('el')),
    widthOf: options.widthOf ?? (() => 0),
    font(wanted, look) {
      const found = wanted === undefined ? undefined : options.font(wanted, look);
      if (wanted !== undefined && !found) substituted.add(wanted);
      const font = found ?? options.font(options.fallbackFont, look);
      if (font?.ref) fonts[font.family] = font.ref;
      return font ?? plainFont(options.fallbackFont, look);
    },
  };
  const print: PrintSize | null = isPrintUnit(unit) ? { width, height, unit } : null;
  const pages = design.pages.map((page, index) => buildPage(setting, page, index, print !== null));
  const document: DesignDocument = {
    name,
    ...canvas,
    unit: 'px',
    dpi: DPI,
    bleed: false,
    bleed_value: 0,
    pages,
    fonts,
    ...(print && { print }),
    ...(!print && { screen: wholePixels({ width, height }) }),
    ...(variables.length > 0 && { variables: variables.map(buildVariable) }),
  };
  return { document, substituted: [...substituted] };
}

const wholePixels = ({ width, height }: Size): Size => ({
  width: Math.max(1, Math.round(width)),
  height: Math.max(1, Math.round(height)),
});

const plainFont = (family: string, { weight = 400, italic = false }: Parameters<FontLookup>[1] & object) => ({
  family,
  bold: isBoldWeight(weight),
  slanted: italic,
});

function buildPage(
  setting: ElementSetting,
  { background, objects }: RecipePage,
  index: number,
  isPrinted: boolean,
): Page {
  const elements = objects.flatMap((object) => elementsOf(setting, object));
  makeRoom(elements, setting.widthOf);
  const paper = background ?? (isPrinted ? '#ffffff' : 'transparent');
  return {
    page_num: index + 1,
    elements,
    background: paper === 'transparent' ? null : paper,
    backgroundImage: null,
  };
}

function buildVariable(variable: RecipeVariable): Variable {
  const { id, label, type = 'text', required = false, maxLength, default: example, options } = variable;
  return {
    id,
    label,
    type,
    required,
    ...(maxLength && { max_length: maxLength }),
    ...(example && { default_value: example }),
    ...(type === 'dropdown' && options && { allowed_options: options }),
  };
}
