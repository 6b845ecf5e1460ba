import type { Combination } from '../../controls/keys-and-pointer/keys.ts';
import type { Services } from '../host/services.ts';

/**
 * Where a command takes keys that would else belong to what has the keyboard.
 * - `everywhere`: fields and texts included.
 * - `texts`: in a text that is typed on the page, unless that has new words, which it takes back itself.
 * - `controls`: on a control that was reached with the keyboard, plain keys too. For what only shows or leaves something.
 */
type KeyReach = 'everywhere' | 'texts' | 'controls';

/** Something that a key does. */
export interface Command {
  id: string;
  label: string;
  /** The heading under which the help lists it. */
  group: string;
  /** The combinations that run it; the first is the one that people are shown. */
  combos: readonly Combination[];
  run(get: Services): unknown;
  /** Whether there is anything to do; the key belongs to the window otherwise. */
  canRun?(get: Services): boolean;
  reach?: KeyReach;
  /** It leads to something else than what is open, which the next keys mean: they wait until it has run. */
  leads?: boolean;
  /** It doesn't wait for the page that is on its way: held down, it leafs on before each is drawn. */
  leafs?: boolean;
  /** Its built-in keys run it beside the person's own. */
  keepsKeys?: boolean;
}

export const inGroup = (group: string, ...commands: Omit<Command, 'group'>[]): Command[] =>
  commands.map((command) => ({ ...command, group }));
