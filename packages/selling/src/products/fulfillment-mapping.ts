import { isRecord, oneOf } from '@vantelle/design-format/records';
import {
  FULFILLMENT_PROVIDERS,
  FULFILLMENT_STATUSES,
  PENDING_KINDS,
  type FulfillmentProvider,
  type FulfillmentStatus,
  type PendingKind,
} from './choices.ts';
import { MAPPING_ID, newMappingId, OPERATION_ID, VARIANT_ID } from './ids.ts';
import { distinct, firstOf, line, matching, time, timeNow } from '@vantelle/design-format/record-fields';
import { providerReference } from './amounts.ts';

export const MAX_VARIANTS = 400;
const MAX_FULFILLED = 200;
const MAX_METADATA = 12;

/** Which of the maker's variants a variant is made as, and what that costs the seller. */
export interface VariantMapping {
  variantId: string;
  providerVariantId?: string;
  /** In the currency's smallest unit. */
  costMinor?: number;
}

/** Work sent to a provider whose answer is not recorded yet. */
export interface PendingOperation {
  operationId: string;
  kind: PendingKind;
  startedAt: string;
}

/** An order that the seller made by hand. */
export interface FulfilledOrder {
  ref?: string;
  at: string;
}

/** One maker's side of a product. A product keeps every mapping it ever had; at most one is active. */
export interface FulfillmentMapping {
  id: string;
  providerType: FulfillmentProvider;
  active: boolean;
  variantMappings: VariantMapping[];
  status: FulfillmentStatus;
  createdAt: string;
  modifiedAt: string;
  providerAccountId?: string;
  providerProductId?: string;
  /** The choice made at the provider, such as its blueprint and print provider. */
  metadata?: Record<string, string | number>;
  pending?: PendingOperation;
  /** Manual mappings only. */
  fulfilled?: FulfilledOrder[];
}

/** A new active mapping that nothing is matched in yet. */
export function newFulfillmentMapping(
  providerType: FulfillmentProvider,
  id = newMappingId(),
  now = timeNow(),
): FulfillmentMapping {
  return {
    id,
    providerType,
    active: true,
    variantMappings: [],
    status: 'not_configured',
    createdAt: now,
    modifiedAt: now,
  };
}

/** A mapping cleaned for a product with these variants, or null for what is no mapping. */
export function readMapping(
  input: unknown,
  variantIds: ReadonlySet<string>,
  now: string,
): FulfillmentMapping | null {
  if (!isRecord(input)) return null;
  const id = matching(input.id, MAPPING_ID);
  if (id === undefined) return null;
  const active = input.active === true;
  const createdAt = time(input.createdAt, now);
  const mapping: FulfillmentMapping = {
    id,
    providerType: oneOf(input.providerType, FULFILLMENT_PROVIDERS, 'manual'),
    active,
    // A mapping set aside is history: it keeps the variants that the product no longer has.
    variantMappings: readVariantMappings(input.variantMappings, active ? variantIds : null),
    status: oneOf(input.status, FULFILLMENT_STATUSES, 'not_configured'),
    createdAt,
    modifiedAt: time(input.modifiedAt, createdAt),
  };
  return withOptionalFields(mapping, input, now);
}

function withOptionalFields(
  mapping: FulfillmentMapping,
  input: Record<string, unknown>,
  now: string,
): FulfillmentMapping {
  const providerAccountId = providerReference(input.providerAccountId);
  if (providerAccountId !== undefined) mapping.providerAccountId = providerAccountId;
  const providerProductId = providerReference(input.providerProductId);
  if (providerProductId !== undefined) mapping.providerProductId = providerProductId;
  const metadata = readMetadata(input.metadata);
  if (Object.keys(metadata).length) mapping.metadata = metadata;
  const pending = readPending(input.pending, now);
  if (pending) mapping.pending = pending;
  if (mapping.providerType === 'manual' && Array.isArray(input.fulfilled)) {
    mapping.fulfilled = input.fulfilled.slice(-MAX_FULFILLED).map((order) => readOrder(order, now));
  }
  return mapping;
}

function readVariantMappings(input: unknown, known: ReadonlySet<string> | null): VariantMapping[] {
  const read = (entry: unknown): VariantMapping | null => {
    if (!isRecord(entry)) return null;
    const variantId = matching(entry.variantId, VARIANT_ID);
    if (variantId === undefined || (known && !known.has(variantId))) return null;
    const providerVariantId = providerReference(entry.providerVariantId);
    const costMinor = entry.costMinor;
    return {
      variantId,
      ...(providerVariantId !== undefined && { providerVariantId }),
      ...(typeof costMinor === 'number' &&
        Number.isSafeInteger(costMinor) &&
        costMinor >= 0 && { costMinor }),
    };
  };
  return distinct(firstOf(input, MAX_VARIANTS), read, (mapping) => mapping.variantId);
}

const METADATA_KEY = /^[A-Za-z][A-Za-z0-9_]{0,30}$/;
const METADATA_TEXT = /^\P{Cc}{0,80}$/u;
const SECRET_KEY = /token|secret|key|password|auth/i;
const LOOKS_LIKE_TOKEN = /(?=[A-Za-z_.-]*\d)[A-Za-z0-9_.-]{24}/;

/** The provider choice without anything that looks like a credential. */
function readMetadata(input: unknown): Record<string, string | number> {
  const keep = ([key, value]: [string, unknown]): boolean => {
    if (!METADATA_KEY.test(key) || SECRET_KEY.test(key)) return false;
    if (typeof value === 'string') return METADATA_TEXT.test(value) && !LOOKS_LIKE_TOKEN.test(value);
    return Number.isFinite(value);
  };
  const entries = isRecord(input) ? Object.entries(input).slice(0, MAX_METADATA) : [];
  return Object.fromEntries(entries.filter(keep)) as Record<string, string | number>;
}

function readPending(input: unknown, now: string): PendingOperation | null {
  if (!isRecord(input)) return null;
  const operationId = matching(input.operationId, OPERATION_ID);
  if (operationId === undefined) return null;
  return {
    operationId,
    kind: oneOf(input.kind, PENDING_KINDS, 'create'),
    startedAt: time(input.startedAt, now),
  };
}

function readOrder(input: unknown, now: string): FulfilledOrder {
  const order = isRecord(input) ? input : {};
  const ref = line(order.ref, 40);
  return { ...(ref && { ref }), at: time(order.at, now) };
}
