import type { Combination } from '../../controls/keys.ts';
import type { Services } from '../host/services.ts';

/** Something that a key does. */
export interface Command {
  id: string;
  label: string;
  /** The heading under which the help lists it. */
  group: string;
  /** The combinations that run it; the first is the one that people are shown. */
  combos: readonly Combination[];
  run(get: Services): unknown;
  /** Whether there is anything to do; the key belongs to the page otherwise. */
  canRun?(get: Services): boolean;
  /** Runs while a text is being typed too. */
  always?: boolean;
  /** Runs while a text is being typed too, unless there are typed words that the text itself takes back. */
  besideTyping?: boolean;
  /** It only shows or leaves something: its plain keys are heard from a control that was reached with the keyboard, too. */
  changesNothing?: boolean;
  /** Its built-in keys run it beside the person's own. */
  keepsKeys?: boolean;
}

export const inGroup = (group: string, ...commands: Omit<Command, 'group'>[]): Command[] =>
  commands.map((command) => ({ ...command, group }));
