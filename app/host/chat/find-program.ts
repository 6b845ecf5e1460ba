import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';

export interface ProgramSearch {
  environment: NodeJS.ProcessEnv;
  home: string;
  /** The program that the application has installed. It is tried after those of the person's own. */
  installed: string | null;
  platform: NodeJS.Platform;
}

const OWN_FOLDERS = ['.local/bin', '.volta/bin', '.bun/bin', '.npm-global/bin'];

/** Where one way of installing programs puts them, a folder for each version, the newest first. */
function versionFolders(home: string): string[] {
  const folder = path.join(home, '.nvm', 'versions', 'node');
  try {
    const byNumber = new Intl.Collator('en', { numeric: true });
    return fs
      .readdirSync(folder)
      .sort((a, b) => byNumber.compare(b, a))
      .map((version) => path.join(folder, version, 'bin'));
  } catch {
    return [];
  }
}

function foldersOf({ environment, home, platform }: ProgramSearch): string[] {
  if (platform === 'win32') return (environment.PATH || environment.Path || '').split(';');
  return [
    ...(environment.PATH ?? '').split(path.delimiter),
    ...versionFolders(home),
    '/opt/homebrew/bin',
    '/usr/local/bin',
    ...OWN_FOLDERS.map((folder) => path.join(home, folder)),
  ];
}

function canRun(file: string, platform: NodeJS.Platform): boolean {
  try {
    if (platform !== 'win32') fs.accessSync(file, fs.constants.X_OK);
    return fs.statSync(file).isFile();
  } catch {
    return false;
  }
}

/** The assistant's programs on this computer, the one to use first. */
export function findPrograms(search: Partial<ProgramSearch> = {}): string[] {
  const all: ProgramSearch = {
    environment: process.env,
    home: os.homedir(),
    installed: null,
    platform: process.platform,
    ...search,
  };
  const name = all.platform === 'win32' ? 'codex.exe' : 'codex';
  const inFolders = foldersOf(all)
    .filter(Boolean)
    .map((folder) => path.join(folder, name));
  const candidates = [all.environment.PELLU_CODEX_PATH, ...inFolders, all.installed];
  return [...new Set(candidates)].filter((file) => !!file && canRun(file, all.platform)) as string[];
}
