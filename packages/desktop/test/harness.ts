// A desktop for tests: nothing of the user's, and a display of its own.
import { spawn, type ChildProcess } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { afterAll } from 'vitest';
import { startDesktop, type AppWindow, type Desktop, type DesktopOptions } from '../src/index.ts';
import { INDEX, testOptions } from './application-options.ts';

const folders: string[] = [];
let display: ChildProcess | undefined;

// Registered first, so it runs last: after the test file's own ends.
afterAll(() => {
  display?.kill();
  for (const folder of folders) fs.rmSync(folder, { recursive: true, force: true, maxRetries: 5 });
});

/** A folder that goes away after the tests of a file. */
export function temporaryFolder(): string {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'desktop-test-'));
  folders.push(folder);
  return folder;
}

/** Windows, dialogs and the clipboard need a screen. The person's own stays theirs: another program would get the keys. */
export async function needDisplay(): Promise<void> {
  if (process.platform !== 'linux' || display) return;
  // Without "noreset" it refuses whoever comes while it starts afresh after the last window.
  display = spawn('Xvfb', ['-displayfd', '3', '-noreset', '-screen', '0', '1600x1000x24'], {
    stdio: ['ignore', 'ignore', 'ignore', 'pipe'],
  });
  const number = await new Promise<string>((resolve, reject) => {
    display!.stdio[3]!.once('data', (text) => resolve(String(text).trim()));
    display!.once('error', reject);
    display!.once('exit', () => reject(new Error('Xvfb ended before it had a screen.')));
  });
  process.env.DISPLAY = `:${number}`;
  delete process.env.WAYLAND_DISPLAY;
}

export interface TestDesktop {
  desktop: Desktop;
  openWindow(): Promise<AppWindow>;
  /** Ends the desktop, not the process. */
  end(): Promise<void>;
}

export async function startTestDesktop(more: Partial<DesktopOptions> = {}): Promise<TestDesktop> {
  await needDisplay();
  process.env.XDG_CONFIG_HOME = temporaryFolder();
  const desktop = (await startDesktop(testOptions(more)))!;
  return {
    desktop,
    openWindow: () => desktop.openWindow({ page: INDEX, title: 'Test', width: 900, height: 700 }),
    async end() {
      const { exit } = process;
      process.exit = (() => {}) as never;
      await desktop.quit();
      process.exit = exit;
    },
  };
}

/** A function of the test, as an expression for `evaluate`. It sees nothing but the page and its arguments. */
export const inPage = (run: (...args: any[]) => unknown, ...args: unknown[]): string =>
  `(${run})(...${JSON.stringify(args)})`;
