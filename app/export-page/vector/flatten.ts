import type { SceneCanvas, SceneObject } from '@vantelle/canvas-engine';
import { isPlainText } from '../svg/page-parts.ts';
import { addressOf, type Drawing, matrixTo } from './drawing.ts';
import { type Painted, PaintedPage } from './painted-page.ts';
import { type SeeThrough, SeeThroughReader } from './see-through.ts';

/** Pixels for each point of the page where a part becomes a picture: print shops ask for 300 dots to the inch. */
const FINE = 300 / 72;

/** A page on which parts become pictures has at most this many pixels. */
const MOST_PIXELS = 40e6;

/** A picture's pixels, by the address that stands for them in the drawing. */
export type FlatPictures = Map<string, ImageData>;

/** A picture in the place of all that it shows, below what is left of its part. */
function placePicture(root: Element, part: Element, { box }: Painted, address: string): void {
  const picture = document.createElementNS(root.namespaceURI, 'image');
  const place = { x: box.left, y: box.top, width: box.width, height: box.height };
  for (const [name, value] of Object.entries(place)) picture.setAttribute(name, `${value}`);
  picture.setAttribute('data-address', address);
  picture.setAttribute('transform', matrixTo(root, part).inverse().toString());
  part.prepend(picture);
}

/** Whether a picture lets something show through it somewhere. */
async function isClear(address: string): Promise<boolean> {
  if (/^data:image\/jpeg|\.jpe?g(?:[?#]|$)/i.test(address)) return false;
  const picture = Object.assign(new Image(), { src: address });
  const side = 200;
  await picture.decode();
  const context = new OffscreenCanvas(side, side).getContext('2d')!;
  context.drawImage(picture, 0, 0, side, side);
  return context.getImageData(0, 0, side, side).data.some((value, at) => at % 4 === 3 && value < 250);
}

/** The addresses of the drawing's pictures that can be seen through. One that can't be read is left out anyway. */
export async function clearPictures(root: Element): Promise<Set<string>> {
  const addresses = [...new Set(Array.from(root.querySelectorAll('image'), addressOf))].filter(Boolean);
  const clear = await Promise.all(addresses.map((address) => isClear(address).catch(() => false)));
  return new Set(addresses.filter((_, at) => clear[at]));
}

/** The drawn page with its parts in the order in which they are painted, as the drawing marks them. */
export interface PaintedParts {
  page: SceneCanvas;
  parts: readonly SceneObject[];
}

/**
 * Leaves nothing in a drawing through which something shows, as the format for print shops needs it. Colours on one other
 * colour are mixed with it when they are written. What lies on several becomes a picture of the page there, and what is
 * solid above it stays a drawing. Answers the pictures.
 */
export function flatten(
  { root, width }: Drawing,
  { page, parts }: PaintedParts,
  clear: ReadonlySet<string>,
  pointsWide: number,
): FlatPictures {
  const pictures: FlatPictures = new Map();
  const marked = parts.map((part, index) => {
    const element = root.querySelector(`[data-part="${index}"]`);
    const seen = element && new SeeThroughReader(root, clear).read(element, isPlainText(part));
    return { part, element, seen };
  });
  const last = marked.findLastIndex(({ seen }) => seen);
  if (last < 0) return pictures;
  const most = Math.sqrt(MOST_PIXELS / (page.qtv_canvas_width! * page.qtv_canvas_height!));
  const painted = new PaintedPage(page, Math.min(most, (FINE * pointsWide) / width));
  for (const { part, element, seen } of marked.slice(0, last + 1)) {
    if (!element || !seen) {
      painted.paint(part);
      continue;
    }
    const change = painted.paintSeen(part);
    if (change?.ground && seen.isMixable) element.setAttribute('data-ground', change.ground);
    else removeBelow(seen);
    if (!change || element.hasAttribute('data-ground')) continue;
    const address = `flat:${pictures.size}`;
    pictures.set(address, change.pixels);
    placePicture(root, element, change, address);
  }
  return pictures;
}

function removeBelow({ below, shadows }: SeeThrough): void {
  for (const element of below) element.remove();
  for (const element of shadows) (element as SVGElement).style.removeProperty('filter');
}
