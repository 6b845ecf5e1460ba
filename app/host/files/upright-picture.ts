/** As fine as the photo was: it may be printed. */
const QUALITY = 95;

/** What a WebP picture calls pixels that were stored without any loss. */
const LOSSLESS = 'VP8L';

/**
 * A WebP picture that lies on its side in its file, turned as its notes say; null for any other. Browsers heed such notes in all
 * kinds of pictures but this one.
 */
export async function upright(picture: Buffer): Promise<Buffer | null> {
  const { default: sharp } = await import('sharp');
  // What can't be read is judged by others.
  const facts = await sharp(picture)
    .metadata()
    .catch(() => null);
  // One that moves can't be turned.
  if ((facts?.orientation ?? 1) === 1 || (facts!.pages ?? 1) > 1) return null;
  const lossless = picture.includes(LOSSLESS);
  return sharp(picture).autoOrient().keepIccProfile().webp({ quality: QUALITY, lossless }).toBuffer();
}
