import type { TBBox } from '@vantelle/canvas-engine/scene';
import { isOpaque, surfaceOf } from './svg/picture-files.ts';
import { isRedGreenBlue, withProfileOf } from './vector/plain-jpeg.ts';

const XLINK = 'http://www.w3.org/1999/xlink';

/** As fine as a person sees in print. */
const QUALITY = 0.92;

/** The part of a picture that shows somewhere, in its pixels. */
export interface Seen extends TBBox {
  /** The whole picture. */
  of: TBBox;
  /** A picture over the part, solid where something of it shows. */
  mask?: string;
}

export const seenText = ({ left, top, width, height, of }: Seen): string =>
  [left, top, width, height, of.width, of.height].join(' ');

function readSeen(text: string): Seen {
  const [left = 0, top = 0, width = 1, height = 1, across = 1, down = 1] = text.split(' ').map(Number);
  return { left, top, width, height, of: { left: 0, top: 0, width: across, height: down } };
}

/** Paints over what a mask hides, in the colour of the rest where a picture has no holes. */
export async function coverUnseen(
  context: CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D,
  mask: string,
  isSolid: boolean,
): Promise<void> {
  const { canvas } = context;
  const shape = Object.assign(new Image(), { src: mask });
  await shape.decode();
  context.globalCompositeOperation = 'destination-in';
  context.drawImage(shape, 0, 0, canvas.width, canvas.height);
  if (!isSolid) return;
  const dot = surfaceOf(1, 1);
  dot.imageSmoothingQuality = 'high';
  dot.drawImage(canvas, 0, 0, 1, 1);
  const [red, green, blue] = dot.getImageData(0, 0, 1, 1).data;
  context.globalCompositeOperation = 'destination-over';
  context.fillStyle = `rgb(${red} ${green} ${blue})`;
  context.fillRect(0, 0, canvas.width, canvas.height);
}

/** Whether a file that is no JPEG says something of its colours. */
const hasProfile = (file: Uint8Array): boolean =>
  /iccp/i.test(new TextDecoder('latin1').decode(file.subarray(0, 4096)));

async function cut(address: string, text: string, mask = '', share = 1): Promise<Blob> {
  const answer = await fetch(address);
  if (!answer.ok) throw new Error(`The picture ${address.slice(0, 100)} can't be had.`);
  const file = await answer.blob();
  const bytes = new Uint8Array(await file.arrayBuffer());
  const isJpeg = bytes[0] === 0xff && bytes[1] === 0xd8;
  // Its colours stay the numbers that they are, with what the file says of them.
  const isBare = isJpeg && isRedGreenBlue(bytes);
  const picture = await createImageBitmap(file, { colorSpaceConversion: isBare ? 'none' : 'default' });

  const { left, top, width, height, of } = readSeen(text);
  // A photo may have other pixels than its place says, but none are made up.
  const fine = share < 1 ? Math.min(1, (share * of.width) / picture.width) : 1;
  const across = (fine * picture.width) / of.width;
  const down = (fine * picture.height) / of.height;
  const canvas = new OffscreenCanvas(Math.round(width * across), Math.round(height * down));
  const colorSpace = !isJpeg && hasProfile(bytes) ? 'display-p3' : 'srgb';
  const context = canvas.getContext('2d', { willReadFrequently: true, colorSpace })!;
  context.imageSmoothingQuality = 'high';
  context.drawImage(picture, -left * across, -top * down, fine * picture.width, fine * picture.height);
  picture.close();

  const isSolid = isJpeg || isOpaque(context);
  if (mask) await coverUnseen(context, mask, isSolid);
  const isPhoto = isSolid && !/png|gif/.test(file.type);
  const made = await canvas.convertToBlob({ type: isPhoto ? 'image/jpeg' : 'image/png', quality: QUALITY });
  if (!isBare) return made;
  return new Blob([withProfileOf(bytes, new Uint8Array(await made.arrayBuffer()))], { type: made.type });
}

/** So many are cut at once: each large photo takes memory. */
const AT_ONCE = 3;
const turns: Promise<unknown>[] = Array(AT_ONCE).fill(Promise.resolve());
let count = 0;

/** A picture's file with nothing in it but what shows: in its own colours and format, and in its own pixels or a share of them. */
export function cutPicture(address: string, seen: string, mask?: string, share?: number): Promise<Blob> {
  const turn = count++ % AT_ONCE;
  const next = turns[turn]!.then(() => cut(address, seen, mask, share));
  turns[turn] = next.catch(() => {});
  return next;
}

/** Puts a cut picture where that part of the whole was. */
export function placeCut(image: Element, file: string, seen: string): void {
  const { left, top, width, height } = readSeen(seen);
  const at = (name: string): number => parseFloat(image.getAttribute(name) ?? '') || 0;
  const place = { x: at('x') + left, y: at('y') + top, width, height };
  for (const [name, value] of Object.entries(place)) image.setAttribute(name, `${value}`);
  image.setAttributeNS(XLINK, 'xlink:href', file);
}

async function asAddress(file: Blob): Promise<string> {
  const bytes = new Uint8Array(await file.arrayBuffer());
  return `data:${file.type};base64,${bytes.toBase64()}`;
}

/** Puts the parts that show into a drawing in place of the whole pictures. */
export async function embedSeenParts(root: SVGSVGElement): Promise<void> {
  const files = new Map<string, Promise<string>>();
  const place = async (image: SVGImageElement): Promise<void> => {
    const { seen, mask } = image.dataset as { seen: string; mask?: string };
    const address = image.getAttribute('xlink:href')!;
    const key = `${address} ${seen} ${mask}`;
    const file = files.get(key) ?? cutPicture(address, seen, mask).then(asAddress);
    files.set(key, file);
    // One that can't be had stays empty, as on the canvas.
    placeCut(image, await file.catch(() => ''), seen);
    for (const name of ['seen', 'mask']) delete image.dataset[name];
  };
  await Promise.all([...root.querySelectorAll<SVGImageElement>('image[data-seen]')].map(place));
}
