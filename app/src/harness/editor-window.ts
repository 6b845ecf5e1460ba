import type { AppWindow } from '@vantelle/desktop';

export const pause = (milliseconds: number): Promise<void> =>
  new Promise((resolve) => setTimeout(resolve, milliseconds));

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
