import type { AppWindow, MenuItem, Size, Theme } from '../types.ts';
import { BrowserPage } from './browser-page.ts';

interface WindowPlace {
  windowId: number;
  bounds: { windowState: 'normal' | 'minimized' | 'maximized' | 'fullscreen' };
}

/** The page of a visible window. */
export class WindowPage extends BrowserPage implements AppWindow {
  get usable(): boolean {
    return !this.closed && !this.crashed;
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

  async resize({ width, height }: Size): Promise<void> {
    await this.setBounds({ width, height });
  }

  private place(): Promise<WindowPlace> {
    return this.browser.send('Browser.getWindowForTarget', { targetId: this.target });
  }

  private async setBounds(bounds: object): Promise<void> {
    const { windowId } = await this.place();
    await this.browser.send('Browser.setWindowBounds', { windowId, bounds });
  }
}
