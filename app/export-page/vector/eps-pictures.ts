import { isSvgUrl } from '@vantelle/canvas-engine';
import { withoutNotes } from '@vantelle/design-format/notes/without-notes';
import { type PlainJpeg, plainJpeg } from './plain-jpeg.ts';
import { ascii85 } from './postscript.ts';

/** A picture as PostScript: what defines it, once, and what draws it over the square from (0, 0) to (1, 1). */
export interface EpsPicture {
  definition: string;
  drawing: string;
}

/** The longest side of a picture, in pixels. */
const MOST = 3000;
const QUALITY = 0.92;
/** From this opacity on, of 255, a pixel passes for solid. */
const SOLID = 250;

interface Drawn {
  data: ImageData;
  surface: OffscreenCanvas;
}

/** A picture with as many pixels as its file has, or as a drawing needs to be sharp where it is shown. */
async function drawPicture(address: string, shown: number): Promise<Drawn | null> {
  const image = new Image();
  image.src = address;
  await image.decode();
  const { naturalWidth, naturalHeight } = image;
  const longest = Math.max(naturalWidth, naturalHeight);
  if (!longest) return null;
  const scale = Math.min(MOST, isSvgUrl(address) ? shown : longest) / longest;
  const [width, height] = [naturalWidth, naturalHeight].map((side) => Math.max(1, Math.round(side * scale)));
  const surface = new OffscreenCanvas(width!, height!);
  const context = surface.getContext('2d', { willReadFrequently: true })!;
  context.imageSmoothingQuality = 'high';
  context.drawImage(image, 0, 0, width!, height!);
  return { data: context.getImageData(0, 0, width!, height!), surface };
}

const compress = async (bytes: Uint8Array<ArrayBuffer>): Promise<Uint8Array> => {
  const packed = new Blob([bytes]).stream().pipeThrough(new CompressionStream('deflate'));
  return new Uint8Array(await new Response(packed).arrayBuffer());
};

/** Keeps the data at hand, so that a picture that is drawn many times is in the file once. */
const define = (name: string, bytes: Uint8Array): string =>
  `/${name} currentfile /ASCII85Decode filter /ReusableStreamDecode filter\n${ascii85(bytes)}\ndef\n`;

const layout = (width: number, height: number): string =>
  `/ImageType 1 /Width ${width} /Height ${height} /BitsPerComponent 8 /ImageMatrix [${width} 0 0 ${height} 0 0]`;

const draw = (name: string, dictionary: string): string =>
  `/DeviceRGB setcolorspace ${name} 0 setfileposition\n<< ${dictionary} >> image\n`;

const photo = (name: string, { bytes, width, height }: PlainJpeg): EpsPicture => ({
  definition: define(name, bytes),
  drawing: draw(name, `${layout(width, height)} /Decode [0 1 0 1 0 1] /DataSource ${name} /DCTDecode filter`),
});

/**
 * PostScript knows pixels that are there and pixels that aren't. What is at least half as solid as the picture's most solid
 * pixel is there: a faint picture would vanish otherwise.
 */
async function cutOut(name: string, { data, width, height }: ImageData, most: number): Promise<EpsPicture> {
  const pixels = new Uint8Array(data.length);
  for (let at = 0; at < data.length; at += 4) {
    if (data[at + 3]! < most / 2) continue;
    pixels[at] = 255;
    pixels.set(data.subarray(at, at + 3), at + 1);
  }
  const size = layout(width, height);
  const colours = `/DataDict << ${size} /Decode [0 1 0 1 0 1] /DataSource ${name} /FlateDecode filter >>`;
  return {
    definition: define(name, await compress(pixels)),
    drawing: draw(name, `/ImageType 3 /InterleaveType 1 ${colours}\n/MaskDict << ${size} /Decode [1 0] >>`),
  };
}

/** Colours that take more bytes than this for each pixel are those of a photo. */
const PLAIN = 0.5;

/** Tells by some rows in the middle. */
async function isPhoto({ data, width, height }: ImageData): Promise<boolean> {
  const rows = Math.ceil(height / 16);
  const start = 4 * width * Math.floor((height - rows) / 2);
  const packed = await compress(new Uint8Array(data.slice(start, start + 4 * width * rows)));
  return packed.length > PLAIN * width * rows;
}

/** One bit for each pixel that is there, in whole bytes for each row. */
function maskOf({ data, width, height }: ImageData): Uint8Array<ArrayBuffer> {
  const row = Math.ceil(width / 8);
  const mask = new Uint8Array(row * height);
  for (let y = 0; y < height; y++)
    for (let x = 0; x < width; x++)
      if (data[4 * (y * width + x) + 3]) mask[y * row + (x >> 3)]! |= 128 >> (x & 7);
  return mask;
}

/** A picture as a photo, in a tenth of the room, with what is there of it beside. */
async function cutOutPhoto(name: string, pixels: ImageData): Promise<EpsPicture> {
  const { width, height } = pixels;
  const mask = await compress(maskOf(pixels));
  const solid = new ImageData(pixels.data.slice(), width, height);
  for (let at = 3; at < solid.data.length; at += 4) solid.data[at] = 255;
  const surface = new OffscreenCanvas(width, height);
  surface.getContext('2d')!.putImageData(solid, 0, 0);
  const file = await surface.convertToBlob({ type: 'image/jpeg', quality: QUALITY });
  const colours = `/DataDict << ${layout(width, height)} /Decode [0 1 0 1 0 1] /DataSource ${name} /DCTDecode filter >>`;
  const bits = layout(width, height).replace('/BitsPerComponent 8', '/BitsPerComponent 1');
  const there = `/MaskDict << ${bits} /Decode [1 0] /DataSource ${name}Mask /FlateDecode filter >>`;
  return {
    definition: define(name, new Uint8Array(await file.arrayBuffer())) + define(`${name}Mask`, mask),
    drawing: `${name}Mask 0 setfileposition\n${draw(name, `/ImageType 3 /InterleaveType 3 ${colours}\n${there}`)}`,
  };
}

/** A part of the page, with its pixels where it shows. */
export const flatPicture = async (name: string, pixels: ImageData): Promise<EpsPicture> =>
  (await isPhoto(pixels)) ? cutOutPhoto(name, pixels) : cutOut(name, pixels, 255);

async function fileOf(address: string): Promise<PlainJpeg | null> {
  const jpeg = plainJpeg(await withoutNotes(new Uint8Array(await (await fetch(address)).arrayBuffer())));
  return jpeg && Math.max(jpeg.width, jpeg.height) <= MOST ? jpeg : null;
}

/** Reads a picture that is shown with this many pixels on its longer side; null for one that can't be read. */
export async function epsPicture(name: string, address: string, shown: number): Promise<EpsPicture | null> {
  try {
    const jpeg = isSvgUrl(address) ? null : await fileOf(address).catch(() => null);
    if (jpeg) return photo(name, jpeg);
    const drawn = await drawPicture(address, shown);
    if (!drawn) return null;
    const { data, surface } = drawn;
    let [least, most] = [255, 0];
    for (let at = 3; at < data.data.length; at += 4) {
      least = Math.min(least, data.data[at]!);
      most = Math.max(most, data.data[at]!);
    }
    if (most === 0) return null;
    if (least < SOLID) return await cutOut(name, data, most);
    const file = await surface.convertToBlob({ type: 'image/jpeg', quality: QUALITY });
    const bytes = new Uint8Array(await file.arrayBuffer());
    return photo(name, { bytes, width: data.width, height: data.height });
  } catch {
    return null;
  }
}
