// npm run smoke, npm run perf: starts the built application with sample designs in a library of its own, on a virtual display
// where there is none. npm run selftest lets it make designs of its own.
import { spawn } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { openSharePeer } from '../app/testing/share-peer.ts';
import { WebShopPeer } from '../app/testing/web-shop-peer.ts';
import { writeSamplePackages } from './sample-packages.ts';

const [mode, ...more] = process.argv.slice(2);
const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'vantelle-try-'));
const main = path.join(import.meta.dirname, '..', 'app', 'dist', 'main.js');

/** Starts the application and answers its exit code. */
const start = (args: string[], services?: NodeJS.ProcessEnv): Promise<number> => {
  const command = [process.execPath, main, ...args];
  const needsDisplay = process.platform === 'linux' && !process.env.DISPLAY && !process.env.WAYLAND_DISPLAY;
  const screen = ['xvfb-run', '--auto-servernum', '--server-args=-screen 0 1600x1000x24'];
  const [program, ...rest] = [...(needsDisplay ? screen : []), ...command] as [string, ...string[]];
  return new Promise((resolve, reject) => {
    spawn(program, rest, { stdio: 'inherit', env: { ...process.env, ...services } })
      .on('error', reject)
      .on('exit', (code) => resolve(code ?? 1));
  });
};

/** Takes the samples through the library and the exports, and times them where that is asked for. */
async function trySamples(): Promise<number> {
  const files = await writeSamplePackages(path.join(folder, 'samples'));
  const library = `--vault=${path.join(folder, 'library')}`;
  const code = await start(['--smoke', library, ...files.map((file) => `--import=${file}`), ...more]);
  return code === 0 && mode === '--perf' ? start(['--perf', library]) : code;
}

/** Lets the application go its roads, beside services on this computer. */
async function trySelf(): Promise<number> {
  const [invitation] = await writeSamplePackages(path.join(folder, 'samples'));
  const content = fs.readFileSync(invitation!);
  const shop = await new WebShopPeer([{ title: 'Garden Invitation', content }]).open();
  const shares = await openSharePeer({ folder: path.join(folder, 'shares'), build: path.dirname(main) });
  try {
    const services = { PELLU_SHARE_API: shares.base, PELLU_QUORRIN_API: shop.base };
    return await start(['--selftest', ...more], services);
  } finally {
    shop.close();
    shares.close();
  }
}

process.exitCode = await (mode === '--selftest' ? trySelf() : trySamples());
fs.rmSync(folder, { recursive: true, force: true });
