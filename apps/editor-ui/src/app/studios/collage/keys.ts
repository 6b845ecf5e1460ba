import type { Command } from '../../shortcuts/index.ts';
import type { Services } from '../../state/services.ts';

export const COLLAGE_KEYS: readonly Command[] = [];

/** What is under way on the stage takes a key before the studio does. */
export const takeCollageKey = (_event: KeyboardEvent, _get: Services): (() => unknown) | null => null;
