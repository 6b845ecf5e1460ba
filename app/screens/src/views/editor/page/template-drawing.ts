import { mongoObjectId, type SceneObject } from '@vantelle/canvas-engine';
import { Group } from '@vantelle/canvas-engine/scene';
import type { TextTemplate } from '@vantelle/design-format';

/** The elements of a template, in their order, with the shapes of its drawing as one group. */
export function withDrawing(elements: readonly SceneObject[], template: TextTemplate): SceneObject[] {
  const shapes = elements.filter((_element, index) => template.elements[index]!.inDrawing);
  if (shapes.length < 2) return [...elements];
  const group: SceneObject = new Group(shapes);
  // It is taken by its ink, so that words and ground within it can still be chosen.
  group.set({
    id: mongoObjectId(),
    qtvElementType: 'group',
    qtvName: 'Drawing',
    perPixelTargetFind: true,
  });
  return elements.flatMap((element) => {
    if (element === shapes[0]) return group;
    return shapes.includes(element) ? [] : element;
  });
}
