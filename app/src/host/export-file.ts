import fs from 'node:fs';
import path from 'node:path';
import type { HostContext } from './context.ts';
import { textOf } from './read-arguments.ts';

const MOST_CHARACTERS = 80;

/** A design's name as a file's, without what some system forbids there. */
const fileNameOf = (name: unknown): string =>
  (textOf(name) || 'design')
    .replace(/[\\/:*?"<>|]+/g, '-')
    .trim()
    .slice(0, MOST_CHARACTERS) || 'design';

/** The dialog asked about the typed name only: "card.txt" becomes "card.txt.pdf", which may stand there too. */
async function mayReplace({ questions }: HostContext, file: string): Promise<boolean> {
  if (!fs.existsSync(file)) return true;
  const { response } = await questions.askInApp({
    type: 'question',
    title: 'Replace file',
    message: `“${path.basename(file)}” already exists. Do you want to replace it?`,
    buttons: ['Cancel', 'Replace'],
    ...{ defaultId: 0, cancelId: 0 },
  });
  return response === 1;
}

/** Asks where an export goes; null when the person cancels. */
export async function chooseExportFile(
  host: HostContext,
  design: { name?: unknown },
  extension: string,
  label: string,
): Promise<string | null> {
  const { answers, desktop } = host;
  const fileName = `${fileNameOf(design.name)}.${extension}`;
  if (answers.forcedExportDir) {
    fs.mkdirSync(answers.forcedExportDir, { recursive: true });
    return path.join(answers.forcedExportDir, fileName.replace(/[^A-Za-z0-9_.-]+/g, '_'));
  }
  const chosen = await desktop.dialogs.saveFile({
    ...{ title: `Export ${label}`, button: 'Export', fileName },
    folder: host.lastExportDir ?? desktop.folders.downloads,
    filters: [{ name: label, extensions: [extension] }],
  });
  if (!chosen) return null;
  host.lastExportDir = path.dirname(chosen);
  if (path.extname(chosen).toLowerCase() === `.${extension}`) return chosen;
  const completed = `${chosen}.${extension}`;
  return (await mayReplace(host, completed)) ? completed : null;
}
