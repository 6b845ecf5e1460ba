/*
 * Turns a catalogue product, its variants and one print provider into a form with a link, title,
 * description and table. The table is plain text in the format that tableCells reads, so cells
 * with commas, semicolons or quotes are quoted by writtenCell.
 */
import { plainText } from '@vantelle/selling/listing/plain-text';
import { SUPPLIER_LIMITS } from '@vantelle/selling/listing/supplier-record';
import { line, paragraphs } from '@vantelle/design-format/record-fields';
import type { CatalogVariant, CatalogueFill, PrintProviderSummary } from '@vantelle/host-bridge';
import type { BlueprintDetail } from '../../products/provider.ts';
import { writtenCell } from './table-cells.ts';
import { cleanWord, optionName } from './words.ts';

/**
 * The four fields left out here are added by fillFromCatalogue.
 */
type Form = Omit<
  Extract<CatalogueFill, { connected: true }>,
  'connected' | 'blueprintId' | 'providers' | 'providerId'
>;

/**
 * NFD parts a letter from its accent, so just the accent is dropped: "Café Mug!" becomes
 * "cafe-mug".
 */
const slug = (words: string): string =>
  words
    .normalize('NFD')
    .toLowerCase()
    .replace(/[^a-z0-9\s-]/g, '')
    .trim()
    .replace(/[\s-]+/g, '-');

/** The variants as a table without prices: the catalogue has none. */
function tableOf(variants: readonly CatalogVariant[]): { options: string[]; lines: string[] } {
  // Columns are the option names of all variants together, in the order they are first met, so
  // each row has the same width.
  const keys = [...new Set(variants.flatMap(({ options }) => Object.keys(options)))];
  const rows = variants.map(({ options }) => keys.map((key) => cleanWord(options[key])));
  // Rows without a value are dropped here and repeated lines below, so variantCount can be less
  // than the number of variants given.
  const lines = rows.filter((row) => row.some(Boolean)).map((row) => row.map(writtenCell).join(', '));
  return { options: keys.map((key) => optionName(key)), lines: [...new Set(lines)] };
}

/**
 * Adds the maker unless the title has it in any case: "Mug" by "Acme 100" becomes "Mug (Acme
 * 100)".
 */
function titleOf(title: string, maker: string): string {
  const plain = line(title, SUPPLIER_LIMITS.title);
  const isNamed = !maker || plain.toLowerCase().includes(maker.toLowerCase());
  return isNamed ? plain : line(`${plain} (${maker})`, SUPPLIER_LIMITS.title);
}

/**
 * An empty result is filtered out by the caller, together with its separator.
 */
function printedBy(provider: PrintProviderSummary | null): string {
  if (!provider?.title) return '';
  return `Printed by ${provider.title}${provider.location && ` (${provider.location})`}.`;
}

/** A product of Printify's catalogue as the form for a partner's table, where the seller may change it. */
export function fromBlueprint(
  { id, title, brand, model, description }: BlueprintDetail,
  variants: readonly CatalogVariant[],
  provider: PrintProviderSummary | null,
): Form {
  const maker = line(`${brand} ${model}`, SUPPLIER_LIMITS.title);
  const { options, lines } = tableOf(variants);
  const made = [maker, printedBy(provider)].filter(Boolean).join(' · ');
  const about = [made, plainText(description)].filter(Boolean).join('\n\n');
  // Filtering empty slugs avoids a double slash: 5, no brand and "mug" give "5/mug".
  const path = [id, slug(brand), slug(title)].filter(Boolean).join('/');
  return {
    partner: 'Printify',
    url: `https://printify.com/app/products/${path}`,
    title: titleOf(title, maker),
    description: paragraphs(about, SUPPLIER_LIMITS.description),
    table: lines.length ? [options.map(writtenCell).join(', '), ...lines].join('\n') : '',
    options,
    variantCount: lines.length,
  };
}
