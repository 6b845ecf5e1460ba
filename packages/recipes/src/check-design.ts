import { MOST_LISTED } from '@vantelle/design-format/limits';
import { line } from '@vantelle/design-format/record-fields';
import type { UnknownRecord } from '@vantelle/design-format/records';
import { BRACED, VARIABLE_ID } from '@vantelle/design-format/variables/variables';
import { checkObjects } from './check-object.ts';
import type { Checker } from './checker.ts';
import {
  KEY,
  SIDES,
  type RecipeDesign,
  type RecipeObject,
  type RecipePage,
  type RecipeUnit,
  type RecipeVariable,
} from './types.ts';

const UNITS = Object.keys(SIDES) as RecipeUnit[];
const DESIGN_KEYS = ['key', 'name', 'width', 'height', 'unit', 'pages', 'variables'];
const VARIABLE_KEYS = ['id', 'label', 'type', 'required', 'default', 'maxLength', 'options'];

/** A design as it can be built, or undefined; `keys` holds those of the designs before it. */
export function checkDesign(
  checker: Checker,
  value: unknown,
  path: string,
  keys: Set<string>,
): RecipeDesign | undefined {
  const design = checker.obj(value, path, 'A design');
  if (!design) return undefined;
  checker.only(design, DESIGN_KEYS, path, 'design');
  const key = checkKey(checker, design, path, keys);
  const name = checker.str(design, 'name', path, { required: true, max: 120 });
  if (design.unit == null) checker.error(`${path}.unit`, 'MISSING', 'unit is missing: in, cm, mm or px.');
  const unit = checker.oneOf(design, 'unit', path, UNITS) ?? 'in';
  const [width, height] = (['width', 'height'] as const).map((side) =>
    checkSide(checker, design, path, side, unit),
  );
  const pages = checkPages(checker, design, path);
  const variables = checkVariables(checker, design, path);
  checkPlaceholders(checker, pages, variables, path);
  if (!key || !name || !width || !height) return undefined;
  return { key, name, width, height, unit, pages, ...(variables.length > 0 && { variables }) };
}

function checkKey(
  checker: Checker,
  design: UnknownRecord,
  path: string,
  keys: Set<string>,
): string | undefined {
  const key = checker.str(design, 'key', path, { required: true, max: 40 });
  if (!key) return undefined;
  const at = `${path}.key`;
  if (!KEY.test(key)) {
    const message = `The design key “${key}” should be lower case letters, digits, - or _.`;
    checker.error(at, 'BAD_VALUE', message);
  }
  if (keys.has(key)) checker.error(at, 'DUPLICATE_ID', `Two designs are both called “${key}”.`);
  keys.add(key);
  return key;
}

function checkSide(
  checker: Checker,
  design: UnknownRecord,
  path: string,
  side: 'width' | 'height',
  unit: RecipeUnit,
): number | undefined {
  const length = checker.num(design, side, path, { required: true });
  const [least, most] = SIDES[unit];
  if (length === undefined || (length >= least && length <= most)) return length;
  const wrong = `A ${side} of ${length} ${unit} is not a size Vantelle can make`;
  const message = `${wrong}; use between ${least} and ${most} ${unit}.`;
  return checker.error(`${path}.${side}`, 'BAD_DIMENSIONS', message);
}

function checkPages(checker: Checker, design: UnknownRecord, path: string): RecipePage[] {
  const at = `${path}.pages`;
  const pages = checker.list(design.pages, at, 'pages', MOST_LISTED.pages);
  if (!pages.length) checker.error(at, 'MISSING', 'A design needs at least one page.');
  const scope = { checker, ids: new Set<string>() };
  return pages.flatMap((value, index) => {
    const pagePath = `${at}[${index}]`;
    const page = checker.obj(value, pagePath, 'A page');
    if (!page) return [];
    checker.only(page, ['background', 'objects'], pagePath, 'page');
    const background = checker.color(page, 'background', pagePath);
    return [{ ...(background && { background }), objects: checkObjects(scope, page, pagePath) }];
  });
}

function checkVariables(checker: Checker, design: UnknownRecord, path: string): RecipeVariable[] {
  const found = new Map<string, RecipeVariable>();
  const given = checker.list(design.variables, `${path}.variables`, 'variables', MOST_LISTED.questions);
  for (const [index, value] of given.entries()) {
    const at = `${path}.variables[${index}]`;
    const variable = checkVariable(checker, value, at);
    if (!variable) continue;
    const { id } = variable;
    if (found.has(id)) checker.error(at, 'DUPLICATE_ID', `The variable “${id}” is defined twice.`);
    else found.set(id, variable);
  }
  return [...found.values()];
}

function checkVariable(checker: Checker, value: unknown, path: string): RecipeVariable | undefined {
  const given = checker.obj(value, path, 'A variable');
  if (!given) return undefined;
  checker.only(given, VARIABLE_KEYS, path, 'variable');
  const id = checker.str(given, 'id', path, { required: true, max: 40 });
  const label = checker.str(given, 'label', path, { required: true, max: 80 });
  if (!id || !label) return undefined;
  if (!VARIABLE_ID.test(id)) {
    const rule = 'should start with a letter and use lower case letters, digits and _.';
    return checker.error(`${path}.id`, 'BAD_VARIABLE', `The variable id “${id}” ${rule}`);
  }
  const type = checker.oneOf(given, 'type', path, ['text', 'dropdown'] as const);
  const example = checker.str(given, 'default', path, { reference: true });
  const maxLength = checker.num(given, 'maxLength', path, { min: 1, max: 500 });
  const options = checker
    .list(given.options, `${path}.options`, 'options', MOST_LISTED.answers)
    .map((option) => line(option, 60))
    .filter(Boolean);
  if (type === 'dropdown' && !options.length)
    checker.error(`${path}.options`, 'BAD_VARIABLE', `The dropdown “${id}” needs its options.`);
  return {
    id,
    label,
    ...(type && { type }),
    ...(given.required !== undefined && { required: given.required === true }),
    ...(example && { default: example }),
    ...(maxLength && { maxLength }),
    ...(options.length > 0 && { options }),
  };
}

const textsIn = (objects: readonly RecipeObject[]): string[] =>
  objects.flatMap((object) => {
    if (object.type === 'group') return textsIn(object.objects);
    return object.type === 'text' && object.text ? [object.text] : [];
  });

function checkPlaceholders(
  checker: Checker,
  pages: readonly RecipePage[],
  variables: readonly RecipeVariable[],
  path: string,
): void {
  const texts = pages.flatMap(({ objects }) => textsIn(objects));
  const written = new Set(texts.flatMap((text) => [...text.matchAll(BRACED)].map(([, id]) => id!.trim())));
  const at = `${path}.variables`;
  for (const id of written) {
    if (variables.some((variable) => variable.id === id)) continue;
    checker.error(at, 'UNKNOWN_VARIABLE', `A text says {{${id}}}, but the design has no variable “${id}”.`);
  }
  for (const { id } of variables)
    if (!written.has(id)) checker.warn(at, 'UNUSED_VARIABLE', `No text uses the variable “${id}”.`);
}
