import { isSame } from '@vantelle/design-format';

type Choice = HTMLInputElement | HTMLSelectElement;

interface Tried {
  /** The lists and ticks that an inspector shows now. */
  choices: () => Promise<readonly Choice[]>;
  whenStable: () => Promise<unknown>;
  /** Other work, between a choice and the way back. What is chosen stays so. */
  meanwhile: () => Promise<unknown>;
  /** What has to be as it was. */
  now: () => unknown;
}

export const choicesIn = (root: ParentNode): Choice[] => [
  ...root.querySelectorAll<Choice>('select, input[type=checkbox]'),
];

const nameOf = (choice: Choice): string =>
  choice.dataset['field'] ?? choice.closest('label')?.textContent.trim() ?? '';

/** The first other value that can be chosen. */
const otherOf = (choice: Choice): string =>
  choice instanceof HTMLSelectElement
    ? [...choice.options].find(({ value, disabled }) => !disabled && value !== choice.value)!.value
    : '';

/** Tries another value of each list and each tick, and goes back. Answers which changed something, and which of them lost it. */
export async function lostByTrying({ choices, whenStable, meanwhile, now }: Tried) {
  const tried: string[] = [];
  const lost: string[] = [];
  const stored = (): unknown => JSON.parse(JSON.stringify(now()));
  const set = async (at: number, value: string): Promise<void> => {
    const choice = (await choices())[at]!;
    if (choice instanceof HTMLSelectElement) {
      choice.value = value;
      choice.dispatchEvent(new Event('change', { bubbles: true }));
    } else choice.click();
    await whenStable();
  };
  for (const at of (await choices()).keys()) {
    const choice = (await choices())[at]!;
    const [before, first, name] = [stored(), choice.value, nameOf(choice)];
    await set(at, otherOf(choice));
    if (!isSame(stored(), before)) tried.push(name);
    await meanwhile();
    await set(at, first);
    if (!isSame(stored(), before)) lost.push(name);
  }
  return { tried, lost };
}
