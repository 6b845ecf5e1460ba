import type { ListingAttribute } from '@vantelle/selling/listing/draft';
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

export interface WantedAttribute {
  name: string;
  values: string[];
}

const plain = (word: string): string => word.trim().toLowerCase().replaceAll('colour', 'color');
const isSame = (one: string) => (other: { name: string }) => plain(other.name) === plain(one);

/** The attributes with those that somebody names in words, as far as Etsy knows both the name and the value. */
export function withNamed(
  attributes: readonly ListingAttribute[],
  properties: readonly AttributeProperty[],
  wanted: readonly WantedAttribute[],
): { attributes: ListingAttribute[]; taken: number } {
  let [made, taken] = [[...attributes], 0];
  for (const { name, values } of wanted) {
    const property = properties.find(isSame(name));
    const found = values.flatMap((value) => property?.values.find(isSame(value))?.id ?? []);
    if (!property || !found.length) continue;
    made = withValues(made, property, [...new Set(found)].slice(0, property.max || 1));
    taken += 1;
  }
  return { attributes: made, taken };
}
