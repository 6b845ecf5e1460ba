import type { AppWindow } from '@vantelle/desktop';

export const pause = (milliseconds: number): Promise<void> =>
  new Promise((resolve) => setTimeout(resolve, milliseconds));

/** How long a person would wait for something before calling it broken. */
const PATIENCE_MS = 15_000;

/** Asks again and again until there is an answer. `what` names it when it never comes. */
export async function until<T>(
  ask: () => T | Promise<T>,
  what: string,
  patience = PATIENCE_MS,
): Promise<NonNullable<T>> {
  const end = performance.now() + patience;
  for (;;) {
    const answer = await ask();
    if (answer) return answer;
    if (performance.now() > end) throw new Error(`${what} never came.`);
    await pause(50);
  }
}

/** Gives the window's page time to come up, and a name to the profile sheet when it shows. */
export async function passProfileSheet(window: AppWindow, name: string): Promise<void> {
  await pause(2500);
  const asked = await window.evaluate<boolean>(`(() => {
    const field = document.querySelector('pellu-sign-in input');
    if (!field) return false;
    field.value = ${JSON.stringify(name)};
    field.dispatchEvent(new Event('input', { bubbles: true }));
    return true;
  })()`);
  if (!asked) return;
  await pause(300);
  await window.evaluate(`document.querySelector('pellu-sign-in .primary').click()`);
  await pause(1500);
}
