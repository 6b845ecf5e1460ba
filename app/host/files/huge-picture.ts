import { PICTURE_PIXELS } from '@vantelle/design-format/limits';

/** Refuses a picture, given as its file or its bytes, that holds more pixels than a page can show. */
export async function refuseHuge(
  picture: string | Uint8Array,
  name: string,
  most: number = PICTURE_PIXELS.most,
): Promise<void> {
  const { default: sharp } = await import('sharp');
  // What can't be read is judged by others.
  const facts = await sharp(picture, { limitInputPixels: false })
    .metadata()
    .catch(() => null);
  if (!facts || facts.width * facts.height <= most) return;
  const [width, height] = [facts.width, facts.height].map((side) => side.toLocaleString('en'));
  throw new Error(
    `${name} is ${width} × ${height} pixels large, which no page can show: save it smaller and add that instead`,
  );
}
