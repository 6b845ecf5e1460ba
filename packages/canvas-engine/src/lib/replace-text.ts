import type { SceneCanvas, SceneObject } from '../contracts.ts';
import type { ElementRecord } from '../element-record.ts';
import { classRegistry } from '../scene.ts';

/** What only a text on a path has: on any other text it would be plain data that can't be drawn. */
const PATH_KEYS = ['path', 'pathAlign', 'pathStartOffset', 'pathSide'];

/**
 * Puts a text of another kind in an element's place in the stack. It is made from the element's record, so everything
 * that the two kinds share comes along. An element that left the page meanwhile is not brought back.
 */
export async function replaceText(
  element: SceneObject,
  canvas: SceneCanvas,
  kind: string,
  changes: Record<string, unknown>,
  isSetActive: boolean,
): Promise<SceneObject> {
  const record: ElementRecord = structuredClone(element.toObject());
  for (const key of PATH_KEYS) delete record[key];
  const { fromObject } = classRegistry.getClass<{ fromObject(record: object): Promise<SceneObject> }>(kind);
  const made = await fromObject.call(classRegistry.getClass(kind), { ...record, ...changes, type: kind });
  const place = canvas.getObjects().indexOf(element);
  if (place < 0) return made;
  canvas.remove(element);
  canvas.insertAt(place, made);
  if (isSetActive) canvas.setActiveObject(made);
  canvas.requestRenderAll();
  return made;
}
