// node packages/desktop/bench/measure.ts [rounds]
// What the window host costs over the bare browser, and how fast its connection and its files are. Compare figures of
// one run only. Needs a display.
import { fork, spawn, spawnSync, type ChildProcess } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { buildSync } from 'esbuild';
import { findChromium } from '../src/index.ts';

const rounds = Number(process.argv[2] ?? 7);
const work = fs.mkdtempSync(path.join(os.tmpdir(), 'desktop-bench-'));
const library = path.join(work, 'library');
const here = import.meta.dirname;
process.on('exit', () => fs.rmSync(work, { recursive: true, force: true, maxRetries: 5 }));

function prepare(): void {
  const build = (entry: string, name: string, options: object): void =>
    void buildSync({
      entryPoints: [path.join(here, entry)],
      bundle: true,
      outfile: path.join(work, name),
      ...options,
    });
  const banner = {
    js: "import { createRequire as make } from 'node:module'; const require = make(import.meta.url);",
  };
  build('application.ts', 'application.mjs', { platform: 'node', format: 'esm', banner });
  build('../src/page/index.ts', 'page.js', { format: 'iife' });
  build('../test/bridge-script.ts', 'bridge.js', { format: 'iife' });
  fs.mkdirSync(library);
  fs.writeFileSync(path.join(library, 'index.html'), '<!doctype html><title>Bench</title><body>');
}

interface Run {
  process: ChildProcess;
  milliseconds: number;
}

/** The same browser with an empty page, until the page answers. */
function startBlank(): Promise<Run> {
  const begin = performance.now();
  const root = process.getuid?.() === 0 ? ['--no-sandbox', '--test-type'] : [];
  const profile = `--user-data-dir=${path.join(work, 'blank')}`;
  const quiet = ['--no-first-run', '--no-default-browser-check', '--password-store=basic'];
  const args = [
    '--remote-debugging-pipe',
    profile,
    ...quiet,
    ...root,
    '--app=data:text/html,<title>Blank</title>',
  ];
  const browser = spawn(findChromium()!, args, { stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'] });
  const pipe = browser.stdio as any[];
  const send = (message: object): void => pipe[3].write(`${JSON.stringify(message)}\0`);
  send({
    id: 1,
    method: 'Target.setAutoAttach',
    params: { autoAttach: true, waitForDebuggerOnStart: false, flatten: true },
  });
  return new Promise((resolve) => {
    pipe[4].on('data', (data: Buffer) => {
      const sessionId = /attachedToTarget.*?"sessionId":"(\w+)"/.exec(data.toString())?.[1];
      if (sessionId) send({ id: 2, sessionId, method: 'Runtime.evaluate', params: { expression: '1 + 1' } });
      if (data.includes('"id":2')) resolve({ process: browser, milliseconds: performance.now() - begin });
    });
  });
}

function startOurs(): Promise<Run> {
  const begin = performance.now();
  const env = { ...process.env, XDG_CONFIG_HOME: work, XDG_DATA_HOME: work };
  const application = fork(path.join(work, 'application.mjs'), [library, work], {
    ...{ env, silent: true, serialization: 'advanced', execArgv: [] },
  });
  application.stderr!.pipe(process.stderr);
  return new Promise((resolve) =>
    application.stdout!.on('data', (text) => {
      if (String(text).includes('ready'))
        resolve({ process: application, milliseconds: performance.now() - begin });
    }),
  );
}

async function end({ process: one }: Run): Promise<void> {
  const exit = new Promise((resolve) => one.once('exit', resolve));
  one.kill('SIGTERM');
  await exit;
}

/** Memory of a process and everything below it; what several share is counted once. */
function memoryOf(root: number): number {
  const parents = new Map<number, number>();
  for (const id of fs.readdirSync('/proc').map(Number).filter(Boolean)) {
    try {
      parents.set(id, Number(/\) \S (\d+)/.exec(fs.readFileSync(`/proc/${id}/stat`, 'utf8'))![1]));
    } catch {
      // it has ended
    }
  }
  const belongs = (id: number | undefined): boolean =>
    id === root || (id !== undefined && belongs(parents.get(id)));
  const share = (id: number): number =>
    Number(/^Pss: +(\d+)/m.exec(fs.readFileSync(`/proc/${id}/smaps_rollup`, 'utf8'))![1]) / 1024;
  return [...parents.keys()].filter(belongs).reduce((sum, id) => sum + share(id), 0);
}

const median = (values: number[]): number => values.toSorted((a, b) => a - b)[values.length >> 1];
const show = (what: string, value: number, unit: string): void =>
  console.log(`${what.padEnd(58)} ${value.toFixed(value < 10 ? 2 : 0).padStart(6)} ${unit}`);

async function compareStarts(): Promise<void> {
  const times = { blank: [] as number[], ours: [] as number[] };
  const memory = { blank: [] as number[], ours: [] as number[] };
  for (let round = 0; round <= rounds; round++)
    for (const [kind, start] of [
      ['blank', startBlank],
      ['ours', startOurs],
    ] as const) {
      const run = await start();
      const rests = round > 0 && round <= 3;
      if (rests) {
        await sleep(4000);
        memory[kind].push(memoryOf(run.process.pid!));
      }
      if (round > 0) times[kind].push(run.milliseconds); // the first start makes the profile
      await end(run);
    }
  show('start of the bare browser until its page answers', median(times.blank), 'ms');
  show('start of the application until its page has called the host', median(times.ours), 'ms');
  show('difference (goal: 250 at most)', median(times.ours) - median(times.blank), 'ms');
  show('memory of the bare browser at rest', median(memory.blank), 'MB');
  show('memory of the application at rest, its host included', median(memory.ours), 'MB');
  show('difference (goal: 60 at most)', median(memory.ours) - median(memory.blank), 'MB');
}

async function measurePage(): Promise<void> {
  const run = await startOurs();
  const ask = (expression: string): Promise<any> =>
    new Promise((resolve) => {
      run.process.once('message', resolve);
      run.process.send(expression);
    });
  const timed = (body: string): Promise<number> =>
    ask(`(async () => { const begin = performance.now(); ${body}; return performance.now() - begin })()`);
  await timed("for (let i = 0; i < 200; i++) await pellu.invoke('echo', i)");
  show(
    'a call (goal: under 1)',
    (await timed("for (let i = 0; i < 1000; i++) await pellu.invoke('echo', i)")) / 1000,
    'ms',
  );
  const bytes = [
    await timed("await pellu.invoke('count', new Uint8Array(100e6))"),
    await timed("await pellu.invoke('count', new Uint8Array(100e6))"),
  ];
  show('100 MB to the host (goal: under 1000)', Math.min(...bytes), 'ms');
  const back = [
    await timed("await pellu.invoke('make', 100e6)"),
    await timed("await pellu.invoke('make', 100e6)"),
  ];
  show('100 MB from the host (goal: under 1000)', Math.min(...back), 'ms');
  if (makeVideo()) {
    const seeks = await ask(`(async () => {
      const video = Object.assign(document.createElement('video'), { src: 'pellu://vault/video.mp4', muted: true });
      await new Promise((resolve) => video.onloadeddata = resolve);
      const times = [];
      for (const second of [50, 5, 30, 12, 58, 1, 44, 22, 37]) {
        const begin = performance.now();
        video.currentTime = second;
        await new Promise((resolve) => video.onseeked = resolve);
        times.push(performance.now() - begin);
      }
      return times;
    })()`);
    show('a seek in a 4K video', median(seeks), 'ms');
  }
  await end(run);
}

function makeVideo(): boolean {
  const source = ['-f', 'lavfi', '-i', 'testsrc2=size=3840x2160:rate=30:duration=60'];
  const made = spawnQuietly('ffmpeg', [
    ...source,
    '-preset',
    'ultrafast',
    '-g',
    '30',
    '-pix_fmt',
    'yuv420p',
    path.join(library, 'video.mp4'),
  ]);
  if (!made) console.log('(no ffmpeg: the 4K video is left out)');
  return made;
}

const spawnQuietly = (program: string, args: string[]): boolean =>
  spawnSync(program, ['-v', 'error', ...args]).status === 0;

prepare();
await measurePage();
await compareStarts();
