import { isRecord, oneOf, record } from '@vantelle/design-format/records';
import { FULFILLMENT_PROVIDERS, type FulfillmentProvider } from './choices.ts';
import { DESIGN_ID, FAMILY_ID, PRODUCT_ID } from './ids.ts';
import { PRODUCT_SCHEMA } from './product-record.ts';
import { distinct, firstOf, line, matching, time, timeNow } from '@vantelle/design-format/record-fields';
import { minorUnits } from './amounts.ts';

const MAX_MEMBERS = 30;

/** One design of a family, and the product made of it. */
export interface FamilyMember {
  /** Who or what it is for, such as "Mother". */
  role: string;
  designId: string;
  productId?: string;
}

/** What the products of a family have in common. */
export interface FamilyShared {
  variantOptions?: Record<string, string[]>;
  priceMinor?: number;
}

/** Related designs, one a role, each of which may become a product of its own. */
export interface FamilyRecord {
  schema: typeof PRODUCT_SCHEMA;
  id: string;
  name: string;
  theme?: string;
  occasion?: string;
  /** The maker that new products of the family start with. */
  defaultProviderType?: FulfillmentProvider;
  marketplaceType: 'etsy';
  listingStrategy: 'per_role';
  members: FamilyMember[];
  shared?: FamilyShared;
  createdAt: string;
  modifiedAt: string;
}

/** A fresh, clean family from anything; null for what has no family id. */
export function normaliseFamily(value: unknown, now = timeNow()): FamilyRecord | null {
  if (!isRecord(value)) return null;
  const id = matching(value.id, FAMILY_ID);
  if (id === undefined) return null;
  const theme = line(value.theme, 80);
  const occasion = line(value.occasion, 80);
  const provider = value.defaultProviderType ?? value.providerType;
  const defaultProviderType = oneOf(provider, FULFILLMENT_PROVIDERS, undefined);
  const shared = readShared(value.shared);
  const createdAt = time(value.createdAt, now);
  return {
    schema: PRODUCT_SCHEMA,
    id,
    name: line(value.name, 140) || 'Untitled family',
    ...(theme && { theme }),
    ...(occasion && { occasion }),
    ...(defaultProviderType && { defaultProviderType }),
    marketplaceType: 'etsy',
    listingStrategy: 'per_role',
    members: distinct(firstOf(value.members, MAX_MEMBERS), readMember, (member) => member.role.toLowerCase()),
    ...(Object.keys(shared).length && { shared }),
    createdAt,
    modifiedAt: time(value.modifiedAt, createdAt),
  };
}

/** What keeps roles from being stored as they are, as a sentence; null when nothing does. Roles without a name don't count. */
export function rolesProblem(members: readonly Pick<FamilyMember, 'role'>[]): string | null {
  const roles = members.map(({ role }) => line(role, 40)).filter(Boolean);
  const names = roles.map((role) => role.toLowerCase());
  const twin = roles.find((_role, index) => names.indexOf(names[index]!) < index);
  if (twin) return `There is already a role called “${twin}”. Give each role a name of its own.`;
  return roles.length > MAX_MEMBERS ? `A family has at most ${MAX_MEMBERS} roles.` : null;
}

function readMember(input: unknown): FamilyMember | null {
  const member = record(input);
  const role = line(member.role, 40);
  const designId = matching(member.designId, DESIGN_ID);
  const productId = matching(member.productId, PRODUCT_ID);
  if (!role || designId === undefined) return null;
  return { role, designId, ...(productId !== undefined && { productId }) };
}

function readShared(input: unknown): FamilyShared {
  const { variantOptions, priceMinor } = record(input);
  const options = Object.entries(record(variantOptions))
    .slice(0, 3)
    .filter(([key, values]) => line(key, 40) && Array.isArray(values))
    .map(([key, values]) => [line(key, 40), readValues(values as unknown[])]);
  return {
    ...(options.length && { variantOptions: Object.fromEntries(options) as Record<string, string[]> }),
    ...(typeof priceMinor === 'number' && { priceMinor: minorUnits(priceMinor) }),
  };
}

function readValues(values: unknown[]): string[] {
  return values
    .map((value) => line(value, 80))
    .filter(Boolean)
    .slice(0, 70);
}
