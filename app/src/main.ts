// The host's start, in order: log, library, channels, window.
import fs from 'node:fs';
import path from 'node:path';
import { startDesktop, userDataFolder, type Desktop } from '@vantelle/desktop';
import { Vault } from '@vantelle/vault';
import { endExportPages } from './exports/export-pages.ts';
import { perfRun } from './harness/perf.ts';
import { smokeRun } from './harness/smoke.ts';
import { Questions } from './host/ask-in-app.ts';
import { isToolRun, vaultFromArgs } from './host/command-line.ts';
import type { HostContext } from './host/context.ts';
import { DeepLinks, SCHEME } from './host/deep-link.ts';
import { tellDiskTrouble } from './host/disk-trouble.ts';
import { startLog, type Log } from './host/log.ts';
import { outsideLink } from './host/outside-link.ts';
import { APP_ASSETS, APP_FOLDER, APP_ICON, BRIDGE_SCRIPT, EDITOR_HTML, PAGE_SCRIPT } from './host/paths.ts';
import { RecoveryFiles } from './host/recovery.ts';
import { recoveryFolder, registerIpc } from './host/register-ipc.ts';
import { textContextMenu } from './host/text-menu.ts';

/** Names the folder of the person's settings and library, which would seem lost if it changed. */
const PACKAGE_NAME = '@ostrelle/desktop';
const { version } = JSON.parse(fs.readFileSync(path.join(APP_FOLDER, '..', 'package.json'), 'utf8')) as {
  version: string;
};

/** The runs that drive the window and end the process with their exit code; the first one that is asked for runs. */
const TOOL_RUNS: [mode: string, run: (host: HostContext) => Promise<never>][] = [
  ['--smoke', smokeRun],
  ['--perf', perfRun],
];

/** Says why the application can't start, where the person sees it, and ends with a failure. */
async function refuseToStart(desktop: Desktop | null, failure: unknown): Promise<never> {
  const message = failure instanceof Error ? failure.message : String(failure);
  console.error(message);
  if (!desktop) process.exit(1);
  // The first window is still on its way: it would come to lie over the message.
  await desktop.engine().catch(() => {});
  await desktop.dialogs
    .ask({ type: 'warning', title: 'Vantelle', message, buttons: ['Close'] })
    .catch(() => {});
  return desktop.quit(1);
}

async function openLibrary(desktop: Desktop, library: string, recovery: RecoveryFiles): Promise<Vault> {
  try {
    return Vault.open(library, { renamed: recovery.keepAfterRename });
  } catch (failure) {
    return refuseToStart(desktop, tellDiskTrouble(failure, library));
  }
}

async function start(log: Log): Promise<void> {
  const userData = userDataFolder(PACKAGE_NAME);
  const packaged = process.env.PELLU_PACKAGED === '1';
  const library = vaultFromArgs({ args: process.argv.slice(2), packaged, userData });
  const desktop = await startDesktop({
    name: 'Vantelle',
    packageName: PACKAGE_NAME,
    linkScheme: SCHEME,
    icon: APP_ICON,
    toolRun: isToolRun(),
    packaged,
    assets: APP_ASSETS,
    library,
    pageScript: fs.readFileSync(PAGE_SCRIPT, 'utf8'),
    mayLeave: outsideLink,
    textMenu: textContextMenu,
  }).catch((failure: unknown) => refuseToStart(null, failure));
  // The running application has taken over.
  if (!desktop) process.exit();

  const recovery = new RecoveryFiles(recoveryFolder(userData, library));
  const vault = await openLibrary(desktop, library, recovery);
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
  const links = new DeepLinks(host);
  desktop.onLink(links.followDeepLink);
  // The page listens for links by the time it says that it can draw questions.
  desktop.onMessage('app:ask-ready', links.windowIsReady);
  desktop.onLastClosed(() => {
    vault.close();
    void desktop.quit();
  });
  host.mainWindow = await desktop.openWindow({
    page: EDITOR_HTML,
    bridge: BRIDGE_SCRIPT,
    title: 'Vantelle',
    width: 1440,
    height: 900,
  });
  // A page that crashed is loaded again into the same window, so the host keeps it.
  host.mainWindow.onGone(() => {
    host.questions.windowIsGone();
    links.windowIsGone();
    endExportPages(desktop);
  });
  const run = TOOL_RUNS.find(([mode]) => process.argv.includes(mode))?.[1];
  if (run) await run(host);
}

await start(startLog(path.join(userDataFolder(PACKAGE_NAME), 'logs', 'vantelle.log'), version));
