import type { SceneObject } from '@vantelle/canvas-engine';

/**
 * What shows through what: each of these elements that is cut out along another of them, with that one. A cut-out names it, or
 * the text that it repeats.
 */
export function masksAmong(elements: readonly SceneObject[]): Map<SceneObject, SceneObject> {
  const cut = elements.filter(({ clipPath }) => clipPath);
  if (!cut.length) return new Map();
  const named = new Map(elements.flatMap((element) => (element.id ? [[element.id, element]] : [])));
  return new Map(
    cut.flatMap((element) => {
      const { id, qtvFlowObjectId } = element.clipPath as SceneObject;
      const mask = named.get(id ?? '') ?? named.get(qtvFlowObjectId ?? '');
      return mask && mask !== element ? [[element, mask]] : [];
    }),
  );
}

/** The element of these through which this one shows. */
export const maskAmong = (elements: readonly SceneObject[], element: SceneObject): SceneObject | undefined =>
  element.clipPath && masksAmong(elements).get(element);
