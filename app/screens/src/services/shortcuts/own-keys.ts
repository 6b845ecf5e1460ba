/*
 * Keeps one combination per command id in the stored settings.
 */
import { record } from '@vantelle/design-format';
import type { Preference } from '../preferences/preferences.ts';

/** Commands with keys of the person's own. */
export const OWN_KEYS: Preference<Readonly<Record<string, string>>> = {
  name: 'shortcuts',
  // Checks only the type; `combosOf` falls back to the built-in keys when `readCombo` gives null.
  read: (stored) =>
    Object.fromEntries(
      Object.entries(record(stored)).filter(
        (entry): entry is [string, string] => typeof entry[1] === 'string',
      ),
    ),
};
