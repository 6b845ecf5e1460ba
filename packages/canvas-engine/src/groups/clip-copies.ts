import type { SceneCanvas, SceneObject } from '../contracts.ts';
import { type Group, util } from '../scene.ts';
import { setChanged } from '../texts/set-changed.ts';

/** What gives a cut-out its form, by the name that masks and cut-outs share. Its place is copied apart. */
const FORM = [
  'width',
  'height',
  'rx',
  'ry',
  'radius',
  'startAngle',
  'endAngle',
  'points',
  'x1',
  'y1',
  'x2',
  'y2',
  'fillRule',
  'strokeWidth',
  'fontFamily',
  'fontSize',
  'fontWeight',
  'fontStyle',
  'lineHeight',
  'charSpacing',
  'textAlign',
  'underline',
  'overline',
  'linethrough',
  'styles',
  'spacing',
  'reverse',
  'effect',
  'range',
  'smallFont',
  'largeFont',
  'distortLean',
  'distortSlant',
  'pathAlign',
  'pathStartOffset',
  'pathSide',
];

const PLACE = [
  'originX',
  'originY',
  'left',
  'top',
  'angle',
  'scaleX',
  'scaleY',
  'skewX',
  'skewY',
  'flipX',
  'flipY',
];

/** Whom each cut-out in the list belongs to: it has to be drawn again. */
const owners = new WeakMap<object, SceneObject>();

const membersOf = (object: SceneObject): SceneObject[] =>
  object.isType('group', 'activeSelection') ? (object as Group).getObjects() : [];

/**
 * Lists the cut-outs on the page, in groups too, by the id of their mask, and keeps the list as the window's
 * `clipPaths` for {@link syncClipCopies}. Where one mask cuts several objects, the topmost counts.
 */
export function indexClipCopies(canvas: SceneCanvas): Record<string, SceneObject> {
  const copies: Record<string, SceneObject> = {};
  const add = (object: SceneObject): void => {
    const copy = object.clipPath as SceneObject | undefined;
    if (copy?.id) {
      copies[copy.id] = copy;
      owners.set(copy, object);
    }
    membersOf(object).forEach(add);
  };
  canvas.getObjects().forEach(add);
  window.clipPaths = copies;
  return copies;
}

/**
 * Gives the cut-outs made from these masks, and from masks in these groups, the masks' present form and place, and
 * marks what they cut for redrawing. True when there was one; the caller redraws.
 */
export function syncClipCopies(masks: readonly SceneObject[]): boolean {
  let found = false;
  for (const mask of masks) {
    const copy = mask.id ? window.clipPaths?.[mask.id] : undefined;
    if (followsMask(copy)) {
      copyForm(mask, copy);
      copyPlace(mask, copy);
      owners.get(copy)?.set('dirty', true);
      found = true;
    }
    if (syncClipCopies(membersOf(mask))) found = true;
  }
  return found;
}

/** The mask among an object's neighbours that cuts it out. */
export function maskBelow(object: SceneObject): SceneObject | null {
  const copy = object.clipPath as SceneObject | undefined;
  if (!copy?.id || !copy.absolutePositioned) return null;
  const neighbours = ((object.parent ?? object.canvas) as SceneCanvas | undefined)?.getObjects() ?? [];
  return neighbours.find((other) => other !== object && other.id === copy.id) ?? null;
}

/** Cut-outs that are placed on the page follow their mask; one that is placed in what it cuts has no mask here. */
const followsMask = (copy: SceneObject | undefined): copy is SceneObject => !!copy?.absolutePositioned;

function copyForm(mask: SceneObject, copy: SceneObject): void {
  const values = Object.fromEntries(FORM.filter((key) => key in mask).map((key) => [key, mask.get(key)]));
  setChanged(copy, structuredClone(values));
  const [text, copiedText] = [mask, copy] as (SceneObject & {
    text?: string;
    setText?(text: string): void;
  })[];
  if (text!.text !== copiedText!.text)
    if (copiedText!.setText) copiedText!.setText(text!.text!);
    else copiedText!.set({ text: text!.text });
  // A shape's path is data with its own middle, a text's path is an object that is only ever replaced.
  for (const key of ['path', 'pathOffset']) if (key in mask) copy.set(key, mask.get(key));
  const copies = membersOf(copy);
  membersOf(mask).forEach((member, index) => {
    if (copies[index]) {
      copyForm(member, copies[index]);
      setChanged(copies[index], placeOf(member));
    }
  });
}

const placeOf = (object: SceneObject): Record<string, unknown> =>
  Object.fromEntries(PLACE.map((key) => [key, object.get(key)]));

/** Lays a cut-out where its mask lies. In a group or a selection the mask's own position is relative, the cut-out's never. */
export function copyPlace(mask: SceneObject, copy: SceneObject): void {
  if (mask.group) util.applyTransformToObject(copy, mask.calcTransformMatrix());
  else setChanged(copy, placeOf(mask));
}
