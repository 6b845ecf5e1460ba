/*
 * Reads a product as Printify answers it and hands its options and turned-on variants to
 * buildOptions. Fields are taken as unknown and converted one by one, since the answer has no
 * checked type. The result is joined with a supplier record of where the product came from.
 */
import { normaliseSupplier } from '@vantelle/selling/listing/supplier-record';
import { timeNow } from '@vantelle/design-format/record-fields';
import { list, record, type UnknownRecord } from '@vantelle/design-format/records';
import type { SupplierOptions } from '@vantelle/host-bridge';
import { EtsyError } from '../errors.ts';
import { buildOptions, type PartnerVariant } from './build-options.ts';
import { cleanSku, cleanWord, keyOf, optionName } from './words.ts';

interface ShopOption {
  name: string;
  values: { id: number; title: string }[];
}

/**
 * Ids become numbers here and in valuesOf, so an id written as text still matches.
 */
function readOption(value: unknown): ShopOption {
  const { name, type, values } = record(value);
  const read = list(values)
    .map(record)
    .map(({ id, title }) => ({ id: Number(id), title: cleanWord(title) }));
  return { name: optionName(name, type), values: read };
}

/** A variant's values: by their ids, or by its title where it names none. */
function valuesOf({ options: ids, title }: UnknownRecord, options: readonly ShopOption[]): string[] {
  // An empty set means that the variant names no ids, and its title decides instead.
  const chosen = new Set(list(ids).map(Number));
  const parts = String(title ?? '')
    .split(' / ')
    .map((part) => keyOf(cleanWord(part)));
  // Title parts match options by position: in "Red / S / Front", S is sought in the second option.
  // No match gives an empty text, the mark of an unknown value.
  return options.map(({ values }, place) => {
    const isChosen = ({ id, title: name }: ShopOption['values'][number]): boolean =>
      chosen.size ? chosen.has(id) : keyOf(name) === parts[place];
    return values.find(isChosen)?.title ?? '';
  });
}

function readVariant(variant: UnknownRecord, options: readonly ShopOption[]): PartnerVariant {
  const { price, sku } = variant;
  // Prices come in cents: 2199 becomes 21.99. A missing, negative or non-numeric price becomes NaN
  // and then null, while 0 stays a price.
  const cents = typeof price === 'number' && price >= 0 ? Math.round(price) : Number.NaN;
  return {
    values: valuesOf(variant, options),
    price: Number.isFinite(cents) ? cents / 100 : null,
    quantity: null,
    sku: cleanSku(sku),
  };
}

/** The item options of a product in the seller's Printify shop, in Printify's own fields. */
export function fromPrintifyProduct(product: UnknownRecord): SupplierOptions {
  if (!Array.isArray(product.options) || !Array.isArray(product.variants))
    throw new EtsyError('UNKNOWN', { says: 'Printify’s answer is not a product that can be read.' });
  const options = product.options.map(readOption);
  // A variant is left out just where is_enabled is false; one without the field counts as on.
  const onSale = product.variants.map(record).filter((variant) => variant.is_enabled !== false);
  const variants = onSale.map((variant) => readVariant(variant, options));
  // Built from the same array that valuesOf went through, so the positions agree.
  const partnerOptions = options.map(({ name, values }) => {
    return { name, values: values.map(({ title }) => title) };
  });
  const built = buildOptions(partnerOptions, variants);
  const none = variants.length ? [] : ["None of this product's variants is turned on in Printify."];
  // variantCount is the number of turned-on variants, before buildOptions merges or drops any.
  const supplier = normaliseSupplier({
    source: 'printify',
    productId: product.id,
    shopId: product.shop_id,
    title: product.title,
    description: product.description,
    tags: product.tags,
    variantCount: variants.length,
    linkedAt: timeNow(),
  })!;
  return { ...built, notes: [...none, ...built.notes], supplier };
}
