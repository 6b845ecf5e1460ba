// npx node tools/bench-start.ts [rounds] [folder of the built application]
// From the start to a home screen that answers, beside a blank page of the same browser; both at rest; and the first
// design that is opened. Compare figures of one run only. Linux, with Xvfb.
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import fs from 'node:fs';
import { createServer, type AddressInfo } from 'node:net';
import os from 'node:os';
import path from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { compareStarts, median, show, type Started } from '../packages/desktop/bench/starts.ts';
import { findChromium } from '../packages/desktop/src/find-chromium.ts';
import { writeSamplePackages } from './sample-packages.ts';

const [rounds = '11', built = path.join(import.meta.dirname, '..', 'app', 'dist')] = process.argv.slice(2);

const work = fs.mkdtempSync(path.join(os.tmpdir(), 'vantelle-start-'));
const browser = path.join(work, 'browser');
const library = `--vault=${path.join(work, 'library')}`;

interface Run extends Started {
  page: Page;
}

/** A window's page, asked from outside over the browser's debugging port. */
class Page {
  readonly #socket: WebSocket;
  readonly #waiting = new Map<number, (value: unknown) => void>();
  #count = 0;

  constructor(socket: WebSocket) {
    this.#socket = socket;
    socket.addEventListener('message', ({ data }) => {
      const { id, result } = JSON.parse(String(data));
      this.#waiting.get(id)?.(result?.result?.value);
    });
  }

  /** Undefined when the page has gone on to another address meanwhile. */
  evaluate<Value>(expression: string): Promise<Value | undefined> {
    const id = ++this.#count;
    const params = { expression, awaitPromise: true, returnByValue: true };
    this.#socket.send(JSON.stringify({ id, method: 'Runtime.evaluate', params }));
    return new Promise((resolve) => this.#waiting.set(id, resolve as (value: unknown) => void));
  }

  async until(condition: string): Promise<void> {
    while (!(await this.evaluate<boolean>(condition))) await sleep(4);
  }
}

/** The first window of a browser that is just starting. */
async function findPage(port: number): Promise<Page> {
  for (;;) {
    const pages = await fetch(`http://127.0.0.1:${port}/json/list`).then(
      (answer) => answer.json() as Promise<{ type: string; webSocketDebuggerUrl: string }[]>,
      () => [],
    );
    const address = pages.find(({ type }) => type === 'page')?.webSocketDebuggerUrl;
    if (address) {
      const socket = new WebSocket(address);
      await new Promise((resolve) => socket.addEventListener('open', resolve));
      return new Page(socket);
    }
    await sleep(4);
  }
}

async function freePort(): Promise<number> {
  const server = createServer().listen(0, '127.0.0.1');
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  await once(server.close(), 'close');
  return port;
}

/** Starts a program that opens a window, and waits until the window's page meets the condition. */
async function start(program: string, args: string[], condition: string): Promise<Run> {
  const port = await freePort();
  const begin = performance.now();
  const process = spawn(program, args, { stdio: 'ignore', env: { ...environment, PORT: String(port) } });
  const page = await findPage(port);
  await page.until(condition);
  return { process, page, milliseconds: performance.now() - begin };
}

const startBlank = (): Promise<Run> => {
  const root = process.getuid?.() === 0 ? ['--no-sandbox', '--test-type'] : [];
  const quiet = ['--no-first-run', '--no-default-browser-check', '--password-store=basic'];
  const profile = `--user-data-dir=${path.join(work, 'blank')}`;
  return start(browser, [profile, ...quiet, ...root, '--app=data:text/html,<title>Blank</title>'], 'true');
};

const CARD = 'pellu-library li [data-id]';
const startOurs = (): Promise<Run> =>
  start(
    process.execPath,
    [path.join(built, 'main.js'), library],
    `document.querySelector('${CARD}') !== null`,
  );

/** The smoke run signs in and leaves the designs that it imported in the library. */
async function prepare(): Promise<void> {
  const samples = await writeSamplePackages(path.join(work, 'samples'));
  const run = [path.join(built, 'main.js'), library, '--smoke', ...samples.map((file) => `--import=${file}`)];
  const [code] = await once(spawn(process.execPath, run, { stdio: 'ignore', env: environment }), 'exit');
  if (code !== 0) throw new Error(`The smoke run failed with ${code}: see what “npm run smoke” says.`);
}

/** Opens each design by its card, and answers how long it took from the click until its page stood. */
const openDesigns = `(async () => {
  const turn = () => new Promise((resolve) => setTimeout(resolve));
  const times = [];
  for (let index = 0; index < 3; index++) {
    const before = window.quorrinCanvas?.getObjects()[0];
    const begin = performance.now();
    document.querySelectorAll('${CARD}')[index].click();
    while ((window.quorrinCanvas?.getObjects()[0] ?? before) === before) await turn();
    times.push(performance.now() - begin);
    await new Promise((resolve) => setTimeout(resolve, 300));
    document.querySelector('pellu-editor-header .back').click();
    while (!document.querySelector('${CARD}')) await turn();
  }
  return times;
})()`;

const display = spawn('Xvfb', ['-displayfd', '1', '-screen', '0', '1600x1000x24'], {
  stdio: ['ignore', 'pipe', 'ignore'],
});
const [number] = (await once(display.stdout, 'data')) as [Buffer];
const environment = {
  ...process.env,
  DISPLAY: `:${number.toString().trim()}`,
  VANTELLE_BROWSER: browser,
  XDG_CONFIG_HOME: work,
  XDG_DATA_HOME: work,
  XDG_CACHE_HOME: path.join(work, 'cache'),
};
const ask = "--remote-debugging-port=$PORT --remote-allow-origins='*'";
fs.writeFileSync(browser, `#!/bin/sh\nexec "${findChromium()}" ${ask} "$@"\n`, { mode: 0o755 });

await prepare();
const opened: number[][] = [];
await compareStarts<Run>(
  Number(rounds),
  { name: 'a blank page', start: startBlank },
  {
    name: 'the home screen with its designs',
    start: startOurs,
    atRest: async ({ page }) => void opened.push((await page.evaluate<number[]>(openDesigns))!),
  },
);
show('the first design, from the click until its page stands', median(opened.map(([first]) => first!)), 'ms');
// It waits for what the editor loads once a first page stands.
show('the second one', median(opened.map(([, second]) => second!)), 'ms');
show('a later one', median(opened.flatMap(([, , ...later]) => later)), 'ms');
display.kill();
fs.rmSync(work, { recursive: true, force: true, maxRetries: 5 });
