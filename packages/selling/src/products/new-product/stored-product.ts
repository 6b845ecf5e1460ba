import { splitList } from '../option-list.ts';
import { plainDescription } from '../plain-description.ts';
import type { ProductRecord } from '../product-record.ts';
import type { ProductSlot } from '../type-snapshot.ts';
import type { NewProductDraft } from './new-product.ts';

/** The product that was just made with all that the draft says of it; its variants and prices follow. */
export function withDraft<Product extends ProductRecord>(
  product: Product,
  draft: NewProductDraft,
  positions: readonly ProductSlot[],
): Product {
  const { mode, variableIds, description, tags, baseDesc } = draft;
  const isAsked = mode === 'manual_instructions';
  const instructions = isAsked ? draft.instructions.trim() : '';
  const baseProduct = plainDescription(baseDesc);
  return {
    ...product,
    artwork: positions.flatMap(({ position }) => {
      const placed = draft.artwork[position];
      return placed ? [{ position, ...placed }] : [];
    }),
    personalization: { mode, variableIds: isAsked ? variableIds : [], ...(instructions && { instructions }) },
    listing: { title: draft.title.trim() || draft.name.trim(), description, tags: splitList(tags) },
    fulfillment: product.fulfillment.map((mapping) =>
      mapping.active && mapping.providerType === 'manual' && baseProduct
        ? { ...mapping, metadata: { ...mapping.metadata, baseProduct } }
        : mapping,
    ),
  };
}
