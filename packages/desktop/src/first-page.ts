import { setTimeout as sleep } from 'node:timers/promises';

const PATIENCE = 1000;

/**
 * Where the first window goes. Its browser starts while the application still prepares itself; the window's request
 * waits a moment for its page, which saves loading an empty one before.
 */
export class FirstPage {
  private readonly known = Promise.withResolvers<string | undefined>();
  private isOver = false;

  /** Whether the window still waits, or will. */
  get isOpen(): boolean {
    return !this.isOver;
  }

  send(address: string): void {
    this.known.resolve(address);
  }

  /** The window has its page, or gets an empty one now; from here on windows are sent to theirs. */
  end(): void {
    this.isOver = true;
    this.known.resolve(undefined);
  }

  /**
   * For the window's request: undefined when the page isn't known in time, and for every later window. Other programs may
   * ask first, which must not take it from the window.
   */
  async address(): Promise<string | undefined> {
    if (this.isOver) return undefined;
    const late = sleep(PATIENCE, undefined, { ref: false });
    const address = await Promise.race([this.known.promise, late]);
    if (address === undefined) this.end();
    return address;
  }
}
