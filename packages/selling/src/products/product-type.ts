import { isRecord, list, oneOf, record, type UnknownRecord } from '@vantelle/design-format/records';
import type { ProductCategory } from './choices.ts';
import { combinationsProblem, countCombinations, MAX_OPTIONS } from './combinations.ts';
import { PRODUCT_TYPE_ID } from './ids.ts';
import { keyOfName } from './keys.ts';
import { distinct, line, matching, time, timeNow } from '@vantelle/design-format/record-fields';
import { isBuiltinType, MAX_SLOTS, type ProductSlot, type TypeSnapshot } from './type-snapshot.ts';

export const PRODUCT_TYPE_SCHEMA = 1;
const MAX_FIELDS = 12;

/** The ways in which products of a type get made, as the editor shows them. */
export const FULFILLMENT_INTENTS = [
  { id: 'self', label: 'I make it myself' },
  { id: 'print_partner', label: 'A print partner makes it' },
  { id: 'download', label: 'The buyer downloads it' },
  { id: 'later', label: 'Decide later' },
] as const;
export type FulfillmentIntent = (typeof FULFILLMENT_INTENTS)[number]['id'];

/** What a buyer can be asked for, as the editor shows it. */
export const PERSONALIZATION_KINDS = [
  { id: 'text', label: 'Words' },
  { id: 'date', label: 'A date' },
  { id: 'photo', label: 'A photo' },
  { id: 'choice', label: 'A choice from a list' },
] as const;
export type PersonalizationKind = (typeof PERSONALIZATION_KINDS)[number]['id'];

export const SIZE_UNITS = ['in', 'cm', 'mm'] as const;
const LARGEST_SIDE = { in: 120, cm: 300, mm: 3000 };

export interface ProductSize {
  width: number;
  height: number;
  unit: (typeof SIZE_UNITS)[number];
}

/** A choice that the buyer makes, such as the quantity. */
export interface TypeOption {
  name: string;
  values: string[];
}

/** What the buyer sends to personalise the product. */
export interface PersonalizationField {
  id: string;
  label: string;
  kind: PersonalizationKind;
  required: boolean;
  /** Only for a choice from a list. */
  choices?: string[];
}

/** A kind of product that the seller sells, defined once. It holds nothing of any provider. */
export interface ProductTypeRecord {
  schema: typeof PRODUCT_TYPE_SCHEMA;
  id: string;
  name: string;
  kind: 'physical' | 'digital';
  createdBy: 'user' | 'recipe' | 'builtin';
  description: string;
  /** The seller's own word for the group. */
  category: string;
  slots: ProductSlot[];
  /** The usual finished size. */
  size: ProductSize | null;
  orientation: 'portrait' | 'landscape' | 'square' | null;
  options: TypeOption[];
  personalization: PersonalizationField[];
  fulfillment: FulfillmentIntent[];
  archived: boolean;
  createdAt: string;
  modifiedAt: string;
}

/** A fresh, clean type from anything; null for what has no type id or no name. */
export function normaliseProductType(value: unknown, now = timeNow()): ProductTypeRecord | null {
  if (!isRecord(value)) return null;
  const id = matching(value.id, PRODUCT_TYPE_ID);
  const name = line(value.name, 60);
  if (id === undefined || !name) return null;
  const kind = oneOf(value.kind, ['physical', 'digital'] as const, 'physical');
  const size = readSize(value.size);
  const createdAt = time(value.createdAt, now);
  return {
    schema: PRODUCT_TYPE_SCHEMA,
    id,
    name,
    kind,
    createdBy: oneOf(value.createdBy, ['user', 'recipe'] as const, 'user'),
    description: line(value.description, 200),
    category: line(value.category, 40),
    slots: distinct(value.slots, readSlot, (slot) => slot.position).slice(0, MAX_SLOTS),
    size,
    orientation: size ? orientationOf(size) : readOrientation(value.orientation),
    options: distinct(value.options, readOption, (option) => option.name.toLowerCase()).slice(0, MAX_OPTIONS),
    personalization: distinct(value.personalization, readField, (field) => field.id).slice(0, MAX_FIELDS),
    fulfillment: readIntents(value.fulfillment, kind),
    archived: value.archived === true,
    createdAt,
    modifiedAt: time(value.modifiedAt, createdAt),
  };
}

function readSlot(input: unknown, index: number): ProductSlot | null {
  const slot = record(input);
  const label = line(slot.label, 30) || line(slot.position, 30);
  const position = keyOfName(line(slot.position, 200) || label, 30) || `side_${index + 1}`;
  return label ? { position, label, required: slot.required === true } : null;
}

/** A finished size; null for one that nothing is made in. */
export function readSize(input: unknown): ProductSize | null {
  const size = record(input);
  const unit = oneOf(size.unit, SIZE_UNITS, 'in');
  const [width, height] = [size.width, size.height].map((side) => Math.round(Number(side) * 1000) / 1000);
  const fits = (side: number | undefined): side is number =>
    side !== undefined && side > 0 && side <= LARGEST_SIDE[unit];
  return fits(width) && fits(height) ? { width, height, unit } : null;
}

function orientationOf({ width, height }: ProductSize): 'portrait' | 'landscape' | 'square' {
  if (width === height) return 'square';
  return width > height ? 'landscape' : 'portrait';
}

function readOrientation(value: unknown): ProductTypeRecord['orientation'] {
  return value == null ? null : oneOf(value, ['portrait', 'landscape', 'square'] as const, 'portrait');
}

/** The different texts of a list, cleaned. */
function readChoices(value: unknown, most: number): string[] {
  return [...new Set(list(value).map((choice) => line(choice, 40)))].filter(Boolean).slice(0, most);
}

function readOption(input: unknown): TypeOption | null {
  const option = record(input);
  const name = line(option.name, 30);
  const values = readChoices(option.values, 30);
  return name && values.length ? { name, values } : null;
}

function readField(input: unknown, index: number): PersonalizationField | null {
  const field = record(input);
  const label = line(field.label, 60);
  const id = keyOfName(line(field.id, 60) || label, 60) || `field_${index + 1}`;
  if (!label) return null;
  const kind = oneOf(
    field.kind,
    PERSONALIZATION_KINDS.map((entry) => entry.id),
    'text',
  );
  const required = field.required === true;
  return { id, label, kind, required, ...(kind === 'choice' && { choices: readChoices(field.choices, 20) }) };
}

function readIntents(value: unknown, kind: ProductTypeRecord['kind']): FulfillmentIntent[] {
  const known = FULFILLMENT_INTENTS.map((intent) => intent.id);
  const intents = list(value).filter((intent): intent is FulfillmentIntent =>
    known.some((id) => id === intent),
  );
  if (intents.length) return [...new Set(intents)];
  return [kind === 'digital' ? 'download' : 'later'];
}

/** What keeps a cleaned type from being saved, each a sentence for the seller. */
export function productTypeProblems(type: ProductTypeRecord, others: ProductTypeRecord[] = []): string[] {
  const problems: string[] = [];
  if (!type.name) problems.push('Give the product type a name.');
  const twin = others.find(
    (other) => other.id !== type.id && other.name.toLowerCase() === type.name.toLowerCase(),
  );
  if (twin) problems.push(`There is already a product type called “${twin.name}”.`);
  if (type.kind === 'physical' && type.slots.length === 0)
    problems.push('Say where the artwork goes — at least one side, such as Front.');
  if (type.kind === 'physical' && type.slots.length > 0 && !type.slots.some((slot) => slot.required))
    problems.push('At least one side has to have artwork, or there is nothing to print.');
  if (
    type.kind === 'digital' &&
    type.fulfillment.some((intent) => intent === 'self' || intent === 'print_partner')
  )
    problems.push('A digital product is downloaded, so it is not made by you or a print partner.');
  const tooMany = combinationsProblem(countCombinations(type.options));
  if (tooMany) problems.push(tooMany);
  return problems;
}

/** A type as it was sent to be saved, with all that keeps it from that, each a sentence for the seller. */
export function checkedType(
  sent: UnknownRecord,
  others: ProductTypeRecord[],
): { type: ProductTypeRecord; problems: string[] } {
  // One without a name is looked through all the same.
  const type = normaliseProductType(sent) ?? { ...normaliseProductType({ ...sent, name: '-' })!, name: '' };
  const problems = productTypeProblems(type, others);
  if (isRecord(sent.size) && !type.size) {
    const unit = oneOf(sent.size.unit, SIZE_UNITS, 'in');
    problems.push(`Type a width and a height like 5.5, each at most ${LARGEST_SIDE[unit]} ${unit}.`);
  }
  return { type, problems };
}

/** What the buyer is asked to send, as one text for the listing; empty when there is nothing to ask. */
export function personalizationInstructions(fields: PersonalizationField[]): string {
  if (fields.length === 0) return '';
  const asked = fields.map(({ label, choices, required }) => {
    const from = choices?.length ? ` (one of: ${choices.join(', ')})` : '';
    return `${label}${from}${required ? ' (required)' : ''}`;
  });
  return `Please send: ${asked.join('; ')}.`.slice(0, 256);
}

/** The category of products made from the type. */
export function categoryForType(type: Pick<ProductTypeRecord, 'id'>): ProductCategory {
  return isBuiltinType(type.id) ? type.id : 'custom';
}

/** What a product keeps of the type that it was made from. */
export function productTypeSnapshot(type: ProductTypeRecord): TypeSnapshot {
  const slots = type.slots.map(({ position, label, required }) => ({ position, label, required }));
  return { id: type.id, name: type.name, slots };
}
