import { setTimeout as sleep } from 'node:timers/promises';

const PATIENCE = 1000;

/**
 * Where the first window goes. Its browser starts while the application still prepares itself; the window's request
 * waits a moment for its page, which saves loading an empty one before.
 */
export class FirstPage {
  private readonly known = Promise.withResolvers<string>();
  private answered = false;

  /** Whether the window still waits, or will. */
  get isOpen(): boolean {
    return !this.answered;
  }

  send(address: string): void {
    this.known.resolve(address);
  }

  /** For the window's request: undefined when the page isn't known in time, and for every later window. */
  async address(): Promise<string | undefined> {
    if (this.answered) return undefined;
    const late = sleep(PATIENCE, undefined, { ref: false });
    const address = await Promise.race([this.known.promise, late]);
    this.answered = true;
    return address;
  }
}
