import type { FabricImage } from '../scene.ts';
import { sizeSvg } from './svg-size.ts';
import { isSvgUrl, svgText } from './svg-text.ts';

/** An element that was loaded from a sized copy remembers the address that was asked for. */
type Marked = { __qtvSrc?: string };

/** The address that a picture was asked for, when its element was loaded from a sized copy. */
export const askedAddress = (element: unknown): string | undefined =>
  (element as Marked | undefined)?.__qtvSrc;

export const markAddress = (element: unknown, address: string): void => {
  if (element) (element as Marked).__qtvSrc = address;
};

const copies = new Map<string, Promise<string>>();

/**
 * Where to load a picture from: its own address, or a copy in memory that states its size when an SVG document doesn't.
 * One that holds other kinds of documents, as drawing programs write them, comes as data: from any other address it would
 * lock the canvas, and no picture of the page could be made.
 */
export function loadableAddress(address: string): Promise<string> {
  if (!address || !isSvgUrl(address)) return Promise.resolve(address);
  const copy = copies.get(address) ?? sizedCopy(address).catch(() => address);
  copies.set(address, copy);
  return copy;
}

async function sizedCopy(address: string): Promise<string> {
  const text = await svgText(address);
  const sized = text === undefined ? undefined : sizeSvg(text);
  const content = sized?.text ?? text;
  if (content && /<(?:[\w-]+:)?foreignObject/.test(content))
    return `data:image/svg+xml,${encodeURIComponent(content)}`;
  return sized?.changed ? URL.createObjectURL(new Blob([sized.text], { type: 'image/svg+xml' })) : address;
}

/** Gives a picture the size of its sized element and scales it to look as before; a cropped one stays as it is. */
export function takeElementSize(picture: FabricImage): void {
  const element = picture._originalElement as HTMLImageElement;
  const { naturalWidth, naturalHeight } = element;
  if (!askedAddress(element) || !naturalWidth || !naturalHeight || picture.cropX || picture.cropY) return;
  const { width, height } = picture;
  if (Math.abs(width - naturalWidth) <= 0.5 && Math.abs(height - naturalHeight) <= 0.5) return;
  picture.set({
    width: naturalWidth,
    height: naturalHeight,
    scaleX: ((picture.scaleX || 1) * width) / naturalWidth,
    scaleY: ((picture.scaleY || 1) * height) / naturalHeight,
  });
  picture.setCoords();
}
