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

/** An expression for a page, which looks at it between two frames: in the midst of a change it would see half of that. */
export const betweenFrames = (expression: string): string =>
  `new Promise(requestAnimationFrame).then(() => (${expression}))`;

/** Waits for the window's page, and gives a name to the sheet that asks for one. */
export async function passProfileSheet(window: AppWindow, name: string): Promise<void> {
  const see = (selector: string): Promise<string> =>
    until(() => window.evaluate<string>(`document.querySelector('${selector}')?.localName`), selector);
  if ((await see('pellu-main-screen, pellu-sign-in')) === 'pellu-sign-in') {
    await window.evaluate(`(() => {
      const field = document.querySelector('pellu-sign-in input');
      field.value = ${JSON.stringify(name)};
      field.dispatchEvent(new Event('input', { bubbles: true }));
    })()`);
    await see('pellu-sign-in .primary:enabled');
    await window.evaluate(`document.querySelector('pellu-sign-in .primary').click()`);
  }
  await see('pellu-main-screen');
}
