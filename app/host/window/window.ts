import fs from 'node:fs';
import type { Handlers, PageMenu, WindowChannels } from '@vantelle/host-bridge';
import { siteAddresses } from './outside-link.ts';
import { readMenuItems } from './page-menu.ts';
import { isFinishedFile } from '../../exports/files/finished-file.ts';
import type { HostContext } from '../../base/context.ts';
import { logReport } from '../../base/log.ts';
import { optionsOf, textOf } from '../../base/read-arguments.ts';

async function showContextMenu(
  host: HostContext,
  { items, theme }: Partial<PageMenu>,
): Promise<string | null> {
  const shownTheme = theme === 'light' || theme === 'dark' ? theme : 'system';
  return (await host.mainWindow?.showMenu(readMenuItems(items), shownTheme)) ?? null;
}

/** Saves the log report where the person says; null when they cancel. */
async function saveLog(host: HostContext): Promise<string | null> {
  const { desktop, vault, version, log } = host;
  const file = await desktop.dialogs.saveFile({
    title: 'Save log',
    folder: desktop.folders.downloads,
    fileName: `ostrelle-log-${new Date().toISOString().slice(0, 10)}.txt`,
  });
  if (!file) return null;
  const facts = { version, engine: await desktop.engine(), library: vault.root, stats: () => statsOf(host) };
  fs.writeFileSync(file, logReport(log, facts));
  return file;
}

function statsOf({ vault }: HostContext): { designs: number; assets: number; bytes: number } {
  const { designs, assets, assetBytes } = vault.stats();
  return { designs, assets, bytes: assetBytes };
}

export const windowHandlers = (host: HostContext): Handlers<WindowChannels> => ({
  'app:answer': (question, button) => {
    host.questions.answer(question, button);
    return null;
  },
  'app:menu': (menu) => showContextMenu(host, optionsOf(menu)),
  'dialog:reveal': async (named) => {
    const file = textOf(named);
    // Where no file manager takes the request, the system opens whatever stands before the last name of the path.
    if (!isFinishedFile(file)) throw new Error('Only files that were exported since the start can be shown.');
    await host.desktop.shell.reveal(file);
    return null;
  },
  'log:save': () => saveLog(host),
  'app:addresses': siteAddresses,
});
