import type { AppWindow, Desktop } from '@vantelle/desktop';
import type { HostEvents } from '@vantelle/host-bridge';
import type { Vault } from '@vantelle/vault';
import type { Questions } from './questions.ts';
import type { Log } from './log.ts';

type Chooser = 'Image' | 'Video' | 'Shape' | 'Audio';
type ChosenFiles = { [Answer in `forced${Chooser}Path`]?: string } & {
  [Answer in `forced${Chooser}Paths`]?: string[];
};

/** Answers that a tool run sets in place of dialogs, questions and menus; while one is set, nothing opens. */
export interface TestAnswers extends ChosenFiles {
  forcedFontPaths?: string[];
  forcedLogPath?: string;
  /** The canvas menu's next answers, in order. */
  forcedContextChoice?: string[];
  forcedExportDir?: string;
  forcedExportPath?: string;
  forcedImportPaths?: string[];
  forcedDeleteAnswer?: string;
  forcedRecoverChoice?: string;
  forcedUnsavedChoice?: 'save' | 'discard' | 'cancel';
}

/** What every channel shares: one record for the run. */
export interface HostContext {
  readonly desktop: Desktop;
  readonly vault: Vault;
  readonly version: string;
  readonly log: Log;
  readonly questions: Questions;
  readonly answers: TestAnswers;
  /** The editor window; null while it opens. */
  mainWindow: AppWindow | null;
  /** The folder last chosen in an export dialog. */
  lastExportDir: string | null;
}

/** Tells the editor window something; dropped when there is none. */
export function tell<E extends keyof HostEvents>(host: HostContext, event: E, value: HostEvents[E]): void {
  host.mainWindow?.send(event, value);
}
