// Commands and events of the browser's debugging protocol: JSON messages on a pipe, each ended by a NUL byte.
import type { Readable, Writable } from 'node:stream';

export type Parameters = Record<string, unknown>;
export interface ProtocolEvent {
  method: string;
  params: any;
  sessionId?: string;
}

interface Waiting {
  method: string;
  sessionId?: string;
  resolve(result: any): void;
  reject(error: Error): void;
}

/** The connection to one browser process. */
export class DebuggingPipe {
  private nextId = 0;
  private ended = false;
  private parts: Buffer[] = [];
  private readonly waiting = new Map<number, Waiting>();
  private readonly output: Writable;
  private readonly hear: (event: ProtocolEvent) => void;

  constructor(output: Writable, input: Readable, hear: (event: ProtocolEvent) => void) {
    this.output = output;
    this.hear = hear;
    input.on('data', (chunk: Buffer) => this.take(chunk));
    input.on('close', () => this.end());
    input.on('error', () => this.end());
    output.on('error', () => this.end());
  }

  /** Sends one command to a page's session, or without one to the browser itself. */
  send(method: string, params: Parameters = {}, sessionId?: string): Promise<any> {
    return new Promise((resolve, reject) => {
      if (this.ended) return reject(new Error(`${method}: the browser has gone`));
      const id = ++this.nextId;
      this.waiting.set(id, { method, sessionId, resolve, reject });
      this.output.write(`${JSON.stringify({ id, method, params, sessionId })}\0`);
    });
  }

  /** Fails the commands that a page will never answer, because it crashed or closed. */
  failSession(sessionId: string, reason: string): void {
    this.fail((asked) => asked.sessionId === sessionId, reason);
  }

  private take(chunk: Buffer): void {
    let from = 0;
    for (let end = chunk.indexOf(0); end >= 0; from = end + 1, end = chunk.indexOf(0, from)) {
      const message = Buffer.concat([...this.parts, chunk.subarray(from, end)]);
      this.parts = [];
      this.receive(JSON.parse(message.toString('utf8')));
    }
    if (from < chunk.length) this.parts.push(chunk.subarray(from));
  }

  private receive(message: any): void {
    if (message.id === undefined) return this.hear(message);
    const asked = this.waiting.get(message.id);
    this.waiting.delete(message.id);
    if (message.error) asked?.reject(new Error(`${asked.method}: ${message.error.message}`));
    else asked?.resolve(message.result);
  }

  private end(): void {
    this.ended = true;
    this.fail(() => true, 'the browser has gone');
  }

  private fail(concerned: (asked: Waiting) => boolean, reason: string): void {
    for (const [id, asked] of this.waiting) {
      if (!concerned(asked)) continue;
      this.waiting.delete(id);
      asked.reject(new Error(`${asked.method}: ${reason}`));
    }
  }
}
