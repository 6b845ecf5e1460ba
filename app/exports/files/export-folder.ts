import fs from 'node:fs';
import path from 'node:path';
import { freeFolder } from './finished-folder.ts';
import type { HostContext } from '../../base/context.ts';

/**
 * Asks where a folder of this name goes; null when the person cancels. One that is there may hold what they have added,
 * so they are asked whether it is replaced.
 */
export async function chooseExportFolder(
  host: HostContext,
  title: string,
  name: string,
  button = 'Save here',
): Promise<string | null> {
  const { desktop } = host;
  const begins = host.lastExportDir ?? desktop.folders.downloads;
  const parent = await desktop.dialogs.openFolder({ title, button, folder: begins });
  if (!parent) return null;
  const folder = path.join(parent, name);
  if (!fs.existsSync(folder)) return folder;
  const { response } = await host.questions.askInApp({
    type: 'question',
    title: 'Replace folder',
    message: `“${name}” already exists. Do you want to replace it?`,
    detail: 'Replacing deletes everything in it, also what you have added yourself.',
    buttons: ['Cancel', 'Keep both', 'Replace'],
    defaultId: 1,
    cancelId: 0,
  });
  if (response === 1) return freeFolder(folder);
  return response === 2 ? folder : null;
}
