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

/** A photo as JPEG, and one that is see-through as PNG. */
async function asOlderFormat(bytes: Buffer): Promise<string> {
  const { default: sharp } = await import('sharp');
  const picture = sharp(bytes);
  const { isOpaque } = await picture.stats();
  return isOpaque
    ? base64('jpeg', await picture.jpeg({ quality: QUALITY }).toBuffer())
    : base64('png', await picture.png().toBuffer());
}

async function readable(address: string, type: string): Promise<string> {
  if (NEWER.test(type)) return asOlderFormat(bytesOf(address));
  if (type.toLowerCase() !== 'svg+xml') return addressWithoutNotes(address);
  const drawing = await withoutNotes(new Uint8Array(bytesOf(address)));
  return base64('svg+xml', Buffer.from(withOlderLinks(new TextDecoder().decode(drawing))));
}

/**
 * An SVG text with pictures that drawing programs show: they know neither newer formats of photos nor SVG pictures with
 * percent escapes. None tells where it was taken or made, or by whom. One that can't be read stays as it is.
 */
export async function withReadablePictures(svg: string): Promise<string> {
  const found = new Map([...svg.matchAll(PICTURE)].map(([address, type]) => [address, type!]));
  const changed = new Map<string, string>();
  for (const [address, type] of found)
    changed.set(address, await readable(address, type).catch(() => address));
  return svg.replace(PICTURE, (address) => changed.get(address)!);
}
