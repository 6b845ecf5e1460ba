// Both ends of the connection between page and host speak alike: calls that are answered, and events that are not.
import { encodeMessage, MessageReader, type Frame } from './message-codec.ts';

type Listener = (...args: unknown[]) => unknown;

/** Arguments travel by position in a record, so that one left out stays left out and null stays null. */
interface Message {
  call?: number;
  answer?: number;
  channel?: string;
  count?: number;
  args?: Record<number, unknown>;
  value?: unknown;
  error?: string;
}

interface Waiting {
  resolve(value: any): void;
  reject(error: Error): void;
}

const messageOf = (error: unknown): string => (error instanceof Error ? error.message : String(error));

export interface PeerOptions {
  post(frame: Frame): void;
  /** Answers a call of the other side. */
  answer(channel: string, args: unknown[]): unknown;
  /** Hears an event of the other side. */
  hear(channel: string, args: unknown[]): void;
}

/** One end of a connection. */
export class Peer {
  private nextCall = 0;
  private closed = false;
  private readonly reader = new MessageReader();
  private readonly waiting = new Map<number, Waiting>();
  private readonly options: PeerOptions;

  constructor(options: PeerOptions) {
    this.options = options;
  }

  /** Calls the other side; a failure there fails here with the same sentence. */
  call<T>(channel: string, args: unknown[]): Promise<T> {
    return new Promise((resolve, reject) => {
      if (this.closed) return reject(new Error('The connection is closed.'));
      const call = ++this.nextCall;
      this.post({ call, channel, count: args.length, args: Object.fromEntries(args.entries()) });
      this.waiting.set(call, { resolve, reject });
    });
  }

  /** Tells the other side something; nobody answers. */
  tell(channel: string, args: unknown[]): void {
    if (!this.closed) this.post({ channel, count: args.length, args: Object.fromEntries(args.entries()) });
  }

  /** Takes a frame that has arrived from the other side. */
  receive(frame: string | Uint8Array): void {
    const whole = this.reader.take(frame);
    if (!whole) return;
    const message = whole.message as Message;
    if (message.answer !== undefined) return this.settle(message);
    const args = Array.from({ length: message.count ?? 0 }, (_, index) => message.args?.[index]);
    if (message.call === undefined) this.options.hear(message.channel ?? '', args);
    else void this.answerCall(message.call, message.channel ?? '', args);
  }

  /** The connection is gone: every open call fails. */
  close(reason: string): void {
    this.closed = true;
    for (const { reject } of this.waiting.values()) reject(new Error(reason));
    this.waiting.clear();
  }

  private post(message: Message): void {
    for (const frame of encodeMessage(message)) this.options.post(frame);
  }

  private settle({ answer, value, error }: Message): void {
    const asked = this.waiting.get(answer!);
    this.waiting.delete(answer!);
    if (error === undefined) asked?.resolve(value);
    else asked?.reject(new Error(error));
  }

  private async answerCall(answer: number, channel: string, args: unknown[]): Promise<void> {
    let message: Message;
    try {
      message = { answer, value: await this.options.answer(channel, args) };
    } catch (error) {
      message = { answer, error: messageOf(error) };
    }
    if (this.closed) return;
    try {
      this.post(message);
    } catch (error) {
      this.post({ answer, error: messageOf(error) }); // an answer that can't be written down
    }
  }
}

/** Functions that hear the events of a name, in the order in which they came. */
export class Listeners {
  private readonly byName = new Map<string, Set<Listener>>();

  /** Answers the function that stops listening. */
  add(name: string, listener: Listener): () => void {
    const all = this.byName.get(name) ?? new Set();
    this.byName.set(name, all);
    const own: Listener = (...args) => listener(...args); // the same function may listen twice
    all.add(own);
    return () => void all.delete(own);
  }

  /** One listener that fails keeps nothing from the others; its error is reported like any uncaught one. */
  emit(name: string, ...args: unknown[]): void {
    for (const listener of this.byName.get(name) ?? []) {
      try {
        const result = listener(...args);
        if (result instanceof Promise) result.catch(report);
      } catch (error) {
        report(error);
      }
    }
  }
}

const report = (error: unknown): void => {
  queueMicrotask(() => {
    throw error;
  });
};
