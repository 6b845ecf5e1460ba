import fs from 'node:fs';
import path from 'node:path';

const onPath = (names: string[]): string[] =>
  (process.env.PATH ?? '')
    .split(path.delimiter)
    .flatMap((folder) => names.map((name) => path.join(folder, name)));

/** Where browsers of the Chromium family are installed, best first. */
const CANDIDATES: Partial<Record<NodeJS.Platform, () => string[]>> = {
  linux: () =>
    onPath(['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'microsoft-edge']),
  darwin: () =>
    ['Google Chrome', 'Chromium', 'Microsoft Edge'].map(
      (name) => `/Applications/${name}.app/Contents/MacOS/${name}`,
    ),
  win32: () =>
    [process.env.LOCALAPPDATA, process.env.PROGRAMFILES, process.env['PROGRAMFILES(X86)']].flatMap((folder) =>
      folder
        ? [
            'Google/Chrome/Application/chrome.exe',
            'Chromium/Application/chrome.exe',
            'Microsoft/Edge/Application/msedge.exe',
          ].map((name) => path.join(folder, name))
        : [],
    ),
};

/** The installed browser that draws the windows; `VANTELLE_BROWSER` names another one. Undefined when there is none. */
export function findChromium(): string | undefined {
  return [process.env.VANTELLE_BROWSER, ...(CANDIDATES[process.platform]?.() ?? [])].find(
    (file) => file && fs.existsSync(file),
  );
}
