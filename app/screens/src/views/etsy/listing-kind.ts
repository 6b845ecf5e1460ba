import { usualWhenMade, type ListingDraft, type ProductType } from '@vantelle/selling/listing/draft';

const isPrintable = (format: string): boolean => format.toLowerCase() === 'printable';

function formatAs({ productType, facts: { format } }: ListingDraft, next: ProductType): string {
  if (next === 'physical') return isPrintable(format) ? '' : format;
  return productType === 'physical' && !format ? 'Printable' : format;
}

/** What changes about a draft that becomes another kind of listing: it promises only what is true of it, or what was chosen for it. */
export function asKind(draft: ListingDraft, productType: ProductType): Partial<ListingDraft> {
  const { whenMade, facts } = draft;
  const formerly = { ...draft.formerly, [draft.productType]: { whenMade, format: facts.format } };
  const usual = { whenMade: usualWhenMade(productType), format: formatAs(draft, productType) };
  const { format, ...chosen } = formerly[productType] ?? usual;
  return { productType, formerly, ...chosen, facts: { ...facts, format } };
}
