import { tell, type HostContext } from '../base/context.ts';
import { exportPages } from './pages/export-pages.ts';

/** What an export that takes long hears and tells. */
export interface RunningExport {
  /** Aborted when the person stops the export. */
  signal: AbortSignal;
  /** Tells the window how much is done, from 0 to 1. */
  progress(share: number): void;
}

const running = new WeakMap<HostContext, AbortController>();

/** Runs an export; null when the person stops it. The window hears when its progress is over. */
export async function whileExporting<Result>(
  host: HostContext,
  work: (run: RunningExport) => Promise<Result>,
): Promise<Result | null> {
  const controller = new AbortController();
  const { signal } = controller;
  const before = running.get(host);
  running.set(host, controller);
  let hasTold = false;
  const progress = (share: number): void => {
    hasTold = true;
    tell(host, 'export:progress', { share });
  };
  try {
    return await exportPages(host.desktop).during(() => work({ signal, progress }));
  } catch (failure) {
    if (signal.aborted) return null;
    throw failure;
  } finally {
    // A longer export that was running before can still be stopped.
    if (running.get(host) === controller) {
      if (before) running.set(host, before);
      else running.delete(host);
    }
    if (hasTold) tell(host, 'export:progress', null);
  }
}

export const stopExport = (host: HostContext): void => running.get(host)?.abort();
