import { indexClipCopies, syncClipCopies } from '../groups/clip-copies.ts';
import type { SceneCanvas, SceneObject } from '../contracts.ts';
import type { ClipChange } from '../events.ts';
import { showPathGuide } from '../guides/path-guide.ts';
import { isTiled } from '../lib/tiled.ts';
import type { CanvasEvents, IText, Transform } from '../scene.ts';
import { growOutlinesTogether } from './grown-outlines.ts';
import { keepTextForm } from './text-form.ts';

/** Keeps cut-outs, repeated texts and tiles in step with what is edited, and announces every finished change. */
export class ObjectEventsHook {
  /** Every mask's id with the cut-out made from it, while something is selected. */
  static clipPaths: Record<string, SceneObject> = {};

  static hook(canvas: SceneCanvas): void {
    // Shift scales about the centre; the library's own meaning, free scaling, would contradict it.
    canvas.uniScaleKey = null;
    hearSelection(canvas);
    hearTransforms(canvas);
    hearHosts(canvas);
  }

  static _setClipPaths(canvas: SceneCanvas): void {
    ObjectEventsHook.clipPaths = indexClipCopies(canvas);
  }

  /** Lets the texts that repeat what is selected follow it. */
  static qtvUpdateFlowObject(canvas: SceneCanvas): void {
    if (updateFollowers(canvas)) canvas.requestRenderAll();
  }

  /** Lays the tiles of what is selected out anew, and those that share its tiling box. */
  static qtvPatternActiveSelectionCreateObjects(canvas: SceneCanvas): void {
    const selected = canvas.getActiveObjects().filter(isTiled);
    const boxes = new Set(selected.map((object) => object.imagePatternRect?.id).filter(Boolean));
    const sharing = canvas
      .getObjects()
      .filter(isTiled)
      .filter((object) => boxes.has(object.imagePatternRect?.id));
    const tiled = new Set([...selected, ...sharing]);
    for (const object of tiled) object.reCreateObjects();
    if (tiled.size > 0) canvas.requestRenderAll();
  }

  static qtvShowPathOfObject(canvas: SceneCanvas, isShowPath = false): void {
    if (showPathGuide(canvas, isShowPath)) canvas.requestRenderAll();
  }

  /** Gives the cut-outs made from what is selected its present form and place. */
  static updateClipPath(canvas: SceneCanvas, _change: ClipChange): void {
    if (syncClipCopies(canvas.getActiveObjects())) canvas.requestRenderAll();
  }

  /** Tells the host that a picture which waits for a photo was selected. */
  static _setFireReplaceImage(canvas: SceneCanvas): void {
    const active = canvas.getActiveObject() as (SceneObject & { qtvReplaceImage?: boolean }) | undefined;
    if (active?.qtvElementType === 'image' && active.qtvReplaceImage) canvas.fire('qtv_replace_photo', {});
  }
}

function updateFollowers(canvas: SceneCanvas): boolean {
  if (isTiled(canvas.getActiveObject())) return false;
  return canvas.getActiveObjects().filter((object) => object.qtvUpdateFlowObject()).length > 0;
}

function hearSelection(canvas: SceneCanvas): void {
  const select = (): void => {
    ObjectEventsHook._setFireReplaceImage(canvas);
    ObjectEventsHook._setClipPaths(canvas);
  };
  canvas.on('qtv_set_clippath', () => ObjectEventsHook._setClipPaths(canvas));
  canvas.on('selection:created', select);
  canvas.on('selection:updated', select);
  canvas.on('selection:cleared', ({ deselected }) => {
    for (const object of deselected ?? []) {
      if (object.qtvElementType === 'text') object.set({ padding: 0 });
      object.setCoords();
    }
    ObjectEventsHook.clipPaths = {};
  });
}

/** Everything that follows what is being changed. */
function follow(canvas: SceneCanvas, change: ClipChange): void {
  ObjectEventsHook.qtvUpdateFlowObject(canvas);
  ObjectEventsHook.updateClipPath(canvas, change);
}

function hearTransforms(canvas: SceneCanvas): void {
  const scale = (event: { e?: Event; transform?: Transform }): void => {
    scaleFromCentre(event);
    follow(canvas, 'scaling');
  };
  canvas.on('text:changed', () => {
    const text = canvas.getActiveObject() as (IText & SceneObject) | undefined;
    if (text && keepTextForm(text)) canvas.renderAll();
    text?.qtvUpdateGradient();
    follow(canvas, 'text_changed');
  });
  canvas.on('before:transform', scaleFromCentre);
  growOutlinesTogether(canvas);
  canvas.on('object:scaling', scale);
  canvas.on('object:resizing', scale);
  canvas.on('object:moving', () => {
    follow(canvas, 'moving');
    ObjectEventsHook.qtvShowPathOfObject(canvas, true);
  });
  canvas.on('object:rotating', () => ObjectEventsHook.updateClipPath(canvas, 'rotating'));
  canvas.on('object:modified', (event) => finish(canvas, event));
  followSnapping(canvas);
}

/** With Shift a corner scales about the object's middle, for the rest of the drag. */
function scaleFromCentre({ e, transform }: { e?: Event; transform?: Transform }): void {
  if ((e as MouseEvent | undefined)?.shiftKey && transform?.action?.startsWith('scale'))
    Object.assign(transform, { originX: 'center', originY: 'center' });
}

/** Guides move or stretch a dragged object once more after everything has followed it: then it follows again, before it is drawn. */
function followSnapping(canvas: SceneCanvas): void {
  let moved: { object: SceneObject; place: string } | undefined;
  const placeOf = ({ left, top, scaleX, scaleY, width }: SceneObject): string =>
    `${left} ${top} ${scaleX} ${scaleY} ${width}`;
  for (const change of ['object:moving', 'object:scaling', 'object:resizing'] as const)
    canvas.on(change, ({ target: object }) => {
      moved = { object, place: placeOf(object) };
    });
  const catchUp = (): void => {
    const { object, place } = moved ?? {};
    moved = undefined;
    if (!object || placeOf(object) === place) return;
    object.imagePatternUpdateMinions(object);
    updateFollowers(canvas);
    syncClipCopies(canvas.getActiveObjects());
    showPathGuide(canvas, true);
  };
  canvas.on('before:render', catchUp);
  canvas.on('mouse:up:before', catchUp);
}

/** The end of a change: by the pointer, whose `action` says which, or by a command. */
function finish(
  canvas: SceneCanvas,
  { target, action = '' }: Partial<CanvasEvents['object:modified']>,
): void {
  const isScaled = /^scal|^resiz/.test(action);
  if (isScaled && target?.qtvElementType === 'text') target.qtvUpdateGradient();
  if (action === 'drag') ObjectEventsHook.qtvShowPathOfObject(canvas);
  if (isScaled || action === 'rotate') ObjectEventsHook.qtvPatternActiveSelectionCreateObjects(canvas);
  follow(canvas, 'moving');
  canvas.qtvDataChanged();
}

/** What hosts ask for by an event. */
function hearHosts(canvas: SceneCanvas): void {
  const sync = (change: ClipChange) => () => ObjectEventsHook.updateClipPath(canvas, change);
  canvas.on('qtv_object_moving', () => follow(canvas, 'moving'));
  canvas.on('qtv_after_align_objects', sync('moving'));
  canvas.on('qtv_after_object_update_stroke', sync('stroke'));
  canvas.on('qtv_after_object_update', ({ type }) => ObjectEventsHook.updateClipPath(canvas, type));
  canvas.on('qvt_curved_text_style_change', sync('curved_text_style'));
  canvas.on('qvt_text_path_style_change', sync('text_path_style'));
  canvas.on('qtv_show_path', () => ObjectEventsHook.qtvShowPathOfObject(canvas, true));
  canvas.on('qtv_remove_path', () => ObjectEventsHook.qtvShowPathOfObject(canvas));
}
