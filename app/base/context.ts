import type { AppWindow, Desktop } from '@vantelle/desktop';
import type { HostEvents } from '@vantelle/host-bridge';
import type { Vault } from '@vantelle/vault';
import type { Questions } from './questions.ts';
import type { Log } from './log.ts';

/** What every channel shares: one record for the run. */
export interface HostContext {
  readonly desktop: Desktop;
  readonly vault: Vault;
  readonly version: string;
  readonly log: Log;
  readonly questions: Questions;
  /** The editor window; null while it opens. */
  mainWindow: AppWindow | null;
  /** The folder last chosen in an export dialog. */
  lastExportDir: string | null;
}

/** Tells the editor window something; dropped when there is none. */
export function tell<E extends keyof HostEvents>(host: HostContext, event: E, value: HostEvents[E]): void {
  host.mainWindow?.send(event, value);
}
