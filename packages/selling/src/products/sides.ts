import { BUILTIN_PRODUCT_TYPES } from './builtin-types.ts';
import type { ArtworkPlacement, ProductRecord } from './product-record.ts';
import type { ProductSlot } from './type-snapshot.ts';

const FRONT: ProductSlot = { position: 'front', label: 'Front', required: true };

/** The sides of a product that artwork can go on. */
export function artworkPositionsFor({
  productType,
  category,
}: Pick<ProductRecord, 'productType' | 'category'>): readonly ProductSlot[] {
  if (productType?.slots.length) return productType.slots;
  if (category === 'custom') return [FRONT];
  const type = BUILTIN_PRODUCT_TYPES.find(({ id }) => id === category) ?? BUILTIN_PRODUCT_TYPES[0]!;
  return type.slots;
}

/** The side that shows what a product is: its front or, where no side is called so, its first. */
export function frontSide(slots: readonly ProductSlot[]): string {
  return (slots.find(({ position }) => position === FRONT.position) ?? slots[0] ?? FRONT).position;
}

/** The design that stands for the product: the one on its front, else the first that is placed. */
export function frontOf(artwork: readonly ArtworkPlacement[]): ArtworkPlacement | undefined {
  return artwork.find(({ position }) => position === FRONT.position) ?? artwork[0];
}
