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

async function readable(address: string, type: string): Promise<string> {
  if (NEWER.test(type)) return asPlainPicture(bytesOf(address));
  if (type.toLowerCase() !== 'svg+xml') {
    const bytes = bytesOf(address);
    return (await hasOtherColours(bytes)) ? asPlainPicture(bytes) : addressWithoutNotes(address);
  }
  const drawing = await withoutNotes(new Uint8Array(bytesOf(address)));
  return base64('svg+xml', Buffer.from(withOlderLinks(new TextDecoder().decode(drawing))));
}

/**
 * An SVG text with pictures that drawing programs show as browsers do: they know neither newer formats of photos, nor
 * colours of their own, nor SVG pictures with percent escapes. None tells where it was taken or made, or by whom. One that can't be read stays as it is.
 */
export async function withReadablePictures(svg: string): Promise<string> {
  const found = new Map([...svg.matchAll(PICTURE)].map(([address, type]) => [address, type!]));
  const changed = new Map<string, string>();
  for (const [address, type] of found)
    changed.set(address, await readable(address, type).catch(() => address));
  return svg.replace(PICTURE, (address) => changed.get(address)!);
}
