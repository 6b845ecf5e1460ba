import type { ListingDraft, ProductType } from '@vantelle/design-format/listing/draft';
import { trimmed } from '@vantelle/design-format/listing/preset-words';
import type { ListedDesign } from '@vantelle/host-bridge';

const HOW_IT_COMES: Readonly<Record<ProductType, string>> = {
  physical: 'This is a physical item, shipped to you.',
  made_to_order:
    'This is a personalized digital file. After you order, I make your design and send it to you through Etsy. Nothing is posted.',
  instant_download:
    'This is an instant digital download. You can download the files from Etsy as soon as you have paid. Nothing is posted.',
};

const PRINTING = 'Print at home, or at a local print shop. Print at 100% ("Actual size") for the right size.';

function firstLine({ facts }: ListingDraft, { inches, pages }: ListedDesign): string {
  const { theme, product, format } = facts;
  const words = [format, [theme, product].filter(Boolean).join(' ') || 'design'].filter(Boolean);
  const size = inches ? `, ${trimmed(inches.width)} × ${trimmed(inches.height)} in` : '';
  const count = pages > 1 ? `, ${pages} pages` : '';
  const what = words.join(' ').toLowerCase();
  return `${/^([aeio]|u(?!ni|s))/.test(what) ? 'An' : 'A'} ${what}${size}${count}.`;
}

/** A description to start from, made of what is known of the design and of the files that buyers get. */
export function writtenDescription(
  draft: ListingDraft,
  design: ListedDesign,
  files: readonly { name: string }[],
): string {
  const { productType } = draft;
  const lines = [firstLine(draft, design), '', HOW_IT_COMES[productType]];
  if (productType === 'physical') return lines.join('\n');
  const got = files.length ? ['You get:', ...files.map(({ name }) => `• ${name}`), ''] : [];
  return [...lines, '', ...got, PRINTING].join('\n');
}
