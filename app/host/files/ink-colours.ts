/** As fine as the photo was: it may be printed. */
const QUALITY = 95;

/**
 * A JPEG whose colours are amounts of ink, in the colours of screens; null for any other. Without a profile that says which
 * inks these are, browsers show them far too bright.
 */
export async function inScreenColours(photo: Uint8Array): Promise<Buffer | null> {
  const { default: sharp } = await import('sharp');
  // What can't be read is judged by others.
  const facts = await sharp(photo)
    .metadata()
    .catch(() => null);
  if (facts?.space !== 'cmyk' || facts.icc) return null;
  return sharp(photo).autoOrient().jpeg({ quality: QUALITY, chromaSubsampling: '4:4:4' }).toBuffer();
}
