import { hasMoreSigns } from '@vantelle/design-format/json-signs';
import { PACKAGE_LIMITS } from './package-record.ts';

/**
 * Whether a JSON text is made of more lists and records than a package may have. Some million empty ones pack into a few
 * kilobytes and take gigabytes of memory.
 */
export const hasTooManyParts = (json: Uint8Array): boolean =>
  hasMoreSigns(json, '[{', PACKAGE_LIMITS.jsonParts);
