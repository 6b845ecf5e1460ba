import type { Page } from '@vantelle/desktop';
import { pause } from './editor-window.ts';

type Place = readonly [x: number, y: number];

const SCREEN = { width: 390, height: 844 };
/** What a keyboard leaves of it. */
const BESIDE_KEYBOARD = 460;
const STEPS = 12;
/** Browsers take no tap that follows a swipe at once for a click, and two quick ones for a double tap. */
const REST_MS = 500;

/** Uses a page as people do with a phone: with touches, on a small screen of which the keyboard takes half. */
export class Finger {
  readonly #page: Page;

  constructor(page: Page) {
    this.#page = page;
  }

  /** Makes the page's screen that of a phone. */
  async takePhone(): Promise<void> {
    await this.#page.protocol('Emulation.setTouchEmulationEnabled', { enabled: true, maxTouchPoints: 5 });
    await this.showKeyboard(false);
  }

  async showKeyboard(isUp: boolean): Promise<void> {
    const height = isUp ? BESIDE_KEYBOARD : SCREEN.height;
    const metrics = { ...SCREEN, height, deviceScaleFactor: 2, mobile: true };
    await this.#page.protocol('Emulation.setDeviceMetricsOverride', metrics);
    await pause(REST_MS);
  }

  async tap(place: Place): Promise<void> {
    await this.#touch('touchStart', place);
    await this.#touch('touchEnd');
    await pause(REST_MS);
  }

  async swipe([x, y]: Place, [toX, toY]: Place): Promise<void> {
    await this.#touch('touchStart', [x, y]);
    for (let step = 1; step <= STEPS; step++) {
      await this.#touch('touchMove', [x + ((toX - x) * step) / STEPS, y + ((toY - y) * step) / STEPS]);
      await pause(16);
    }
    await this.#touch('touchEnd');
    await pause(REST_MS);
  }

  async #touch(type: string, ...places: Place[]): Promise<void> {
    const touchPoints = places.map(([x, y], id) => ({ x, y, id }));
    await this.#page.protocol('Input.dispatchTouchEvent', { type, touchPoints });
  }
}
