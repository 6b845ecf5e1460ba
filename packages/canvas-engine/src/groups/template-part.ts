import type { SceneObject } from '../contracts.ts';
import { Group } from '../scene.ts';

/** What an element knows of the template that it was placed with. */
export interface TemplatePart {
  template: string;
}

export const partOf = ({ qtvStyles }: Pick<SceneObject, 'qtvStyles'>): TemplatePart | undefined =>
  qtvStyles?.part as TemplatePart | undefined;

export function joinTemplate(element: SceneObject, template: string): void {
  element.qtvStyles = { ...element.qtvStyles, part: { template } satisfies TemplatePart };
}

/** Whether elements are parts of one and the same template. */
export function isOneTemplate(elements: readonly SceneObject[]): boolean {
  const template = elements[0] && partOf(elements[0])?.template;
  return template !== undefined && elements.every((one) => partOf(one)?.template === template);
}

/** The texts and shapes among these elements that were placed with one, however they were grouped since. */
export function placedWith(element: SceneObject, elements: readonly SceneObject[]): SceneObject[] {
  const template = partOf(element)?.template;
  const partsIn = (some: readonly SceneObject[], isWithin: boolean): SceneObject[] =>
    some.flatMap((one) => {
      const isPart = isWithin || partOf(one)?.template === template;
      if (one instanceof Group && one.qtvElementType !== 'shape') return partsIn(one.getObjects(), isPart);
      return isPart && one !== element ? one : [];
    });
  return template ? partsIn(elements, false) : [];
}
