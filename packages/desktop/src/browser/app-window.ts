import type { AppWindow, EditRole, MenuItem, Size, Theme } from '../types.ts';
import { BrowserPage, type PageAnswers } from './browser-page.ts';
import type { WindowPlace } from './window-place.ts';

interface WindowState {
  windowId: number;
  bounds: { windowState: 'normal' | 'minimized' | 'maximized' | 'fullscreen' };
}

/** A page that crashes again sooner than this stays as it is, with the browser's own button to load it afresh. */
const HEALTHY = 20_000;

/** The page of a visible window. */
export class WindowPage extends BrowserPage implements AppWindow {
  private crashedAt = -Infinity;

  /** Joins a page to the application. */
  serve(answers: PageAnswers): void {
    this.answers = {
      ...answers,
      edit: (role: EditRole) => this.edit(role),
      theme: (theme: Theme) => this.browser.takeTheme(theme, this),
    };
    this.on('crashed', () => {
      console.error('The page of a window has crashed.');
      const isHealthy = performance.now() - this.crashedAt > HEALTHY;
      this.crashedAt = performance.now();
      if (isHealthy) void this.protocol('Page.reload').catch(() => {});
    });
  }

  get usable(): boolean {
    return !this.closed && !this.crashed;
  }

  /** It went with its browser, which nobody has closed. */
  get isLost(): boolean {
    return this.closed && this.browser.isLost;
  }

  send(event: string, value: unknown): void {
    this.tell('event', event, value);
  }

  onGone(listener: () => void): void {
    this.on('gone', listener);
  }

  async focus(): Promise<void> {
    const { bounds } = await this.place();
    if (bounds.windowState === 'minimized') await this.setBounds({ windowState: 'normal' });
    await this.protocol('Page.bringToFront');
  }

  async showMenu(items: MenuItem[], theme: Theme): Promise<string | null> {
    return this.ask<string | null>('menu', items, theme).catch(() => null); // it closed with the window
  }

  /**
   * Runs an expression beside the page's own scripts, which see nothing of it. False when the person is in another window:
   * only where they are may the clipboard be read.
   */
  async runApart(expression: string): Promise<{ value: unknown } | false> {
    const world = { frameId: this.target, worldName: 'host' };
    const { executionContextId } = await this.protocol('Page.createIsolatedWorld', world);
    const guarded = `document.hasFocus() && (async () => ({ value: await ${expression} }))()`;
    return (await this.browser.evaluate(this.session, guarded, executionContextId)) as
      | { value: unknown }
      | false;
  }

  /** The size for the first time; later on the window is already where the person has left it. */
  async takePlace(place: Size | WindowPlace): Promise<void> {
    if ('width' in place) await this.setBounds(place);
    else if (place.maximized) await this.setBounds({ windowState: 'maximized' });
  }

  /** Fills a screen that is too small for this size and a frame round it. Only a page that has loaded knows the screen. */
  async stayOnScreen({ width, height }: Size): Promise<void> {
    const screen = await this.evaluate<Size>('({ width: screen.availWidth, height: screen.availHeight })');
    if (screen.width > width && screen.height > height) return;
    // The size that it returns to when it fills the screen no longer.
    await this.setBounds(screen);
    await this.setBounds({ windowState: 'maximized' });
  }

  /** Runs the browser's own editing command where the cursor is. */
  private async edit(role: EditRole): Promise<void> {
    const commands = [role];
    await this.protocol('Input.dispatchKeyEvent', { type: 'rawKeyDown', commands });
    await this.protocol('Input.dispatchKeyEvent', { type: 'keyUp' });
  }

  private place(): Promise<WindowState> {
    return this.browser.send('Browser.getWindowForTarget', { targetId: this.target });
  }

  private async setBounds(bounds: object): Promise<void> {
    const { windowId } = await this.place();
    await this.browser.send('Browser.setWindowBounds', { windowId, bounds });
  }
}
