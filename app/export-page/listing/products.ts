import { MockupRenderer } from '@vantelle/canvas-engine/mockup/index';
import type { ListedMockup, MockupPlace } from '@vantelle/design-format/mockup/types';
import { SIDE, surface, type Brush, type Picture } from './brush.ts';
import { seenOn } from './tint.ts';

/** A product's photo with the design on it. */
export interface ProductPhoto {
  product: ListedMockup;
  color?: string;
  place?: MockupPlace;
  /** Whether wide designs lie better on a photo that is turned by a quarter. */
  turns?: boolean;
  /** Cloth and cups take the drawing without its ground, as long as it can be seen on them. */
  ground?: 'dark' | 'light';
}

let renderer: MockupRenderer | undefined;

/** One for the whole page. */
export const productRenderer = (): MockupRenderer => (renderer ??= new MockupRenderer());

export async function load(address: string | null): Promise<HTMLImageElement | null> {
  if (address === null) return null;
  const picture = Object.assign(new Image(), { crossOrigin: 'anonymous', src: address });
  await picture.decode();
  return picture;
}

/** The picture, turned by a quarter to the right or to the left. */
function quarter(picture: Picture, way: 1 | -1): Picture {
  const brush = surface(picture.height, picture.width);
  brush.translate(picture.height / 2, picture.width / 2);
  brush.rotate((way * Math.PI) / 2);
  brush.drawImage(picture, -picture.width / 2, -picture.height / 2);
  return brush.canvas;
}

/** Cloth and cups take a drawing without its ground only when nearly all of it can be seen there. */
const SEEN = 0.93;

export async function drawProduct(
  brush: Brush,
  { page, cutout, size }: { page: Picture; cutout: Picture; size: number },
  { product, color, place, turns, ground }: ProductPhoto,
): Promise<void> {
  const [photo, mask] = await Promise.all([load(product.url), color ? load(product.maskUrl) : null]);
  const isTurned = turns === true && page.width > page.height;
  const printed = ground && seenOn(cutout, ground) > SEEN ? cutout : page;
  const design = isTurned ? quarter(printed, -1) : printed;
  const pictures = { photo: photo!, mask, design };
  const drawn = productRenderer().render(product, pictures, { width: size, color, place });
  productRenderer().forget(design);
  brush.drawImage(isTurned ? quarter(drawn, 1) : drawn, 0, 0, SIDE, SIDE);
}
