import { isRecord } from '@vantelle/design-format/records';
import { PRODUCT_TYPE_ID } from './ids.ts';
import { distinct, firstOf, line, matching } from '@vantelle/design-format/record-fields';

export const BUILTIN_TYPE_IDS = ['printed_invitation', 'tshirt'] as const;
export type BuiltinTypeId = (typeof BUILTIN_TYPE_IDS)[number];
export const MAX_SLOTS = 8;

/** A side of a product that can carry artwork. */
export interface ProductSlot {
  /** The side's key, such as "front". */
  position: string;
  /** Its name as shown. */
  label: string;
  required: boolean;
}

/** The product type that a product was made from, as it was then. */
export interface TypeSnapshot {
  id: string;
  name: string;
  slots: ProductSlot[];
}

/** Whether the id is that of a type that comes with the application. */
export function isBuiltinType(id: unknown): id is BuiltinTypeId {
  return BUILTIN_TYPE_IDS.some((builtin) => builtin === id);
}

/** A clean snapshot, or null for anything without a type's id and name. */
export function readTypeSnapshot(input: unknown): TypeSnapshot | null {
  if (!isRecord(input)) return null;
  const id = isBuiltinType(input.id) ? input.id : matching(input.id, PRODUCT_TYPE_ID);
  const name = line(input.name, 60);
  if (id === undefined || !name) return null;
  const readSlot = (entry: unknown): ProductSlot | null => {
    if (!isRecord(entry)) return null;
    const position = matching(line(entry.position, 30), /^[a-z0-9_]+$/);
    const label = line(entry.label, 30);
    return position !== undefined && label ? { position, label, required: entry.required === true } : null;
  };
  return { id, name, slots: distinct(firstOf(input.slots, MAX_SLOTS), readSlot, (slot) => slot.position) };
}
