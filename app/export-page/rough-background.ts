import type { SceneCanvas } from '@vantelle/canvas-engine';
import { FabricImage } from '@vantelle/canvas-engine/scene';
import { isDrawing, surfaceOf } from './svg/picture-files.ts';

/** Noise and blurs are printed as slow and huge bitmaps; colours that fade out come out too dark in some programs. */
const ROUGH = /<filter\b|\bstop-opacity\b/;

/** A drawing that fills a large sign has fewer pixels for each inch. */
const MOST_PIXELS = 24e6;

async function isRough(address: string): Promise<boolean> {
  if (!isDrawing(address)) return false;
  const answer = await fetch(address);
  return answer.ok && ROUGH.test(await answer.text());
}

function bitmapOf(drawing: HTMLImageElement, wanted: number): HTMLCanvasElement {
  const { naturalWidth, naturalHeight } = drawing;
  const scale = Math.min(wanted, Math.sqrt(MOST_PIXELS / (naturalWidth * naturalHeight)));
  const bitmap = surfaceOf(Math.ceil(naturalWidth * scale), Math.ceil(naturalHeight * scale));
  bitmap.drawImage(drawing, 0, 0, bitmap.canvas.width, bitmap.canvas.height);
  return bitmap.canvas;
}

/**
 * Turns a background that is drawn with noise, blurs or fading colours into a bitmap with so many pixels for each page
 * unit. One that can't be read stays a drawing.
 */
export async function flattenRoughBackground(
  { backgroundImage }: SceneCanvas,
  resolution: number,
): Promise<void> {
  if (!(backgroundImage instanceof FabricImage)) return;
  const drawing: unknown = backgroundImage.getElement();
  if (!(drawing instanceof HTMLImageElement) || !drawing.naturalWidth) return;
  if (!(await isRough(drawing.src).catch(() => false))) return;
  const { x, y } = backgroundImage.getTotalObjectScaling();
  const bitmap = bitmapOf(drawing, resolution * Math.max(Math.abs(x), Math.abs(y)));
  Object.assign(backgroundImage, {
    _element: bitmap,
    _filterScalingX: bitmap.width / drawing.naturalWidth,
    _filterScalingY: bitmap.height / drawing.naturalHeight,
  });
}
