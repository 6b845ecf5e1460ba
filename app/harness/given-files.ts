import type { Page } from '@vantelle/desktop';
import { betweenFrames, until } from './editor-window.ts';

/** Runs in the page: the middle of an element. */
function middleOf(selector: string): { x: number; y: number } | undefined {
  const { left, top, width, height } = document.querySelector(selector)?.getBoundingClientRect() ?? {};
  return width ? { x: left! + width / 2, y: top! + height! / 2 } : undefined;
}

/** Drops files of the computer on the middle of an element, as the file manager does. */
export async function dropFiles(page: Page, selector: string, files: readonly string[]): Promise<void> {
  const middle = betweenFrames(`(${middleOf})(${JSON.stringify(selector)})`);
  const at = await until(() => page.evaluate<{ x: number; y: number } | undefined>(middle), selector);
  const data = { items: [], files, dragOperationsMask: 1 };
  for (const type of ['dragEnter', 'dragOver', 'drop'])
    await page.protocol('Input.dispatchDragEvent', { ...at, type, data });
}

const META = 4;
const CONTROL = 2;

/** Presses the keys that paste. */
export async function pressPaste(page: Page): Promise<void> {
  const modifiers = process.platform === 'darwin' ? META : CONTROL;
  const key = { key: 'v', code: 'KeyV', windowsVirtualKeyCode: 86, modifiers };
  await page.protocol('Input.dispatchKeyEvent', { type: 'keyDown', ...key });
  await page.protocol('Input.dispatchKeyEvent', { type: 'keyUp', ...key });
}
