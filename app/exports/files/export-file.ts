import fs from 'node:fs';
import path from 'node:path';
import { fileNameOf as nameOfFile } from '@vantelle/design-format/files/file-names';
import type { HostContext } from '../../base/context.ts';
import { textOf } from '../../base/read-arguments.ts';

/** A sent name as a file's. */
export const fileNameOf = (name: unknown, otherwise?: string, most?: number): string =>
  nameOfFile(textOf(name), otherwise, most);

/**
 * Asks about files that the save dialog didn't: it knows the typed name only, not the ending that "card.txt" gets or
 * the files that each hold a page.
 */
export async function mayReplace({ questions }: HostContext, files: readonly string[]): Promise<boolean> {
  const [first, ...others] = files.filter((file) => fs.existsSync(file));
  if (!first) return true;
  const name = `“${path.basename(first)}”`;
  const { response } = await questions.askInApp({
    type: 'question',
    title: others.length ? 'Replace files' : 'Replace file',
    message: others.length
      ? `${name} and ${others.length} more of the files already exist. Do you want to replace them?`
      : `${name} already exists. Do you want to replace it?`,
    buttons: ['Cancel', 'Replace'],
    defaultId: 0,
    cancelId: 0,
  });
  return response === 1;
}

/** Asks where an export goes; null when the person cancels. `addition` stands behind the design's name. */
export async function chooseExportFile(
  host: HostContext,
  design: { name?: unknown },
  extension: string,
  label: string,
  addition = '',
): Promise<string | null> {
  const { desktop } = host;
  const chosen = await desktop.dialogs.saveFile({
    title: `Export ${label}`,
    button: 'Export',
    fileName: `${fileNameOf(design.name)}${addition}.${extension}`,
    folder: host.lastExportDir ?? desktop.folders.downloads,
    filters: [{ name: label, extensions: [extension] }],
  });
  if (!chosen) return null;
  host.lastExportDir = path.dirname(chosen);
  if (path.extname(chosen).toLowerCase() === `.${extension}`) return chosen;
  // The longer ending of the same format is none of the name.
  const own = extension === 'jpg' ? chosen.replace(/\.jpeg$/i, '') : chosen;
  const completed = `${own}.${extension}`;
  return (await mayReplace(host, [completed])) ? completed : null;
}
