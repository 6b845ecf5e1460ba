import { addressWithoutNotes, withoutNotes } from '@vantelle/design-format/notes/without-notes';

/** Pictures inside an SVG text. */
const PICTURE = /(?<=\s(?:xlink:)?href=")data:image\/([\w.+-]+)(?:;[^,"]*)?,[^"]*(?=")/gi;

/** Formats of photos that many drawing programs don't know. */
const NEWER = /^(?:webp|avif)$/i;

const MARKS: Readonly<Record<string, string>> = { lt: '<', gt: '>', quot: '"', apos: "'", amp: '&' };

const XLINK = 'xmlns:xlink="http://www.w3.org/1999/xlink"';

/** Many drawing programs follow only links of the older form, and leave out what a drawing repeats with newer ones. */
const withOlderLinks = (svg: string): string =>
  svg.includes('xlink') || !/\shref="/.test(svg)
    ? svg
    : svg.replace(/(\s)href="/g, '$1xlink:href="').replace(/<svg\b/, `<svg ${XLINK}`);

function bytesOf(address: string): Buffer {
  const comma = address.indexOf(',');
  const content = address.slice(comma + 1);
  if (/;base64$/i.test(address.slice(0, comma))) return Buffer.from(content, 'base64');
  return Buffer.from(
    decodeURIComponent(content.replace(/&(lt|gt|quot|apos|amp);/g, (_, name) => MARKS[name]!)),
  );
}

const base64 = (type: string, bytes: Buffer): string =>
  `data:image/${type};base64,${bytes.toString('base64')}`;

/** As fine as a person sees in print. */
const QUALITY = 92;

/**
 * Whether a picture's numbers mean other colours than those of the web, as in photos of many phones and cameras. Browsers
 * heed what a file says of that; most drawing programs don't.
 */
async function hasOtherColours(bytes: Buffer): Promise<boolean> {
  const { default: sharp } = await import('sharp');
  const { icc, space } = await sharp(bytes).metadata();
  // Profiles have their names in letters of one byte or two.
  return space === 'cmyk' || (!!icc && !icc.toString('latin1').replaceAll('\0', '').includes('sRGB'));
}

/** A photo as JPEG, and one that is see-through as PNG, in the colours of the web and the way round that it is shown. */
async function asPlainPicture(bytes: Buffer): Promise<string> {
  const { default: sharp } = await import('sharp');
  const picture = sharp(bytes).autoOrient();
  const { isOpaque } = await sharp(bytes).stats();
  return isOpaque
    ? base64('jpeg', await picture.jpeg({ quality: QUALITY }).toBuffer())
    : base64('png', await picture.png().toBuffer());
}

/** A photo or graphic as drawing programs can show it. */
async function asReadable(address: string, type: string): Promise<string> {
  if (NEWER.test(type)) return asPlainPicture(bytesOf(address));
  const bytes = bytesOf(address);
  return (await hasOtherColours(bytes)) ? asPlainPicture(bytes) : addressWithoutNotes(address);
}

const PNG = /^data:image\/png/i;

/** A picture without the colours of its clear pixels: they are what stood there before somebody cut it out. */
async function withoutHiddenColours(address: string): Promise<string> {
  if (!PNG.test(address)) return address;
  const { default: sharp } = await import('sharp');
  const picture = sharp(bytesOf(address));
  if (!(await picture.metadata()).hasAlpha) return address;
  const { data, info } = await picture.toColourspace('srgb').raw().toBuffer({ resolveWithObject: true });
  if (info.channels !== 4) return address;
  const pixels = new Uint32Array(data.buffer, data.byteOffset, data.length / 4);
  const isHidden = (pixel: number): boolean => pixel !== 0 && pixel >>> 24 === 0;
  if (!pixels.some(isHidden)) return address;
  for (const [at, pixel] of pixels.entries()) if (isHidden(pixel)) pixels[at] = 0;
  const { width, height } = info;
  return base64(
    'png',
    await sharp(data, { raw: { width, height, channels: 4 } })
      .png()
      .toBuffer(),
  );
}

async function readable(address: string, type: string): Promise<string> {
  if (type.toLowerCase() !== 'svg+xml') return withoutHiddenColours(await asReadable(address, type));
  const drawing = await withoutNotes(new Uint8Array(bytesOf(address)));
  return base64('svg+xml', Buffer.from(withOlderLinks(new TextDecoder().decode(drawing))));
}

/**
 * An SVG text with pictures that drawing programs show as browsers do: they know neither newer formats of photos, nor
 * colours of their own, nor SVG pictures with percent escapes. None tells where it was taken or made, or by whom, or what was cut
 * out of it. One that can't be read stays as it is.
 */
export async function withReadablePictures(svg: string): Promise<string> {
  const found = new Map([...svg.matchAll(PICTURE)].map(([address, type]) => [address, type!]));
  const changed = new Map<string, string>();
  for (const [address, type] of found)
    changed.set(address, await readable(address, type).catch(() => address));
  return svg.replace(PICTURE, (address) => changed.get(address)!);
}
