// A desktop for tests: pages and library of this folder, nothing of the user's, and a display of its own where there is none.
import { spawn, type ChildProcess } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { buildSync } from 'esbuild';
import { startDesktop, type AppWindow, type Desktop, type DesktopOptions } from '../src/index.ts';

const HERE = import.meta.dirname;
export const INDEX = path.join(HERE, 'pages', 'index.html');
export const LIBRARY = path.join(HERE, 'library');

const built = (entry: string): string =>
  buildSync({
    entryPoints: [path.join(HERE, entry)],
    ...{ bundle: true, format: 'iife', target: 'chrome130', write: false },
  }).outputFiles[0].text;

export const buildBridge = (): string => built('bridge-script.ts');

/** A folder that goes away with the test process. */
export function temporaryFolder(): string {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'desktop-test-'));
  process.once('exit', () => fs.rmSync(folder, { recursive: true, force: true }));
  return folder;
}

let display: ChildProcess | undefined;

/** Windows, dialogs and the clipboard need a screen; a machine without one gets a virtual one. */
export async function needDisplay(): Promise<void> {
  if (process.platform !== 'linux' || process.env.DISPLAY) return;
  const screen = spawn('Xvfb', ['-displayfd', '3', '-screen', '0', '1600x1000x24'], {
    stdio: ['ignore', 'ignore', 'ignore', 'pipe'],
  });
  const number = await new Promise<string>((resolve, reject) => {
    screen.stdio[3]!.once('data', (text) => resolve(String(text).trim()));
    screen.once('error', reject);
    screen.once('exit', () => reject(new Error('Xvfb ended before it had a screen.')));
  });
  display = screen;
  process.env.DISPLAY = `:${number}`;
  process.once('exit', endDisplay);
}

export function endDisplay(): void {
  display?.kill();
}

/** Options for a run that touches nothing of the user's. */
export function testOptions(more: Partial<DesktopOptions> = {}): DesktopOptions {
  process.env.XDG_CONFIG_HOME ??= temporaryFolder();
  process.env.XDG_DATA_HOME ??= process.env.XDG_CONFIG_HOME;
  return {
    ...{ name: 'Vantelle', packageName: '@test/desktop', linkScheme: 'vantelle-test', toolRun: true },
    ...{ assets: path.join(HERE, 'assets'), library: LIBRARY, pageScript: built('../src/page/index.ts') },
    mayLeave: () => false,
    textMenu: () => null,
    ...more,
  };
}

export interface TestDesktop {
  desktop: Desktop;
  openWindow(): Promise<AppWindow>;
  /** Ends the desktop, not the process. */
  end(): Promise<void>;
}

export async function startTestDesktop(more: Partial<DesktopOptions> = {}): Promise<TestDesktop> {
  await needDisplay();
  const desktop = await startDesktop(testOptions(more));
  if (!desktop) throw new Error('Another run has taken over.');
  const bridge = path.join(temporaryFolder(), 'bridge.js');
  fs.writeFileSync(bridge, buildBridge());
  return {
    desktop,
    openWindow: () => desktop.openWindow({ page: INDEX, bridge, title: 'Test', width: 900, height: 700 }),
    async end() {
      const { exit } = process;
      process.exit = (() => {}) as never;
      await desktop.quit();
      process.exit = exit;
      endDisplay();
    },
  };
}

/** A function of the test, as an expression for `evaluate`. It sees nothing but the page and its arguments. */
export const inPage = (run: (...args: any[]) => unknown, ...args: unknown[]): string =>
  `(${run})(...${JSON.stringify(args)})`;
