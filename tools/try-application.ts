// npm run smoke, npm run perf: starts the built application with sample designs in a library of its own, on a virtual display where there is none.
import { spawn } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { writeSamplePackages } from './sample-packages.ts';

const [mode, ...more] = process.argv.slice(2);
const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'vantelle-try-'));
const files = await writeSamplePackages(path.join(folder, 'samples'));
const main = path.join(import.meta.dirname, '..', 'app', 'dist', 'main.js');

/** Starts the application and answers its exit code. Its settings stay in the folder too. */
const start = (...args: string[]): Promise<number> => {
  const command = [process.execPath, main, `--vault=${path.join(folder, 'library')}`, ...args];
  const needsDisplay = process.platform === 'linux' && !process.env.DISPLAY && !process.env.WAYLAND_DISPLAY;
  const screen = ['xvfb-run', '--auto-servernum', '--server-args=-screen 0 1600x1000x24'];
  const [program, ...rest] = [...(needsDisplay ? screen : []), ...command] as [string, ...string[]];
  const env = { ...process.env, XDG_CONFIG_HOME: path.join(folder, 'settings') };
  return new Promise((resolve, reject) => {
    spawn(program, rest, { stdio: 'inherit', env })
      .on('error', reject)
      .on('exit', (code) => resolve(code ?? 1));
  });
};

const imports = files.map((file) => `--import=${file}`);
let code = await start('--smoke', ...imports, ...more);
if (code === 0 && mode === '--perf') code = await start('--perf');
fs.rmSync(folder, { recursive: true, force: true });
process.exitCode = code;
