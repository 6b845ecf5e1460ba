import type { SceneObject } from '@vantelle/canvas-engine';
import { elementsIn } from '@vantelle/canvas-engine/commands/copies';
import { FabricImage, Pattern, util } from '@vantelle/canvas-engine/scene';
import { PICTURE_PIXELS } from '@vantelle/design-format/limits';

/** Whether the window was given a smaller copy of this picture, and could read the picture itself. */
function isCopy(source: unknown): source is HTMLImageElement {
  if (!(source instanceof HTMLImageElement) || source.src.endsWith('.svg')) return false;
  const pixels = source.naturalWidth * source.naturalHeight;
  return pixels > PICTURE_PIXELS.drawnWhole && pixels <= PICTURE_PIXELS.most;
}

async function stored(src: string): Promise<HTMLImageElement> {
  const answer = await fetch(src, { headers: { 'as-stored': 'yes' }, cache: 'no-store' });
  const address = URL.createObjectURL(await answer.blob());
  return util.loadImage(address).finally(() => URL.revokeObjectURL(address));
}

/**
 * Gives elements that are on no page the pictures themselves in place of their smaller copies. Those with filters keep theirs:
 * the window filters fewer pixels still. So do those whose file has gone meanwhile.
 */
export async function takeEveryPixel(objects: readonly SceneObject[]): Promise<void> {
  const read = new Map<string, HTMLImageElement>();
  const whole = async (copy: HTMLImageElement): Promise<HTMLImageElement> => {
    if (!read.has(copy.src)) read.set(copy.src, await stored(copy.src).catch(() => copy));
    return read.get(copy.src)!;
  };
  for (const element of objects.flatMap(elementsIn)) {
    const { fill, width, height } = element;
    if (fill instanceof Pattern && isCopy(fill.source)) fill.source = await whole(fill.source);
    if (element instanceof FabricImage && !element.filters.length && isCopy(element._originalElement))
      element.setElement(await whole(element._originalElement), { width, height });
  }
}
