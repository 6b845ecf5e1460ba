import type { ListingAttribute } from '@vantelle/design-format/listing/draft';
import type { AttributeProperty } from '@vantelle/host-bridge';

/** What is chosen of a property, by ids and in words. */
export const chosenOf = (
  attributes: readonly ListingAttribute[],
  property: number,
): Pick<ListingAttribute, 'valueIds' | 'values'> =>
  attributes.find(({ propertyId }) => propertyId === property) ?? { valueIds: [], values: [] };

/** The attributes with exactly these values of a property; without values it isn't among them. */
export function withValues(
  attributes: readonly ListingAttribute[],
  { id, name, values }: AttributeProperty,
  chosen: readonly number[],
): ListingAttribute[] {
  const found = chosen.flatMap((value) => values.filter((one) => one.id === value));
  const entry: ListingAttribute = {
    propertyId: id,
    name,
    valueIds: found.map((one) => one.id),
    values: found.map((one) => one.name),
    scaleId: found[0]?.scaleId ?? null,
  };
  const at = attributes.findIndex(({ propertyId }) => propertyId === id);
  if (!found.length) return attributes.filter(({ propertyId }) => propertyId !== id);
  return at < 0 ? [...attributes, entry] : attributes.with(at, entry);
}
