// What lies over the editor until the design shows: the question for the code, and whatever goes wrong.

import type { Asks } from './shared-work.ts';

type Part = 'code' | 'opening' | 'choice' | 'tabs' | 'lost' | 'trouble';

const cover = (): HTMLElement => document.getElementById('cover')!;
const formOf = (part: Part): HTMLFormElement => cover().querySelector(`form[data-part=${part}]`)!;

// The editor starts meanwhile, and would hold a press here for one on a button of its own that has to wait.
addEventListener('click', (event) => cover().contains(event.target as Node) && event.stopPropagation(), true);

/** While it shows, the keyboard can't reach the editor behind it. */
function setCover(shows: boolean): void {
  cover().hidden = !shows;
  document.querySelector<HTMLElement>('pellu-root')!.inert = shows;
}

function show(part: Part): void {
  setCover(true);
  for (const one of cover().querySelectorAll<HTMLElement>('[data-part]'))
    one.hidden = one.dataset.part !== part;
}

/** Shows a question and answers the button that was pressed. */
function ask(part: Exclude<Part, 'opening'>): Promise<HTMLElement | null> {
  show(part);
  return new Promise((resolve) => {
    formOf(part).onsubmit = (event) => {
      event.preventDefault();
      resolve(event.submitter);
    };
  });
}

/** Leads back to the site, whatever shows here. */
export function showWayBack(label: string, address: string): void {
  const link = document.getElementById('way-back') as HTMLAnchorElement;
  Object.assign(link, { textContent: label, href: address, hidden: false });
}

export const showOpening = (): void => show('opening');

export const hideCover = (): void => setCover(false);

export async function showTrouble(message: string): Promise<void> {
  formOf('trouble').querySelector('p')!.textContent = message;
  await ask('trouble');
  location.reload();
}

/** Asks for the code, and says what was wrong with the last one; answers what was typed. */
export async function askCode(problem: string): Promise<string> {
  const form = formOf('code');
  const field = form.querySelector('input')!;
  form.querySelector('.trouble')!.textContent = problem;
  field.ariaInvalid = String(problem !== '');
  const pressed = ask('code');
  field.select();
  await pressed;
  return field.value.trim();
}

/** Asks with two buttons; answers whether the one was pressed that keeps what they have here. */
const asksWhetherToKeep = async (part: 'choice' | 'tabs' | 'lost'): Promise<boolean> =>
  (await ask(part))?.dataset.keeps !== undefined;

export const questions: Asks = {
  async keepsOldChanges() {
    const keeps = await asksWhetherToKeep('choice');
    showOpening();
    return keeps;
  },
  async keepsThisTab() {
    const keeps = await asksWhetherToKeep('tabs');
    hideCover();
    return keeps;
  },
  async takesWithout(lost) {
    const words = new Intl.ListFormat('en').format(lost);
    formOf('lost').querySelector('p')!.textContent = `The file would lack ${words}.`;
    const waits = await asksWhetherToKeep('lost');
    hideCover();
    return !waits;
  },
};
