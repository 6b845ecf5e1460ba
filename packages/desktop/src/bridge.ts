// The page's side of the connection to the host: the only thing that a bridge script imports.
import { connection, type Connection } from './page/connection.ts';

export interface HostLink {
  /** Fails with the handler's sentence. Arguments and answers may hold byte arrays of any size. */
  invoke<T>(channel: string, ...args: unknown[]): Promise<T>;
  send(message: string, ...args: unknown[]): void;
  /** Answers the function that stops listening. */
  on(event: string, listener: (value: unknown) => void): () => void;
  /** The path of a file that was dropped or chosen, or null for one made in the page. */
  pathForFile(file: File): Promise<string | null>;
}

/** Puts the frozen bridge on the page's window, before the page's own scripts run. */
export function expose(name: string, make: (host: HostLink) => object): void {
  Object.defineProperty(window, name, { value: deepFreeze(make(hostLink(connection()))), enumerable: true });
}

const hostLink = (host: Connection): HostLink => ({
  invoke: (channel, ...args) => host.call('invoke', channel, ...args),
  send: (message, ...args) => host.tell('message', message, ...args),
  on: (event, listener) => host.on(event, listener),
  pathForFile: (file) => host.pathForFile(file),
});

/** Freezes plain records and lists; what else a bridge carries keeps its own ways. */
function deepFreeze<T extends object>(record: T): T {
  for (const value of Object.values(record)) {
    const kind = typeof value === 'object' && value !== null ? Object.getPrototypeOf(value) : undefined;
    if (kind === Object.prototype || kind === Array.prototype) deepFreeze(value as object);
  }
  return Object.freeze(record);
}
