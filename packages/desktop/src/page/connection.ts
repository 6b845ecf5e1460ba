// The page's end of its connection to the host. The page script opens it; the bridge script finds it here.

export interface Connection {
  call<T>(channel: string, ...args: unknown[]): Promise<T>;
  tell(channel: string, ...args: unknown[]): void;
  on(event: string, listener: (value: unknown) => void): () => void;
  pathForFile(file: File): Promise<string | null>;
}

const PLACE = Symbol.for('desktop.connection');

/** The connection of this page, which the page script has opened. */
export function connection(): Connection {
  const open = (globalThis as any)[PLACE] as Connection | undefined;
  if (!open) throw new Error('This page has no connection to the host.');
  return open;
}
