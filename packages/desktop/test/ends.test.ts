// Every way in which an application ends: nothing of it may stay behind.
import { execFileSync, spawn, type ChildProcess } from 'node:child_process';
import { mkdirSync, readdirSync, readFileSync, statSync } from 'node:fs';
import path from 'node:path';
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { needDisplay, temporaryFolder } from './harness.ts';

beforeAll(needDisplay);
/**
 * Each child is noted here as it starts, so a test that fails halfway leaves no process for the
 * next one. `splice` empties the list as it is read.
 */
const started: ChildProcess[] = [];
afterEach(() => {
  for (const one of started.splice(0)) one.kill('SIGKILL');
});

interface Application {
  process: ChildProcess;
  /** What it has said so far, line by line. */
  said: string[];
  /**
   * Identifies the application: a start on the same folder meets the one that runs there, and its
   * browsers are found by this path.
   */
  folder: string;
}

function start(folder: string, args: string[] = [], environment: NodeJS.ProcessEnv = {}): Application {
  const script = path.join(import.meta.dirname, 'application.ts');
  // Settings and data both go to the test's folder. `environment` comes last, so a test can
  // replace even PATH and DISPLAY.
  const env = { ...process.env, XDG_CONFIG_HOME: folder, XDG_DATA_HOME: folder, ...environment };
  const child = spawn(process.execPath, [script, ...args], { env, stdio: ['ignore', 'pipe', 'pipe'] });
  started.push(child);
  const said: string[] = [];
  // Both streams fill one list, so a comparison of all of `said` also fails on an unexpected
  // warning.
  const listen = (text: Buffer): void => void said.push(...text.toString().trim().split('\n'));
  child.stdout.on('data', listen);
  child.stderr.on('data', listen);
  return { process: child, said, folder };
}

/**
 * Looks through everything said so far, so a line that came earlier counts at once. A string
 * matches as a part of the text: "open" is also found in "open again".
 */
const says = (application: Application, line: string | RegExp): Promise<void> =>
  vi.waitFor(() => expect(application.said.join('\n')).toMatch(line), 20_000);

const ended = ({ process: child }: Application): Promise<number | null> =>
  new Promise((resolve) => {
    // The `exit` event comes only once, so a child that has already ended is answered from its
    // fields. The code is null if a signal ended it.
    if (child.exitCode !== null || child.signalCode) resolve(child.exitCode);
    else child.once('exit', resolve);
  });

/** Browser processes that work on the folder. */
const browsersOn = (folder: string): string[] =>
  readdirSync('/proc').filter((id) => {
    // Looks for an argument whose value begins with the folder. The host itself isn't counted,
    // since it gets the folder through its environment. A process may end between the listing and
    // the reading; that error means it is gone.
    try {
      return /^\d+$/.test(id) && readFileSync(`/proc/${id}/cmdline`, 'utf8').includes(`=${folder}`);
    } catch {
      return false;
    }
  });

const leavesNothing = ({ folder }: Application): Promise<void> =>
  vi.waitFor(() => expect(browsersOn(folder)).toEqual([]), 20_000);

async function running(...args: string[]): Promise<Application> {
  const application = start(temporaryFolder(), args);
  // "open" is the last thing the application says while starting, so the page's `beforeunload`
  // listeners are in place by then.
  await says(application, 'open');
  return application;
}

test('a second start hands over its link and ends; the next one remembers the window and what its page stored', async () => {
  const first = await running('vantelle-test://one');
  await says(first, 'link vantelle-test://one');
  const second = start(first.folder, ['vantelle-test://two']);
  expect(await ended(second)).toBe(0);
  // Exactly one line: the second start gets no window of its own and reads nothing from storage.
  expect(second.said).toEqual(['handed over']);
  await says(first, 'link vantelle-test://two');
  await says(first, 'size 600 x 400');
  // Resized from outside, as a person would do it. The third start has to open with 500 x 300
  // instead of the 600 x 400 it asks for.
  execFileSync('xdotool', ['search', '--onlyvisible', '--name', 'Test window', 'windowsize', '500', '300']);
  first.process.kill('SIGTERM');
  await says(first, 'last closed');
  // Must neither hand over to the application that is ending nor fail on the folder it still uses.
  const third = start(first.folder); // while the first still ends
  expect(await ended(first)).toBe(0);
  await says(third, 'stored by an earlier run: yes');
  expect(third.said).toContain('size 500 x 300');
});

test('a killed host takes its browsers with it, and the next start works', async () => {
  const first = await running();
  expect(browsersOn(first.folder).length).toBeGreaterThan(0);
  first.process.kill('SIGKILL');
  const next = start(first.folder); // at once, while the old browser still ends
  await says(next, 'open');
  next.process.kill('SIGKILL');
  // Both hosts worked on the same folder, so this covers the browsers of both.
  await leavesNothing(first);
});

test.each([
  ['keeps its changes first', '--keeps'],
  ['that wants to stay doesn’t', '--stays'],
])('when the program is ended from outside, a window %s', async (_what, page) => {
  const application = await running(page);
  application.process.kill('SIGTERM');
  expect(await ended(application)).toBe(0);
  // Both cases end alike: the page is asked once and its changes are kept. The page of `--stays`
  // would then hold its window open, but the application ends all the same.
  expect(application.said.slice(-2)).toEqual(['changes kept', 'last closed']);
});

test('other people of the computer get nothing from the user’s folder', async () => {
  const folder = temporaryFolder();
  const userData = path.join(folder, '@test', 'desktop');
  mkdirSync(userData, { recursive: true, mode: 0o755 });
  await says(start(folder), 'open');
  expect(statSync(userData).mode & 0o777).toBe(0o700);
});

function killBrowsers({ folder }: Application): void {
  for (const id of browsersOn(folder)) {
    try {
      // The list was read before the first kill. Child processes can end along with their parent,
      // and `kill` throws for those.
      process.kill(Number(id), 'SIGKILL');
    } catch {
      // it went with its parent
    }
  }
}

test('a killed browser ends the application, which says why', async () => {
  const application = await running();
  killBrowsers(application);
  expect(await ended(application)).toBe(0);
  await says(application, 'The browser of the windows has ended by itself (SIGKILL)');
  expect(application.said.at(-1)).toBe('last closed');
  await leavesNothing(application);
});

test('an application that wants to opens another window for one that was lost, but for none that was closed', async () => {
  const application = await running('--again');
  killBrowsers(application);
  await says(application, 'open again');
  expect(await ended(application)).toBe(0);
  // One "again" only: the lost window gets a successor, which closes itself and gets none.
  expect(application.said.filter((line) => /again|last/.test(line))).toEqual(['open again', 'last closed']);
});

test('an application that still works after its last window opens another one for a later start', async () => {
  const application = await running('--works');
  await says(application, 'window closed');
  // This start hands over and ends, which makes the first application open its window. When that
  // window closes, the promise given to `stayFor` resolves and the application can end.
  expect(await ended(start(application.folder))).toBe(0);
  expect(await ended(application)).toBe(0);
  const ends = application.said.filter((line) => /later|last/.test(line));
  expect(ends).toEqual(['open for a later start', 'last closed']);
});

test('at the end of a session, when the browser is ended as well, no other window opens', async () => {
  const application = await running('--stays', '--again');
  application.process.kill('SIGTERM');
  // Waits until the ending is under way; `--stays` keeps the window there, so the browser is
  // killed in the middle of it. Despite `--again` this loss must not open a window.
  await says(application, 'changes kept');
  killBrowsers(application);
  expect(await ended(application)).toBe(0);
  expect(application.said.at(-1)).toBe('last closed');
});

test('without a browser, a screen or a folder one sentence says what to do', async () => {
  // Node itself is started by its full path, so it runs without PATH. The first case lacks the
  // screen too, and the missing browser is what gets told.
  const nowhere = { PATH: '/nowhere', VANTELLE_BROWSER: '' };
  const missing = start(temporaryFolder(), [], { ...nowhere, DISPLAY: '' });
  expect(await ended(missing)).toBe(1);
  expect(missing.said).toEqual([
    expect.stringMatching(/^no-browser: Vantelle draws its window with Chromium.*Install one of them/),
  ]);
  const blind = start(temporaryFolder(), [], { DISPLAY: '', WAYLAND_DISPLAY: '' });
  expect(await ended(blind)).toBe(1);
  expect(blind.said).toEqual([expect.stringMatching(/^no-screen: Vantelle needs a screen/)]);
  // With a screen and no terminal the person reads it in a box.
  const homeless = start('/dev/null/settings');
  // `/dev/null` is no folder, so nothing can be created below it. The search fails until the box
  // is there, and `waitFor` repeats it.
  const box = (): string =>
    execFileSync('xdotool', ['search', '--onlyvisible', '--name', '^Vantelle$']).toString();
  const [window] = (await vi.waitFor(box, 20_000)).split('\n');
  // One `xdotool` call runs these commands in turn: focus, a short wait, then the key that closes
  // the box. The process ends only after that.
  execFileSync('xdotool', ['windowfocus', '--sync', window!, 'sleep', '0.3', 'key', 'Return']);
  expect(await ended(homeless)).toBe(1);
  expect(homeless.said).toEqual([expect.stringMatching(/^no-folder: .* Rename that file/)]);
});
