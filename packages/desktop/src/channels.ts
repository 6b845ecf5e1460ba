/*
 * Routes calls and messages by name. A call goes to the single handler of its channel and returns
 * what that gives, while a message goes to the listeners added for it and returns nothing. Pages
 * reach the same two paths through an adapter.
 */
import type { PageAnswers } from './browser/browser-page.ts';
import { Listeners } from './connection/peer.ts';

type Handler = (...args: unknown[]) => unknown;

/** The application's channels: what windows call and tell. */
export class Channels {
  private readonly handlers = new Map<string, Handler>();
  private readonly messages = new Listeners();

  handle(channel: string, handler: Handler): void {
    // A second handler is refused instead of silently replacing the first.
    if (this.handlers.has(channel)) throw new Error(`The channel ${channel} has a handler already.`);
    this.handlers.set(channel, handler);
  }

  onMessage(message: string, listener: (...args: unknown[]) => void): void {
    this.messages.add(message, listener);
  }

  call(channel: string, args: unknown[]): unknown {
    const handler = this.handlers.get(channel);
    if (!handler) throw new Error(`Nothing answers ${channel}.`);
    return handler(...args);
  }

  tell(message: string, args: unknown[]): void {
    this.messages.emit(message, ...args);
  }

  /** The same for a page's connection. */
  answers(): Pick<PageAnswers, 'invoke' | 'message'> {
    // Names arrive from a page as unknown values, so they become strings before the lookup.
    return {
      invoke: (channel: unknown, ...args: unknown[]) => this.call(String(channel), args),
      message: (message: unknown, ...args: unknown[]) => this.tell(String(message), args),
    };
  }
}
