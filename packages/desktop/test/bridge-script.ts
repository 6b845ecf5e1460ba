/*
 * Offers the host's own fields to the test pages as `pellu`, and its `pathForFile` under `files`
 * as well.
 */
import { expose } from '../src/bridge.ts';

/** What the test pages see of the host. */
export interface TestBridge {
  invoke(channel: string, ...args: unknown[]): Promise<any>;
  send(message: string, ...args: unknown[]): void;
  on(event: string, listener: (value: unknown) => void): () => void;
  files: { pathForFile(file: File): Promise<string | null> };
}

expose('pellu', (host) => ({ ...host, files: { pathForFile: host.pathForFile } }));
