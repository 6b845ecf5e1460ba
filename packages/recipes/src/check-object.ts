import { MOST_CHARACTERS } from '@vantelle/design-format/limits';
import type { UnknownRecord } from '@vantelle/design-format/records';
import type { Checker } from './checker.ts';
import { readWeight } from './font-faces.ts';
import { ALIGNS, DEEPEST, PATH_DATA, type RecipeObject } from './types.ts';

type ObjectType = RecipeObject['type'];

interface ObjectKind {
  /** What messages call it. */
  word: string;
  needs: readonly string[];
  may: readonly string[];
}

const PAINT = ['fill', 'stroke', 'strokeWidth'];
const TEXT_LOOKS = ['font', 'color', 'weight', 'italic', 'align', 'lineHeight', 'letterSpacing'];

/** What each kind of object says, beside `type` and what all may say. */
export const OBJECT_KINDS: Readonly<Record<ObjectType, ObjectKind>> = {
  text: { word: 'text', needs: ['text', 'width', 'size'], may: TEXT_LOOKS },
  rect: { word: 'rectangle', needs: ['width'], may: ['height', ...PAINT, 'cornerRadius'] },
  ellipse: { word: 'ellipse', needs: ['width'], may: ['height', ...PAINT] },
  circle: { word: 'circle', needs: ['width'], may: PAINT },
  line: { word: 'line', needs: ['x2', 'y2'], may: ['stroke', 'strokeWidth'] },
  path: { word: 'shape', needs: ['d', 'width'], may: ['height', ...PAINT] },
  image_placeholder: { word: 'picture placeholder', needs: ['width'], may: ['height', 'label'] },
  group: { word: 'group', needs: [], may: ['objects'] },
};

const SHARED = ['id', 'name', 'x', 'y', 'rotation', 'opacity'];

type Check = (
  checker: Checker,
  object: UnknownRecord,
  key: string,
  path: string,
  required: boolean,
) => unknown;

const number =
  (min?: number, max?: number): Check =>
  (checker, object, key, path, required) =>
    checker.num(object, key, path, { required, min, max });

const words =
  (max: number, reference = false): Check =>
  (checker, object, key, path, required) =>
    checker.str(object, key, path, { required, max, reference });

const colour: Check = (checker, object, key, path) => checker.color(object, key, path);

const weight: Check = (checker, object, key, path) => {
  const read = readWeight(object[key] ?? 'normal');
  const message = `${key} should be one like normal, semibold or bold, or a number from 100 to 900.`;
  return read ?? checker.error(`${path}.${key}`, 'BAD_VALUE', message);
};

const pathData: Check = (checker, object, key, path, required) => {
  const d = checker.str(object, key, path, { required, max: Infinity, reference: true });
  if (d === undefined || (PATH_DATA.test(d) && /^\s*m/i.test(d))) return d;
  const message = 'The path data in d should be SVG commands and numbers only, and begin with M.';
  return checker.error(`${path}.${key}`, 'BAD_PATH', message);
};

/** Farther than any page reaches, in any unit. */
const FAR = 100_000;
const place = number(-FAR, FAR);
const length = number(0, FAR);

/** How each property is read, whichever object has it. */
const CHECKS: Readonly<Record<string, Check>> = {
  id: words(100),
  name: words(200, true),
  x: place,
  y: place,
  rotation: place,
  opacity: number(0, 1),
  width: length,
  height: length,
  x2: place,
  y2: place,
  text: words(MOST_CHARACTERS, true),
  font: words(200),
  size: number(0.1, 10_000),
  color: colour,
  weight,
  italic: (checker, object, key, path) => checker.oneOf(object, key, path, [true, false]),
  align: (checker, object, key, path) => checker.oneOf(object, key, path, ALIGNS),
  lineHeight: number(0.1, 10),
  letterSpacing: number(-1000, 1000),
  fill: colour,
  stroke: colour,
  strokeWidth: number(0, 1000),
  cornerRadius: length,
  label: words(200),
  d: pathData,
};

/** A recipe whose groups stand deeper in groups than anything here follows. */
export class TooDeep extends Error {}

/** What the objects of one design share while they are checked. */
export interface ObjectScope {
  checker: Checker;
  /** The ids of the objects so far. */
  ids: Set<string>;
}

/** An object as it can be built, or undefined; `depth` counts the groups round it. */
export function checkObject(
  scope: ObjectScope,
  value: unknown,
  path: string,
  depth = 0,
): RecipeObject | undefined {
  if (depth > DEEPEST) throw new TooDeep();
  const { checker } = scope;
  const object = checker.obj(value, path, 'An object');
  if (!object) return undefined;
  const type = String(object.type);
  if (!Object.hasOwn(OBJECT_KINDS, type)) {
    const kinds = Object.keys(OBJECT_KINDS).join(', ');
    const message = `“${type.slice(0, 40)}” is not a kind of object a recipe can have; use ${kinds}.`;
    return checker.error(`${path}.type`, 'UNSUPPORTED_OBJECT', message);
  }
  const { word, needs, may } = OBJECT_KINDS[type as ObjectType];
  const known = [...SHARED, ...needs, ...may];
  checker.only(object, ['type', ...known], path, word);
  const checked: UnknownRecord = { type, x: 0, y: 0 };
  for (const key of known) {
    const read = CHECKS[key]?.(checker, object, key, path, needs.includes(key));
    if (read !== undefined && object[key] !== undefined) checked[key] = read;
  }
  noteId(scope, checked.id, path);
  if (type === 'group') checked.objects = checkObjects(scope, object, path, depth + 1);
  return checked as unknown as RecipeObject;
}

function noteId({ checker, ids }: ObjectScope, id: unknown, path: string): void {
  if (typeof id !== 'string') return;
  if (ids.has(id)) checker.error(`${path}.id`, 'DUPLICATE_ID', `Two objects are both called “${id}”.`);
  ids.add(id);
}

/** The objects of a page or group that can be built. */
export function checkObjects(
  scope: ObjectScope,
  holder: UnknownRecord,
  path: string,
  depth = 0,
): RecipeObject[] {
  return scope.checker
    .list(holder.objects, `${path}.objects`, depth ? 'A group’s objects' : 'A page’s objects')
    .map((object, index) => checkObject(scope, object, `${path}.objects[${index}]`, depth))
    .filter((object) => object !== undefined);
}
