import fs from 'node:fs';
import path from 'node:path';
import { record } from '@vantelle/design-format';
import { writeFileWhole } from '@vantelle/vault/stores/json-files';
import type { HostContext } from '../../base/context.ts';

/** A library may be on several computers, and their folders differ. */
const noteOf = ({ desktop }: HostContext): string =>
  path.join(desktop.folders.userData, 'export-folders.json');

const MOST = 1000;

function foldersOf(host: HostContext): Record<string, unknown> {
  try {
    return record(JSON.parse(fs.readFileSync(noteOf(host), 'utf8')));
  } catch {
    return {};
  }
}

/** Where a dialog for an export opens: where this design went last, else where anything did. */
export function lastFolder(host: HostContext, design?: string): string {
  const own = design && foldersOf(host)[design];
  if (typeof own === 'string' && fs.existsSync(own)) return own;
  return host.lastExportDir ?? host.desktop.folders.downloads;
}

/** Keeps the folder that a person chose, for a design also after a restart. */
export function keepFolder(host: HostContext, folder: string, design?: string): void {
  host.lastExportDir = folder;
  if (!design) return;
  const { [design]: _before, ...others } = foldersOf(host);
  const kept = [...Object.entries(others), [design, folder]].slice(-MOST);
  try {
    writeFileWhole(noteOf(host), JSON.stringify(Object.fromEntries(kept)));
  } catch (failure) {
    console.warn('The folder of an export is not kept:', failure);
  }
}
