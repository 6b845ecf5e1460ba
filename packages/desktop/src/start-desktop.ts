import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import type { PageAnswers } from './browser/browser-page.ts';
import { snapFolder } from './browser/snap.ts';
import { Channels } from './channels.ts';
import { DesktopError } from './desktop-error.ts';
import { findChromium } from './find-chromium.ts';
import { PageHost } from './page-host.ts';
import { systemClipboard } from './system/clipboard.ts';
import { nativeDialogs } from './system/dialogs.ts';
import { downloadsFolder, libraryMark, userDataFolder } from './system/folders.ts';
import { linkAmong, LinkInbox, registerLinks } from './system/links.ts';
import { systemSecrets } from './system/secrets.ts';
import { systemShell } from './system/shell.ts';
import { becomeOnlyRun, type SingleRun } from './system/single-run.ts';
import { startWorker } from './system/worker-process.ts';
import type { Desktop, DesktopOptions, TextClick } from './types.ts';

/** How long the end may take. What still runs then goes with this process. */
const LAST_PATIENCE = 10_000;

/** How long windows may take to keep what was changed in them when the program is ended from outside. */
const CLOSING_PATIENCE = 5000;

/**
 * Null when the application already runs: it has received this run's link, or come to the front. What keeps it from
 * starting is a `DesktopError`, which the person has seen in a box when there is no terminal to read it in.
 */
export async function startDesktop(options: DesktopOptions): Promise<Desktop | null> {
  try {
    return await start(options);
  } catch (error) {
    if (error instanceof DesktopError && !options.toolRun && !process.stderr.isTTY && hasScreen())
      await nativeDialogs(options.name, '')
        .ask({ type: 'warning', message: error.message })
        .catch(() => {}); // the error itself says more
    throw error;
  }
}

async function start(options: DesktopOptions): Promise<Desktop | null> {
  const executable = findChromium();
  if (!executable) throw noBrowser(options.name);
  if (!options.toolRun && !hasScreen()) throw noScreen(options.name);
  const userData = options.userData ?? userDataFolder(options.packageName);
  const links = new LinkInbox(linkAmong(process.argv.slice(2), options.linkScheme));
  const shared = snapFolder(executable);
  const run = options.toolRun
    ? temporaryRun(options, shared)
    : await onlyRun(options, { userData, shared }, links);
  if (!run) return null;

  const channels = new Channels();
  const pages = await PageHost.start({
    ...options,
    executable,
    profiles: run.profiles,
    answers: { ...channels.answers(), ...windowAnswers(options) },
  });
  const end = async (exitCode: number): Promise<never> => {
    run.retire();
    await Promise.race([pages.end(), sleep(LAST_PATIENCE)]);
    run.release();
    process.exit(exitCode);
  };
  let ending: Promise<never> | undefined;
  // Ending closes the last window, which asks for the end once more.
  const quit = (exitCode = 0): Promise<never> => (ending ??= end(exitCode));
  endOnSignals(() => (options.toolRun ? void quit(1) : void pages.closeAll(CLOSING_PATIENCE)));
  reloadOnRequest(pages);
  if (!options.toolRun) {
    pages.warmUp();
    // What installs the application has told the system of it, and takes that back when it is removed.
    if (!options.packaged)
      registerLinks(options).catch((error) =>
        console.warn(`Links of ${options.linkScheme}: can't open this application:`, error),
      );
  }
  return {
    ...systemServices(options, userData, pages),
    ...pageServices(channels, pages, links),
    get blockedRequests() {
      return pages.blockedRequests;
    },
    quit,
  };
}

type SystemServices =
  | 'folders'
  | 'packaged'
  | 'dialogs'
  | 'wasChosen'
  | 'clipboard'
  | 'shell'
  | 'secrets'
  | 'startWorker'
  | 'makeFiles';

function systemServices(
  { name, packageName, packaged = false, toolRun }: DesktopOptions,
  userData: string,
  pages: PageHost,
): Pick<Desktop, SystemServices> {
  const downloads = downloadsFolder();
  const dialogs = nativeDialogs(name, downloads);
  const chosen = new Set<string>();
  return {
    folders: { userData, downloads },
    packaged,
    dialogs: {
      ...dialogs,
      async openFiles(options) {
        const files = await dialogs.openFiles(options);
        files?.forEach((file) => chosen.add(file));
        return files;
      },
    },
    wasChosen: (file) => chosen.has(file) || pages.hasFile(file),
    clipboard: systemClipboard((expression) => pages.runUnseen(expression)),
    shell: systemShell,
    secrets: systemSecrets(packageName, toolRun),
    startWorker,
    makeFiles: (find) => void (pages.findFile = find),
  };
}

function pageServices(
  channels: Channels,
  pages: PageHost,
  links: LinkInbox,
): Omit<Desktop, SystemServices | 'blockedRequests' | 'quit'> {
  return {
    engine: () => pages.engine(),
    openWindow: (options) => pages.openWindow(options),
    openPage: (options) => pages.openPage(options),
    handle: (channel, handler) => channels.handle(channel, handler),
    onMessage: (message, listener) => channels.onMessage(message, listener),
    broadcast(event, value) {
      for (const window of pages.windows) window.send(event, value);
    },
    onLink: (listener) => links.listen(listener),
    stayFor: (work) => pages.stayFor(work),
    onLastClosed: (listener) => pages.onLastClosed(listener),
    onWanted: (listener) => void (links.onArrival = listener),
    onLost: (listener) => void (pages.whenLost = listener),
  };
}

/** What a window's page asks for besides the application's own channels. */
const windowAnswers = ({ textMenu, mayLeave }: DesktopOptions): PageAnswers => ({
  'text-menu': (click: TextClick) => textMenu(click),
  'open-link': async (address: string) => {
    if (mayLeave(address)) await systemShell.openAddress(address);
  },
});

const noBrowser = (name: string): DesktopError =>
  new DesktopError(
    'no-browser',
    `${name} draws its window with Chromium, Google Chrome or Microsoft Edge, and none of them is installed. Install one of them, then start ${name} again.`,
  );

const noScreen = (name: string): DesktopError =>
  new DesktopError(
    'no-screen',
    `${name} needs a screen for its window, and this session has none. Start it from your desktop.`,
  );

const hasScreen = (): boolean =>
  process.platform !== 'linux' || Boolean(process.env.DISPLAY || process.env.WAYLAND_DISPLAY);

/** Ending the program from outside closes its windows, so that the application can put its things in order. */
function endOnSignals(end: () => void): void {
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const)
    process.once(signal, () => {
      end();
      setTimeout(() => process.exit(1), LAST_PATIENCE).unref();
    });
}

/** Whoever develops the application starts it from a program that rebuilds its pages, and tells when they are new. */
function reloadOnRequest(pages: PageHost): void {
  process.on('message', (message) => {
    if (message !== 'reload') return;
    for (const window of pages.windows) window.protocol('Page.reload').catch(() => {}); // it may be closing
  });
}

interface Run extends SingleRun {
  /** Where its browsers keep what pages store. */
  profiles: string;
}

/** A tool run waits for nobody, keeps nobody waiting and leaves nothing behind. */
function temporaryRun({ linkScheme }: DesktopOptions, shared = os.tmpdir()): Run {
  fs.mkdirSync(shared, { recursive: true });
  const profiles = fs.mkdtempSync(path.join(shared, `${linkScheme}-tool-`));
  return {
    profiles,
    retire() {},
    release: () => fs.rmSync(profiles, { recursive: true, force: true, maxRetries: 5 }),
  };
}

async function onlyRun(
  options: DesktopOptions,
  { userData, shared }: { userData: string; shared?: string },
  links: LinkInbox,
): Promise<Run | undefined> {
  makeWritable(options.name, userData);
  const mark = libraryMark(options.library, userData);
  const run = await becomeOnlyRun(userData, `run${mark}`, links.first ?? '', (link) => links.arrive(link));
  const profiles = shared ? path.join(shared, options.packageName) : userData;
  if (run !== 'busy') return run && { ...run, profiles: path.join(profiles, `browser${mark}`) };
  throw new DesktopError(
    'still-closing',
    `${options.name} is still running but doesn't answer. Wait a moment, or end it, and start ${options.name} again.`,
  );
}

const NOT_WRITABLE = 'you may not write there. Make that folder writable';
const IN_THE_WAY = 'a file has the name of that folder, or of one that it lies in. Rename that file';

const FOLDER_TROUBLE: Readonly<Record<string, string>> = {
  EACCES: NOT_WRITABLE,
  EPERM: NOT_WRITABLE,
  EROFS: NOT_WRITABLE,
  ENOTDIR: IN_THE_WAY,
  EEXIST: IN_THE_WAY,
  ENOSPC: 'the disk is full. Free some space',
};

function makeWritable(name: string, folder: string): void {
  try {
    fs.mkdirSync(folder, { recursive: true, mode: 0o700 });
    fs.accessSync(folder, fs.constants.W_OK);
    // It may be there already, open to all: designs, unsaved changes and the log are nobody else's.
    if (fs.statSync(folder).uid === process.getuid?.()) fs.chmodSync(folder, 0o700);
  } catch (error) {
    const { code, message } = error as NodeJS.ErrnoException;
    // The system's own words, without its code and the call that has failed.
    const reason = /^\w+: (.*?)(, \w+ '.*)?$/s.exec(message)?.[1] ?? message;
    const wayOut = FOLDER_TROUBLE[code ?? ''] ?? `${reason}. Make that folder writable`;
    throw new DesktopError(
      'no-folder',
      `${name} can't keep its settings in ${folder}: ${wayOut}, then start ${name} again.`,
    );
  }
}
