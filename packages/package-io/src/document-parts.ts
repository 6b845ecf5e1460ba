import { hasMoreNames, hasMoreSigns } from '@vantelle/design-format/documents/json-signs';
import { PACKAGE_LIMITS } from './package-record.ts';

/**
 * Whether a JSON text is made of more lists and records than a package may have, or of records that have nothing in common. Some
 * million empty ones pack into a few kilobytes and take gigabytes of memory.
 */
export const hasTooManyParts = (json: Uint8Array): boolean =>
  hasMoreSigns(json, '[{', PACKAGE_LIMITS.jsonParts) || hasMoreNames(json, PACKAGE_LIMITS.jsonNames);

/** Whether a document is more than a package can hold. */
export const isTooLong = (json: Uint8Array): boolean =>
  json.length > PACKAGE_LIMITS.jsonBytes || hasTooManyParts(json);

/** Whether the lists and records of a value lie no deeper within each other than this. */
export const isWithin = (value: unknown, depth: number): boolean =>
  typeof value !== 'object' ||
  value === null ||
  (depth > 0 && Object.values(value).every((inner) => isWithin(inner, depth - 1)));
