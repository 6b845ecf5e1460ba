import { usualWhenMade, type ListingDraft, type ProductType } from '@vantelle/selling/listing/draft';
import { PHYSICAL_PHOTOS } from '@vantelle/selling/listing/photo-kinds';

const isPrintable = (format: string): boolean => format.toLowerCase() === 'printable';

function formatAs({ productType, facts: { format } }: ListingDraft, next: ProductType): string {
  if (next === 'physical') return isPrintable(format) ? '' : format;
  return productType === 'physical' && !format ? 'Printable' : format;
}

/** What changes about a draft that becomes another kind of listing, so that it promises nothing which isn't true of it. */
export function asKind(draft: ListingDraft, productType: ProductType): Partial<ListingDraft> {
  const staysMade = productType === 'instant_download' && draft.whenMade !== 'made_to_order';
  return {
    productType,
    whenMade: staysMade ? draft.whenMade : usualWhenMade(productType),
    facts: { ...draft.facts, format: formatAs(draft, productType) },
    images: draft.images.map((photo) =>
      PHYSICAL_PHOTOS.includes(photo.kind) ? photo : { ...photo, include: productType !== 'physical' },
    ),
  };
}
