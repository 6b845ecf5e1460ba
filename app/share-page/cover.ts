// What lies over the editor until the design shows: the question for the code, and whatever goes wrong.

import type { Asks } from './shared-work.ts';

type Part = 'code' | 'opening' | 'choice' | 'tabs' | 'lost' | 'trouble';

const cover = (): HTMLElement => document.getElementById('cover')!;
const formOf = (part: Part): HTMLFormElement => cover().querySelector(`form[data-part=${part}]`)!;

// The editor starts meanwhile, and would hold a press here for one on a button of its own that has to wait.
addEventListener('click', (event) => cover().contains(event.target as Node) && event.stopPropagation(), true);

/** What had the keyboard when the cover came over the editor. */
let left: Element | null = null;

/** While it shows, the keyboard can't reach the editor behind it: that leaves all keys to dialogs. */
function setCover(shows: boolean): void {
  if (cover().hidden) left = document.activeElement;
  Object.assign(cover(), { hidden: !shows, role: shows ? 'alertdialog' : null });
  document.querySelector<HTMLElement>('pellu-root')!.inert = shows;
}

function show(part: Part): void {
  setCover(true);
  for (const one of cover().querySelectorAll<HTMLElement>('[data-part]'))
    one.hidden = one.dataset.part !== part;
}

/** Shows a question and answers the button that was pressed. Whoever was typing hears it, and presses nothing by accident. */
function ask(part: Exclude<Part, 'opening'>): Promise<HTMLElement | null> {
  show(part);
  const heading = formOf(part).querySelector('h1')!;
  heading.tabIndex = -1;
  heading.focus();
  cover().ariaLabel = heading.textContent;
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

export function hideCover(): void {
  setCover(false);
  if (left instanceof HTMLElement) left.focus();
}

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

/**
 * Asks with two buttons, while the design opens or once it shows; answers whether the one was pressed that keeps what they have
 * here.
 */
async function asksWhetherToKeep(part: 'choice' | 'tabs' | 'lost'): Promise<boolean> {
  const goOn = cover().hidden ? hideCover : showOpening;
  const pressed = await ask(part);
  goOn();
  return pressed?.dataset.keeps !== undefined;
}

export const questions: Asks = {
  keepsOldChanges: () => asksWhetherToKeep('choice'),
  keepsThisTab: () => asksWhetherToKeep('tabs'),
  async takesWithout(lost) {
    const words = new Intl.ListFormat('en').format(lost);
    formOf('lost').querySelector('p')!.textContent = `The file would lack ${words}.`;
    return !(await asksWhetherToKeep('lost'));
  },
};
