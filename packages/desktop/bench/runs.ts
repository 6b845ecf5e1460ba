// The two things that are compared: the application of `application.ts`, and the same browser with a page of its own.
import { fork, spawn } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import type { Readable, Writable } from 'node:stream';
import { buildSync } from 'esbuild';
import { DebuggingPipe } from '../src/browser/debugging-pipe.ts';
import { findChromium } from '../src/index.ts';
import type { Started } from './starts.ts';

const work = fs.mkdtempSync(path.join(os.tmpdir(), 'desktop-bench-'));
process.on('exit', () => fs.rmSync(work, { recursive: true, force: true, maxRetries: 5 }));
/** The folder behind the application's `pellu://vault/`. */
export const library = path.join(work, 'library');
fs.mkdirSync(library);
fs.writeFileSync(path.join(library, 'index.html'), '<!doctype html><title>Bench</title><body>');

const build = (entry: string, outfile: string, options: object): void =>
  void buildSync({
    entryPoints: [path.join(import.meta.dirname, entry)],
    outfile: path.join(work, outfile),
    bundle: true,
    ...options,
  });
const require = "import { createRequire as make } from 'node:module'; const require = make(import.meta.url);";
build('application.ts', 'application.mjs', { platform: 'node', format: 'esm', banner: { js: require } });
build('../src/page/index.ts', 'page.js', { format: 'iife' });
build('../test/bridge-script.ts', 'bridge.js', { format: 'iife' });

export interface Run extends Started {
  /** Runs an expression in the page. */
  ask(expression: string): Promise<any>;
}

/** Starts the bare browser on an address. */
export async function startBrowser(address = 'data:text/html,<title>Blank</title>'): Promise<Run> {
  const begin = performance.now();
  const root = process.getuid?.() === 0 ? ['--no-sandbox', '--test-type'] : [];
  const quiet = ['--no-first-run', '--no-default-browser-check', '--password-store=basic'];
  const profile = `--user-data-dir=${path.join(work, 'bare')}`;
  const args = ['--remote-debugging-pipe', profile, ...quiet, ...root, `--app=${address}`];
  const browser = spawn(findChromium()!, args, { stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'] });
  const [, , , output, input] = browser.stdio as unknown as [null, null, null, Writable, Readable];
  const page = Promise.withResolvers<string>();
  const pipe = new DebuggingPipe(output, input, ({ method, params }) => {
    if (method === 'Target.attachedToTarget') page.resolve(params.sessionId);
  });
  const attach = { autoAttach: true, waitForDebuggerOnStart: false, flatten: true };
  void pipe.send('Target.setAutoAttach', attach);
  const session = await page.promise;
  const ask = async (expression: string): Promise<any> => {
    const run = { expression, awaitPromise: true, returnByValue: true };
    return (await pipe.send('Runtime.evaluate', run, session)).result.value;
  };
  await ask('1 + 1');
  return { process: browser, milliseconds: performance.now() - begin, ask };
}

/** Starts the application; its page has answered once it has called its host. */
export async function startApplication(): Promise<Run> {
  const begin = performance.now();
  const env = { ...process.env, XDG_CONFIG_HOME: work, XDG_DATA_HOME: work };
  const application = fork(path.join(work, 'application.mjs'), [library, work], {
    env,
    silent: true,
    serialization: 'advanced',
    execArgv: [],
  });
  application.stderr!.pipe(process.stderr);
  await new Promise<void>((resolve) =>
    application.stdout!.on('data', (text) => String(text).includes('ready') && resolve()),
  );
  const ask = (expression: string): Promise<any> =>
    new Promise((resolve) => {
      application.once('message', resolve);
      application.send(expression);
    });
  return { process: application, milliseconds: performance.now() - begin, ask };
}
