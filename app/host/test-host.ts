import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import type { Desktop } from '@vantelle/desktop';
import { fakeDesktop, type FakeDesktop } from '@vantelle/desktop/fake';
import { startWorker } from '@vantelle/desktop/system/worker-process';
import type { DesignDocument, ElementRecord } from '@vantelle/design-format';
import { Vault } from '@vantelle/vault';
import { onTestFinished } from 'vitest';
import { Questions } from '../base/questions.ts';
import type { HostContext } from '../base/context.ts';
import { Log } from '../base/log.ts';
import { RecoveryFiles } from './designs/recovery.ts';
import { registerIpc } from './register-ipc.ts';

export interface TestHost extends HostContext {
  readonly desktop: FakeDesktop;
  readonly recovery: RecoveryFiles;
  readonly folder: string;
}

/** Reads drawings as the built application does, in a process that runs from its source. */
export const readDrawings: Desktop['startWorker'] = () =>
  startWorker(path.join(import.meta.dirname, 'drawings/worker.ts'), path.resolve('content/assets'));

/** The host's channels over a real library in a folder of its own, without a browser; all of it goes with the test. */
export async function testHost(): Promise<TestHost> {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'host-test-'));
  const desktop = fakeDesktop({ userData: folder, downloads: folder });
  desktop.startWorker = readDrawings;
  const library = path.join(folder, 'library');
  const recovery = new RecoveryFiles(folder);
  const vault = Vault.open(library, { renamed: recovery.keepAfterRename, unsaved: recovery.unsaved });
  const host: TestHost = {
    desktop,
    vault,
    recovery,
    folder,
    version: '0.0.0',
    log: new Log(path.join(folder, 'log')),
    questions: new Questions(desktop.dialogs, () => host.mainWindow, 20),
    mainWindow: null,
    lastExportDir: null,
  };
  registerIpc(host, recovery);
  host.mainWindow = await desktop.openWindow({ page: '', title: '', width: 800, height: 600 });
  onTestFinished(() => {
    if (!vault.isClosed) vault.close();
    fs.rmSync(folder, { recursive: true, force: true });
  });
  return host;
}

/** The document of a design in the library, with these elements on its first page. */
export function withElements(host: HostContext, id: string, ...elements: ElementRecord[]): DesignDocument {
  const { document } = host.vault.get(id)!;
  return { ...document, pages: [{ ...document.pages[0]!, elements }, ...document.pages.slice(1)] };
}
