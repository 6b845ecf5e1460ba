import type { SceneCanvas, SceneObject } from '../contracts.ts';
import { freshIds } from '../element-record.ts';
import { thickened } from '../looks/style-layers.ts';
import { ActiveSelection, FabricImage, FabricText, Group, util } from '../scene.ts';
import { joinTemplate, partOf } from '../groups/template-part.ts';

const picturesIn = (object: SceneObject): FabricImage[] => {
  if (object instanceof FabricImage) return [object];
  return object instanceof Group ? object.getObjects().flatMap(picturesIn) : [];
};

/** A copy of an object or of a whole selection, on no page yet. It has the ids of its source. */
export async function copyOf<Kind extends SceneObject>(source: Kind): Promise<Kind> {
  // A video's record knows its file but not its picture, so the copy shows the element that the source shows.
  const videos = picturesIn(source).map((picture) => picture.videoSrc && picture.getElement());
  const copy = await source.clone();
  picturesIn(copy).forEach((picture, index) => {
    const { width, height } = picture;
    if (videos[index]) picture.setElement(videos[index], { width, height });
  });
  return copy;
}

/** An object with its members, and theirs. */
export const elementsIn = (object: SceneObject): SceneObject[] => [
  object,
  ...(object instanceof Group ? object.getObjects().flatMap(elementsIn) : []),
];

/** The cut-outs in an object that have their place on the page, with what they cut. */
const cutOutsIn = (object: SceneObject): [SceneObject, SceneObject][] =>
  elementsIn(object).flatMap((element) => {
    const cutOut = element.clipPath as SceneObject | undefined;
    return cutOut?.absolutePositioned ? [[element, cutOut]] : [];
  });

/** Moves an object that is on no page, with its cut-outs. */
export function moveTo(object: SceneObject, { left, top }: { left: number; top: number }): void {
  const x = left - object.left;
  const y = top - object.top;
  object.set({ left, top });
  for (const [, cutOut] of cutOutsIn(object)) cutOut.set({ left: cutOut.left + x, top: cutOut.top + y });
}

/** An outline that keeps its width when its object is scaled needs another one; letters scale theirs. */
export function thicken(element: SceneObject, times: number): void {
  if (!element.strokeUniform || element instanceof FabricText) return;
  const { strokeWidth, strokeDashArray, strokeDashOffset } = element;
  const centre = element.getRelativeCenterPoint();
  const dashes = strokeDashArray?.map((length) => length * times) ?? null;
  element.set({
    strokeWidth: strokeWidth * times,
    strokeDashArray: dashes,
    strokeDashOffset: strokeDashOffset * times,
  });
  element.setPositionByOrigin(centre, 'center', 'center');
  // The border of a picture is a part of it.
  if (element.qtvStyles && !(element instanceof FabricImage))
    element.qtvStyles = thickened(element.qtvStyles, times);
}

/** Gives the outlines of all that lies in an object so many times their width. */
export function thickenMembers(object: SceneObject, times: number): void {
  for (const element of elementsIn(object).slice(1)) thicken(element, times);
}

/** Makes an object that is on no page so many times as large, about the page's corner, with its cut-outs. */
export function enlarge(object: SceneObject, times: number): void {
  if (Math.abs(times - 1) < 0.001) return;
  for (const one of [object, ...cutOutsIn(object).map(([, cutOut]) => cutOut)]) {
    const centre = one.getRelativeCenterPoint().scalarMultiply(times);
    for (const element of elementsIn(one)) thicken(element, times);
    one.set({ scaleX: one.scaleX * times, scaleY: one.scaleY * times });
    one.setPositionByOrigin(centre, 'center', 'center');
    // Groups remember their corners.
    one.setCoords();
  }
}

/** A picture that was copied without its mask takes its cut-out along wherever it goes. */
function keepCutOuts(copy: SceneObject): void {
  const ids = new Set(elementsIn(copy).map(({ id }) => id));
  for (const [element, cutOut] of cutOutsIn(copy)) {
    if (ids.has(cutOut.id)) continue;
    const toElement = util.invertTransform(element.calcTransformMatrix());
    const place = util.multiplyTransformMatrices(toElement, cutOut.calcTransformMatrix());
    util.applyTransformToObject(cutOut, place);
    cutOut.set({ absolutePositioned: false });
  }
}

/** The templates on a page of which a copy has some parts only, such as another row of a list: it belongs to them. */
function templatesOfRow(canvas: SceneCanvas, copy: SceneObject): Set<unknown> {
  const copied = new Set(elementsIn(copy).map(({ id }) => id));
  const others = canvas
    .getObjects()
    .flatMap(elementsIn)
    .filter(({ id }) => !copied.has(id));
  return new Set(others.flatMap((other) => partOf(other)?.template ?? []));
}

/**
 * Puts a copy on a page as an element of its own. A copied selection comes as a selection of new elements: make it the
 * active one or `release` it, or its members are stored where they lie in it.
 */
export function addCopy(
  canvas: SceneCanvas,
  copy: SceneObject,
  place: { left: number; top: number },
  qtvTagId?: string,
): void {
  const own = templatesOfRow(canvas, copy);
  const parts = elementsIn(copy).map((element) => [element, partOf(element)?.template] as const);
  freshIds([copy]);
  for (const [element, template] of parts) if (template && own.has(template)) joinTemplate(element, template);
  copy.set({ evented: true });
  moveTo(copy, place);
  keepCutOuts(copy);
  const elements = copy instanceof ActiveSelection ? copy.getObjects() : [copy];
  if (copy instanceof ActiveSelection) copy.canvas = canvas;
  if (qtvTagId) for (const element of elements) element.set({ qtvTagId });
  canvas.add(...elements);
  copy.setCoords();
}

/** Lets the members of a selection stand on the page by themselves. */
export function release(copy: SceneObject): void {
  if (copy instanceof ActiveSelection) copy.removeAll();
}
