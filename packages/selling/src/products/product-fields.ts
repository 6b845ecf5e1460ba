import { optionsOf } from './option-list.ts';
import type { ProductRecord } from './product-record.ts';
import type { TypeOption } from './product-type.ts';

/** What a seller types about a product, until it is saved. */
export interface ProductFields {
  options: TypeOption[];
  mode: ProductRecord['personalization']['mode'];
  variableIds: string[];
  instructions: string;
  title: string;
  description: string;
  /** Separated by commas. */
  tags: string;
}

/** The fields as the product has them. */
export const fieldsOf = ({ variants, personalization, listing }: ProductRecord): ProductFields => ({
  options: optionsOf(variants),
  mode: personalization.mode,
  variableIds: personalization.variableIds,
  instructions: personalization.instructions ?? '',
  title: listing.title,
  description: listing.description,
  tags: listing.tags.join(', '),
});

/**
 * The typed fields after the product was stored anew: those that nobody has changed since `taken` follow it, and no typed
 * word is lost because something else was saved.
 */
export function followStored(
  typed: ProductFields,
  taken: ProductFields,
  stored: ProductFields,
): ProductFields {
  const isTyped = (field: string): boolean =>
    JSON.stringify(typed[field as keyof ProductFields]) !==
    JSON.stringify(taken[field as keyof ProductFields]);
  const kept = Object.entries(typed).filter(([field]) => isTyped(field));
  return { ...stored, ...Object.fromEntries(kept) };
}

/** Whether a field was typed over here while it got other words in the stored product. */
export function isTypedTwice(typed: ProductFields, taken: ProductFields, stored: ProductFields): boolean {
  const versions = (field: keyof ProductFields): Set<string> =>
    new Set([typed, taken, stored].map((fields) => JSON.stringify(fields[field])));
  return (Object.keys(typed) as (keyof ProductFields)[]).some((field) => versions(field).size === 3);
}
