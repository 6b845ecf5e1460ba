import fs from 'node:fs';
import path from 'node:path';
import { writeFileWhole } from '@vantelle/vault/stores/json-files';
import { optionsOf } from '../../base/read-arguments.ts';

const fileIn = (userData: string): string => path.join(userData, 'update-settings.json');

/** Whether the application looks for a new version when it starts. It does unless the person has said no. */
export function looksAtStart(userData: string): boolean {
  try {
    return optionsOf(JSON.parse(fs.readFileSync(fileIn(userData), 'utf8'))).autoCheck !== false;
  } catch {
    return true;
  }
}

/** Keeps what the person has said for the next start, and answers what holds then. */
export function lookAtStart(userData: string, autoCheck: boolean): boolean {
  try {
    writeFileWhole(fileIn(userData), `${JSON.stringify({ autoCheck })}\n`);
  } catch (failure) {
    console.warn(`update: could not keep the setting: ${(failure as Error).message}`);
  }
  return looksAtStart(userData);
}
