import { distinct, line } from '@vantelle/design-format/record-fields';
import { list, record } from '@vantelle/design-format/records';
import { keyOfName } from './keys.ts';

/** The most variants that options may give. */
export const MAX_COMBINATIONS = 100;
export const MAX_OPTIONS = 3;
/** The most values of one option. */
export const MAX_VALUES = 30;

/** One choice that a buyer makes, by the key under which variants hold it. */
interface Choice {
  key: string;
  values: string[];
}

/** The key under which variants hold an option: `paper_finish` for "Paper finish". It is read as a name: "Stückzahl" stays. */
export function optionKey(name: string): string {
  const hasOtherLetters = /[^\p{ASCII}]/u.test(name.replace(/\P{L}/gu, ''));
  return (hasOtherLetters ? '' : keyOfName(name, 30)) || line(name, 30);
}

/** What `{ name, values }` records let a buyer choose; one without a name or values, or with an earlier one's name, gives nothing. */
export function readChoices(options: unknown): Choice[] {
  const read = (option: unknown): Choice | null => {
    const { name, values } = record(option);
    const key = optionKey(line(name, 200));
    const texts = list(values).map((value) => line(value, 60));
    const different = [...new Set(texts)].filter(Boolean).slice(0, MAX_VALUES);
    return key && different.length ? { key, values: different } : null;
  };
  return distinct(options, read, ({ key }) => key.toLowerCase()).slice(0, MAX_OPTIONS);
}

/** How many variants the options give. */
export function countCombinations(options: unknown): number {
  const choices = readChoices(options);
  return choices.length && choices.reduce((product, { values }) => product * values.length, 1);
}

/** The sentence for more variants than a product can have, or null. */
export function combinationsProblem(count: number, most = MAX_COMBINATIONS): string | null {
  return count > most ? `Those choices make ${count} combinations; keep it to ${most} or fewer.` : null;
}

/** Every combination of the options' values, those of the first option changing last; an empty one without options. */
export function combinationsOf(options: unknown): Record<string, string>[] {
  const all = readChoices(options).reduce<[string, string][][]>(
    (made, { key, values }) =>
      made.flatMap((chosen) => values.map((value): [string, string][] => [...chosen, [key, value]])),
    [[]],
  );
  return all.slice(0, MAX_COMBINATIONS).map((chosen) => Object.fromEntries(chosen));
}
