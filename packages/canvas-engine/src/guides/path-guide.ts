import type { SceneCanvas, SceneObject } from '../contracts.ts';
import { setPathData } from '../paths/path-data.ts';
import { type FabricText, Path } from '../scene.ts';

const GUIDE_ID = 'tmpShowPathTextPath';

/** Puts the line that the selected text runs along on the page, or takes it away. False when that is no text on a path. */
export function showPathGuide(canvas: SceneCanvas, isShown: boolean): boolean {
  const active = canvas.getActiveObject() as FabricText | undefined;
  if (active?.type !== 'textPath') return false;
  const guide = canvas.getItem(GUIDE_ID) as Path | null;
  if (isShown && active.path) placeGuide(guide ?? addGuide(canvas, active.path), active);
  else if (guide) canvas.remove(guide);
  return true;
}

function addGuide(canvas: SceneCanvas, { path }: Path): Path {
  const guide = new Path(path, {
    fill: '',
    stroke: '#f44afe',
    strokeWidth: 4,
    objectCaching: false,
    // It helps the person who drags; it is no part of the page.
    selectable: false,
    evented: false,
    excludeFromExport: true,
  });
  guide.id = GUIDE_ID;
  canvas.add(guide);
  return guide;
}

function placeGuide(guide: Path, text: FabricText & SceneObject): void {
  setPathData(guide, text.path!.path);
  const { angle, scaleX, scaleY } = text;
  guide.set({ angle, scaleX, scaleY });
  // The path is measured from the text's middle, which need not be its own.
  guide.setXY(guide.pathOffset.transform(text.calcTransformMatrix()), 'center', 'center');
  guide.setCoords();
}
