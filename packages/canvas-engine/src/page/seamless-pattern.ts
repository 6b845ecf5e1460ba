import { copyOf } from '../commands/copies.ts';
import type { SceneCanvas, SceneObject } from '../contracts.ts';
import { mongoObjectId } from '../element-record.ts';
import { pageSize } from '../maths.ts';
import { ActiveSelection } from '../scene.ts';

/** A picture of an element in one of the eight pages around this one. It is drawn, but never on the page. */
export type PatternCopy = SceneObject & {
  /** The same on the element and its copies. */
  symmetryId?: string;
  /** Column and row among the nine pages, 0 to 2; this page is (1, 1). */
  i: number;
  j: number;
};

export type PatternCanvas = SceneCanvas & { seamlessPatternObjects: PatternCopy[] };

const NEIGHBOURS = [0, 1, 2]
  .flatMap((i) => [0, 1, 2].map((j) => ({ i, j })))
  .filter(({ i, j }) => i !== 1 || j !== 1);

/** Shows how the page joins itself when it is repeated edge to edge: what leaves it on one side comes in on the other. */
export function initSeamlessPattern(canvas: SceneCanvas): void {
  const copies = new Map<SceneObject, PatternCopy[]>();
  const publish = (): void => {
    (canvas as PatternCanvas).seamlessPatternObjects = [...copies.values()].flat();
    canvas.requestRenderAll();
  };
  /** Copies an element anew. Until that is done its old copies stay; one that has gone meanwhile gets none. */
  const make = async (source: SceneObject): Promise<void> => {
    const slot = [...(copies.get(source) ?? [])];
    copies.set(source, slot);
    const made = await createSymmetries(source);
    if (copies.get(source) !== slot) return;
    slot.splice(0, slot.length, ...made);
    publish();
  };
  /** Brings the list in step with what is on the page, where a selection counts as one element. */
  const update = (): void => {
    const sources = new Set(sourcesOn(canvas));
    for (const known of copies.keys()) if (!sources.has(known)) copies.delete(known);
    for (const source of sources) if (!copies.has(source)) void make(source);
    publish();
  };
  const follow = ({ target }: { target: SceneObject }): void => {
    const { left, top, scaleX, scaleY, angle } = target;
    for (const copy of copies.get(target) ?? []) copy.set({ left, top, scaleX, scaleY, angle });
  };

  publish();
  for (const event of ['object:added', 'object:removed', 'selection:created', 'selection:cleared'] as const)
    canvas.on(event, update);
  canvas.on('selection:updated', () => {
    for (const source of copies.keys()) if (source instanceof ActiveSelection) copies.delete(source);
    update();
  });
  for (const event of ['object:moving', 'object:scaling', 'object:rotating'] as const)
    canvas.on(event, follow);
  canvas.on('object:modified', ({ target, transform, e }) => {
    const changed = target ?? canvas.getActiveObject();
    // After a drag the copies are in place already.
    if (changed && !transform && !e && copies.has(changed)) void make(changed);
  });
  canvas.on('after:render', ({ ctx }) => {
    if (ctx === canvas.getContext()) drawAround(canvas, [...copies.values()].flat());
  });
}

/** Everything on the page that is copied: the selection as a whole, and all that is not in it. */
function sourcesOn(canvas: SceneCanvas): SceneObject[] {
  const active = canvas.getActiveObject();
  const selection = active instanceof ActiveSelection ? active : undefined;
  const members = new Set(selection?.getObjects());
  const elements = canvas.getObjects().filter((object) => !members.has(object) && !object.excludeFromExport);
  return selection ? [...elements, selection] : elements;
}

/** One copy of an element for each neighbouring page. */
async function createSymmetries(source: SceneObject): Promise<PatternCopy[]> {
  const symmetryId = source instanceof ActiveSelection ? undefined : mongoObjectId();
  Object.assign(source, { symmetryId });
  const { canvas } = source;
  // Copies stand outside the page, where the library would not draw them.
  const make = async (place: { i: number; j: number }) =>
    Object.assign(await copyOf(source), {
      ...place,
      symmetryId,
      id: mongoObjectId(),
      canvas,
      isOnScreen: () => true,
    });
  return Promise.all(NEIGHBOURS.map(make));
}

function drawAround(canvas: SceneCanvas, copies: readonly PatternCopy[]): void {
  const ctx = canvas.getContext();
  const { width, height } = pageSize(canvas);
  for (const copy of copies) {
    ctx.save();
    ctx.transform(...canvas.viewportTransform);
    ctx.translate((copy.i - 1) * width, (copy.j - 1) * height);
    copy.render(ctx);
    ctx.restore();
  }
}
