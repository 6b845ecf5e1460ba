import { isText, mongoObjectId, type SceneObject } from '@vantelle/canvas-engine';
import { weighLentLetters } from '@vantelle/canvas-engine/texts/lent-letters';
import { Group } from '@vantelle/canvas-engine/scene';
import { joinTemplate } from '@vantelle/canvas-engine/groups/template-part';
import type { TextTemplate } from '@vantelle/design-format';
import { keepToPlace } from '../letters/fitted-texts.ts';

/** Elements that are about to be placed, as one group. */
export function groupOf(parts: readonly SceneObject[], name: string): SceneObject {
  const group: SceneObject = new Group([...parts]);
  return group.set({ id: mongoObjectId(), qtvElementType: 'group', qtvName: name });
}

/** The elements of a template, in their order, with the shapes of its drawing as one group. */
function withDrawing(elements: readonly SceneObject[], template: TextTemplate): SceneObject[] {
  const shapes = elements.filter((_element, index) => template.elements[index]!.inDrawing);
  if (shapes.length < 2) return [...elements];
  // It is taken by its ink, so that words and ground within it can still be chosen.
  const group = groupOf(shapes, 'Drawing').set({ perPixelTargetFind: true });
  return elements.flatMap((element) => {
    if (element === shapes[0]) return group;
    return shapes.includes(element) ? [] : element;
  });
}

/** The parts of a template that is about to be placed: its drawing is one of them, and its texts keep to their places. */
export function partsOfTemplate(elements: readonly SceneObject[], template: TextTemplate): SceneObject[] {
  const parts = withDrawing(elements, template);
  const id = mongoObjectId();
  for (const part of parts) {
    joinTemplate(part, id);
    // Their words may come again later.
    if (isText(part)) weighLentLetters(part);
    keepToPlace(part);
  }
  return parts;
}
