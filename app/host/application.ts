// Everything that the host does once its browser is on its way: library, channels, window.
import path from 'node:path';
import { DesktopError, libraryMark, type Desktop } from '@vantelle/desktop';
import { Vault } from '@vantelle/vault';
import { endExportPages } from '../exports/pages/export-pages.ts';
import { removeUnfinished } from '../exports/files/unfinished.ts';
import { Questions } from '../base/questions.ts';
import { isToolRun } from './start/command-line.ts';
import type { HostContext } from '../base/context.ts';
import { DeepLinks } from './start/deep-link.ts';
import { tellDiskTrouble } from './disk-trouble.ts';
import type { Log } from '../base/log.ts';
import { EDITOR_HTML } from '../base/paths.ts';
import { SmallCopies } from './files/small-copies.ts';
import { followLibrary } from './designs/follow-library.ts';
import { RecoveryFiles } from './designs/recovery.ts';
import { recoveryFolder, registerIpc } from './register-ipc.ts';

/** By then the person has found what they came for, and the machine is idle. */
const TIDY_AFTER_MS = 60_000;
/** A window that ends again sooner than this would go on doing so. */
const HEALTHY_MS = 60_000;
const LOST_AGAIN =
  'The window of Vantelle has ended twice in a row. Your designs are stored, with what you changed last. Start Vantelle again, and if this goes on, install a newer version of the browser that draws its window.';

/** Drives the window; answers whether all has held. */
type ToolRun = (host: HostContext) => Promise<boolean>;

/** The first one that is asked for runs. */
const TOOL_RUNS: [mode: string, load: () => Promise<ToolRun>][] = [
  ['--selftest', async () => (await import('../harness/selftest.ts')).selfTest],
  ['--smoke', async () => (await import('../harness/smoke.ts')).smokeRun],
  ['--perf', async () => (await import('../harness/perf.ts')).perfRun],
  ['--probe-ui49-guides', async () => (await import('../harness/guide-drag.ts')).guideDragRun],
  ['--probe', async () => (await import('../harness/probe.ts')).probeRun],
  ['--press', async () => (await import('../harness/panels.ts')).pressRun],
  ['--sheet', async () => (await import('../harness/panels.ts')).sheetRun],
];

/** The run that a switch asks for. One without a run would leave a window open that nobody looks at. */
async function runTool(host: HostContext): Promise<never> {
  const load = TOOL_RUNS.find(([mode]) => process.argv.includes(mode))?.[1];
  if (!load) throw new Error('This version of Vantelle has no such run.');
  const run = await load();
  return host.desktop.quit((await run(host)) ? 0 : 1);
}

/** Says why the application can't start, where the person sees it, and ends with a failure. */
async function refuseToStart(desktop: Desktop, failure: unknown): Promise<never> {
  const message = failure instanceof Error ? failure.message : String(failure);
  console.error(message);
  const wasClosed = failure instanceof DesktopError && failure.code === 'page-gone';
  if (wasClosed || isToolRun()) return desktop.quit(1);
  // The first window is still on its way: it would come to lie over the message.
  await desktop.engine().catch(() => {});
  await desktop.dialogs
    .ask({ type: 'warning', title: 'Vantelle', message, buttons: ['Close'] })
    .catch(() => {});
  return desktop.quit(1);
}

async function openLibrary(desktop: Desktop, library: string, recovery: RecoveryFiles): Promise<Vault> {
  try {
    return Vault.open(library, { renamed: recovery.keepAfterRename, unsaved: recovery.unsaved });
  } catch (failure) {
    return refuseToStart(desktop, tellDiskTrouble(failure, library));
  }
}

async function tidy({ vault, desktop }: HostContext, recovery: RecoveryFiles): Promise<void> {
  if (await vault.tidy(recovery.has)) new SmallCopies(vault, desktop.folders.userData).prune();
}

/**
 * Opens another window for one that has ended by itself, which shows the designs that were open. The answer tells how
 * often that was.
 */
function openAgain(desktop: Desktop, open: (page: string) => Promise<void>): () => number {
  let losses = 0;
  let last = -Infinity;
  let designs: unknown = null;
  desktop.onMessage('app:open-designs', (now) => (designs = now));
  desktop.onLost(() => {
    losses++;
    const isHealthy = performance.now() - last > HEALTHY_MS;
    last = performance.now();
    const page = `${EDITOR_HTML}#again=${encodeURIComponent(JSON.stringify(designs))}`;
    void (isHealthy ? open(page) : refuseToStart(desktop, new Error(LOST_AGAIN)));
  });
  return () => losses;
}

export async function openApplication(
  desktop: Desktop,
  { library, version, log }: { library: string; version: string; log: Log },
): Promise<void> {
  const recovery = new RecoveryFiles(recoveryFolder(desktop.folders.userData, library));
  const vault = await openLibrary(desktop, library, recovery);
  const { userData } = desktop.folders;
  const unfinished = path.join(userData, `unfinished${libraryMark(library, userData)}`);
  removeUnfinished(unfinished).catch((failure) => console.warn('Half-written files stay:', failure));
  const host: HostContext = {
    desktop,
    vault,
    version,
    log,
    questions: new Questions(desktop.dialogs, () => host.mainWindow),
    answers: {},
    mainWindow: null,
    lastExportDir: null,
  };
  registerIpc(host, recovery);
  followLibrary(host, recovery.has);
  const links = new DeepLinks(host);
  desktop.onLink(links.followDeepLink);
  // The page listens for links by the time it says that it can draw questions.
  desktop.onMessage('app:ask-ready', links.windowIsReady);
  desktop.onLastClosed(() => {
    vault.close();
    // A tool run ends by itself: one that loses its window before has failed.
    void desktop.quit(isToolRun() ? 1 : 0);
  });
  const openWindow = async (page: string): Promise<void> => {
    host.mainWindow = null;
    const before = losses();
    const window = await desktop
      .openWindow({ page, title: 'Vantelle', width: 1440, height: 900 })
      .catch((failure: unknown) => (losses() > before ? null : refuseToStart(desktop, failure)));
    // It was lost on its way: another one opens, or the person is told.
    if (!window) return;
    host.mainWindow = window;
    // A page that crashed is loaded again into the same window, so the host keeps it.
    window.onGone(() => {
      host.questions.windowIsGone();
      links.windowIsGone();
      endExportPages(desktop);
    });
    // Its page may have listened before it had loaded in full.
    links.deliver();
  };
  const losses = isToolRun() ? () => 0 : openAgain(desktop, openWindow);
  await openWindow(EDITOR_HTML);
  if (!isToolRun()) {
    setTimeout(() => void tidy(host, recovery).catch(() => {}), TIDY_AFTER_MS).unref();
    return;
  }
  await runTool(host).catch((failure: unknown) => {
    console.error(failure);
    return desktop.quit(1);
  });
}
