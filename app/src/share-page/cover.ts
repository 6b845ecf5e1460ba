// What lies over the editor until the design shows: the question for the code, and whatever goes wrong.

const find = <Type extends Element = HTMLElement>(selector: string): Type =>
  document.querySelector<Type>(`#cover ${selector}`)!;

type Part = 'code' | 'opening' | 'choice' | 'trouble';

function show(part: Part): void {
  document.getElementById('cover')!.hidden = false;
  for (const section of document.querySelectorAll<HTMLElement>('#cover [data-part]'))
    section.hidden = section.dataset.part !== part;
}

export const showOpening = (): void => show('opening');

export const hideCover = (): void => void (document.getElementById('cover')!.hidden = true);

export function showTrouble(message: string): void {
  find('[data-part=trouble] p').textContent = message;
  find('[data-part=trouble] button').onclick = () => location.reload();
  show('trouble');
}

/** Asks for the code, and what was wrong with the last one; answers what was typed. */
export function askCode(problem: string): Promise<string> {
  const form = find<HTMLFormElement>('form');
  const field = find<HTMLInputElement>('input');
  find('form .trouble').textContent = problem;
  field.ariaInvalid = String(problem !== '');
  show('code');
  field.select();
  return new Promise((resolve) => {
    form.onsubmit = (event) => {
      event.preventDefault();
      const code = field.value.trim();
      if (code) resolve(code);
    };
  });
}

/** Whether the person goes on with their own changes when the design behind the link is a newer one. */
export function askForChanges(): Promise<boolean> {
  show('choice');
  const [mine, theirs] = document.querySelectorAll<HTMLButtonElement>('#cover [data-part=choice] button');
  return new Promise((resolve) => {
    mine!.onclick = () => resolve(true);
    theirs!.onclick = () => resolve(false);
  });
}
