import { tell, type HostContext } from '../base/context.ts';

/** What an export that takes long hears and tells. */
export interface RunningExport {
  /** Aborted when the person stops the export. */
  signal: AbortSignal;
  /** Tells the window how much is done, from 0 to 1. */
  progress(share: number): void;
}

const running = new WeakMap<HostContext, AbortController>();

/** Does what writes a person's files. It goes on when its window is closed: then they are told here if it fails. */
export function untilWritten<Result>(host: HostContext, work: () => Promise<Result>): Promise<Result> {
  const window = host.mainWindow;
  return host.desktop.stayFor(async () => {
    try {
      return await work();
    } catch (failure) {
      if (window?.closed) await tellFailure(host, failure as Error);
      throw failure;
    }
  });
}

/** Runs an export; null when the person stops it. The window hears when its progress is over. */
export const whileExporting = <Result>(
  host: HostContext,
  work: (run: RunningExport) => Promise<Result>,
): Promise<Result | null> => untilWritten(host, () => runExport(host, work));

const tellFailure = ({ questions }: HostContext, { message }: Error): Promise<unknown> =>
  questions.askInApp({
    type: 'warning',
    title: 'Export failed',
    message: 'The export that went on after its window was closed has failed.',
    detail: message,
  });

async function runExport<Result>(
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
    return await work({ signal, progress });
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
