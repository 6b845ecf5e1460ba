import type { Page } from '@vantelle/desktop';
import { betweenFrames, pause, until } from './editor-window.ts';

const CONTROLS = 'button, a, label, summary, input, select, textarea';
/** Between two clicks of slow hands. Systems take them for two presses. */
const SLOW_MS = 700;

interface Place {
  x: number;
  y: number;
}

/** Runs in the page: the middle of the first of these elements that a mouse can reach, by its name where one is given. */
function reach(selector: string, name: string | null): Place | null {
  const isNamed = ({ ariaLabel, title, innerText }: HTMLElement): boolean =>
    name === null || [ariaLabel, title, innerText.trim(), innerText.trim().split('\n')[0]].includes(name);
  for (const one of document.querySelectorAll(selector)) {
    if (!(one instanceof HTMLElement) || !isNamed(one) || one.matches(':disabled')) continue;
    one.scrollIntoView({ block: 'nearest', inline: 'nearest' });
    const { left, top, width, height } = one.getBoundingClientRect();
    const at = { x: left + width / 2, y: top + height / 2 };
    if (one.contains(document.elementFromPoint(at.x, at.y))) return at;
  }
  return null;
}

const META = 4;
const CONTROL = 2;
const KEYS = {
  Enter: { key: 'Enter', code: 'Enter', windowsVirtualKeyCode: 13, text: '\r' },
  Escape: { key: 'Escape', code: 'Escape', windowsVirtualKeyCode: 27 },
  Tab: { key: 'Tab', code: 'Tab', windowsVirtualKeyCode: 9 },
  ArrowRight: { key: 'ArrowRight', code: 'ArrowRight', windowsVirtualKeyCode: 39 },
  Delete: { key: 'Delete', code: 'Delete', windowsVirtualKeyCode: 46 },
  F6: { key: 'F6', code: 'F6', windowsVirtualKeyCode: 117 },
  save: {
    key: 's',
    code: 'KeyS',
    windowsVirtualKeyCode: 83,
    modifiers: process.platform === 'darwin' ? META : CONTROL,
  },
};

/** Runs in the page: whether the control of this name has the keyboard. */
function hasKeyboard(name: string): boolean {
  const { ariaLabel, title, innerText, labels } = document.activeElement as HTMLInputElement;
  const words = [innerText, labels?.[0]?.innerText].map((text) => text?.trim().split('\n')[0]);
  return [ariaLabel, title, ...words].includes(name);
}

/** So many stops has no way through a window. */
const MOST_STOPS = 120;

/** Uses a page as a person does, with real clicks and keys. */
export class Hand {
  readonly #page: Page;

  constructor(page: Page) {
    this.#page = page;
  }

  /** Waits until the page says so, and answers what it said. `what` names it when it never comes. */
  see<T>(expression: string, what: string, patience?: number): Promise<T> {
    return until(() => this.#page.evaluate<T>(betweenFrames(expression)), what, patience);
  }

  /** Clicks the control that people know by this name. */
  async press(name: string, among = CONTROLS): Promise<void> {
    await this.#click(among, name);
  }

  /** Presses a control with a double click of slow hands, whatever the first click has brought there. */
  async pressSlowly(name: string): Promise<void> {
    const at = await this.#click(CONTROLS, name);
    await pause(SLOW_MS);
    await this.#pressAt(at);
  }

  async pressThe(selector: string): Promise<void> {
    await this.#click(selector, null);
  }

  /** Types into what has the cursor. */
  async type(words: string): Promise<void> {
    for (const key of words) await this.#strike({ key, text: key });
  }

  key(name: keyof typeof KEYS): Promise<void> {
    return this.#strike(KEYS[name]);
  }

  /** Goes to the control of this name with the Tab key alone. */
  async reach(name: string): Promise<void> {
    for (let stops = 0; stops < MOST_STOPS; stops++) {
      if (await this.#page.evaluate<boolean>(`(${hasKeyboard})(${JSON.stringify(name)})`)) return;
      await this.key('Tab');
    }
    throw new Error(`The Tab key never reached “${name}”.`);
  }

  /** Writes into the field of this name, in place of what it holds. */
  async fill(name: string, words: string): Promise<void> {
    await this.press(name);
    await this.write(words);
  }

  /** Writes into the field that has the keyboard, in place of what it holds. */
  async write(words: string): Promise<void> {
    await this.#strike({ commands: ['selectAll', 'delete'] });
    await this.type(words);
  }

  /** Gives a field for files one, as the person's choice in the dialog that it opens. */
  async give(selector: string, file: string): Promise<void> {
    const field = `document.querySelector(${JSON.stringify(selector)})`;
    await this.see(`!!${field}`, selector);
    const { result } = (await this.#page.protocol('Runtime.evaluate', { expression: field })) as {
      result: { objectId: string };
    };
    await this.#page.protocol('DOM.setFileInputFiles', { files: [file], objectId: result.objectId });
  }

  async #strike(key: object): Promise<void> {
    await this.#page.protocol('Input.dispatchKeyEvent', { type: 'keyDown', ...key });
    await this.#page.protocol('Input.dispatchKeyEvent', { type: 'keyUp', ...key });
  }

  async #click(selector: string, name: string | null): Promise<Place> {
    const reached = betweenFrames(`(${reach})(${JSON.stringify(selector)}, ${JSON.stringify(name)})`);
    let before: Place | undefined;
    const at = await until(
      async () => {
        const place = await this.#page.evaluate<Place | null>(reached);
        // What has just moved, as dialogs do that grow, may go on.
        const isStill = place?.x === before?.x && place?.y === before?.y;
        before = place ?? undefined;
        return isStill ? place : null;
      },
      name === null ? selector : `“${name}”`,
    );
    await this.#page.protocol('Input.dispatchMouseEvent', { ...at, type: 'mouseMoved' });
    await this.#pressAt(at);
    return at;
  }

  async #pressAt(at: Place): Promise<void> {
    const event = { ...at, button: 'left', clickCount: 1 };
    await this.#page.protocol('Input.dispatchMouseEvent', { ...event, type: 'mousePressed' });
    await this.#page.protocol('Input.dispatchMouseEvent', { ...event, type: 'mouseReleased' });
  }
}
