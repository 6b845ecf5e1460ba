import type { ListedMockup, MockupPlace } from '@vantelle/design-format/mockup/types';
import { load, productRenderer } from './products.ts';

/** A product with a design on it, as people save mockups. */
export interface MockupPicture {
  mockup: ListedMockup;
  /** The address of the design's picture. */
  design: string;
  color: string;
  place?: MockupPlace;
  format: 'png' | 'jpg';
}

const QUALITY = 0.92;

/** Draws a mockup as large as its photo, as the bytes of a file. */
export async function mockupPicture({
  mockup,
  design: address,
  color: wanted,
  place,
  format,
}: MockupPicture): Promise<Uint8Array> {
  const addresses = [mockup.url, mockup.maskUrl, address];
  const [photo, mask, design] = await Promise.all(addresses.map(load));
  const color = mockup.recolor ? wanted : undefined;
  const drawn = productRenderer().render(mockup, { photo: photo!, mask, design }, { color, place });
  productRenderer().forget(design!);
  const written = drawn.toDataURL(format === 'png' ? 'image/png' : 'image/jpeg', QUALITY);
  return Uint8Array.fromBase64(written.slice(written.indexOf(',') + 1));
}
