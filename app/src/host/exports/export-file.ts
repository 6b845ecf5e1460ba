import fs from 'node:fs';
import path from 'node:path';
import type { HostContext } from '../context.ts';
import { textOf } from '../read-arguments.ts';

const MOST_CHARACTERS = 80;

/** A name as a file's, without what some system forbids there, and without half a character at its end. */
export const fileNameOf = (name: unknown, otherwise = 'design', most = MOST_CHARACTERS): string =>
  (textOf(name) || otherwise)
    .replace(/[\\/:*?"<>|\p{Cc}]+/gu, '-')
    .trim()
    .slice(0, most)
    .replace(/[\uD800-\uDBFF]$/, '') || otherwise;

/**
 * Asks about files that the save dialog didn't: it knows the typed name only, not the ending that "card.txt" gets or
 * the files that each hold a page.
 */
export async function mayReplace(
  { answers, questions }: HostContext,
  files: readonly string[],
): Promise<boolean> {
  const [first, ...others] = answers.forcedExportDir ? [] : files.filter((file) => fs.existsSync(file));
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
    title: `Export ${label}`,
    button: 'Export',
    fileName,
    folder: host.lastExportDir ?? desktop.folders.downloads,
    filters: [{ name: label, extensions: [extension] }],
  });
  if (!chosen) return null;
  host.lastExportDir = path.dirname(chosen);
  if (path.extname(chosen).toLowerCase() === `.${extension}`) return chosen;
  const completed = `${chosen}.${extension}`;
  return (await mayReplace(host, [completed])) ? completed : null;
}
