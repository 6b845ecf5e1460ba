import { CanvasHelper, type SceneRecord } from '../canvas-helper.ts';
import type { SceneCanvas, SceneObject } from '../contracts.ts';
import type { ElementRecord } from '../element-record.ts';

/**
 * Brings a canvas back to a scene that differs from it in a few elements, as undo does: those are made anew, all others
 * stay as they stand. False when the page itself differs, and nothing has happened.
 */
export async function putBack(canvas: SceneCanvas, scene: SceneRecord): Promise<boolean> {
  const { objects: present, ...page } = canvas.toObject() as SceneRecord;
  const { objects: wanted, ...wantedPage } = scene;
  const standing = canvas.getObjects().filter(({ excludeFromExport }) => !excludeFromExport);
  if (standing.length !== present.length || JSON.stringify(page) !== JSON.stringify(wantedPage)) return false;
  const byRecord = new Map(standing.map((object, index) => [JSON.stringify(present[index]), object]));
  const missing: ElementRecord[] = [];
  const kept = wanted.map((record) => {
    const text = JSON.stringify(record);
    const object = byRecord.get(text);
    // One object can't stand for two equal records; and an object shares no record with its snapshot.
    if (!byRecord.delete(text)) missing.push(JSON.parse(text) as ElementRecord);
    return object;
  });
  const made = (await CanvasHelper.makeObjects(missing)).values();
  replaceObjects(
    canvas,
    kept.map((object) => object ?? made.next().value!),
  );
  await CanvasHelper.showVideos(canvas);
  // With the next frame: whoever reloads a page chooses elements on it next, which draws it too.
  canvas.requestRenderAll();
  return true;
}

/** Makes these the objects of a canvas, in this order. What goes is disposed, as when a canvas is cleared. */
function replaceObjects(canvas: SceneCanvas, objects: readonly SceneObject[]): void {
  const { renderOnAddRemove } = canvas;
  const staying = new Set(objects);
  canvas.discardActiveObject();
  canvas.renderOnAddRemove = false;
  try {
    const gone = canvas.getObjects().filter((object) => !staying.has(object));
    canvas.remove(...gone);
    for (const object of gone) object.dispose();
    canvas.add(...objects.filter((object) => object.canvas !== canvas));
    const stack = canvas.getObjects();
    if (objects.some((object, index) => object !== stack[index]))
      for (const object of objects) canvas.bringObjectToFront(object);
  } finally {
    canvas.renderOnAddRemove = renderOnAddRemove;
  }
}
