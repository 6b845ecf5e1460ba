import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { Channels } from './channels.ts';
import { Listeners } from './connection/peer.ts';
import { DesktopError } from './desktop-error.ts';
import { findChromium } from './find-chromium.ts';
import { PageHost } from './page-host.ts';
import { systemClipboard } from './system/clipboard.ts';
import { nativeDialogs } from './system/dialogs.ts';
import { downloadsFolder, userDataFolder } from './system/folders.ts';
import { linkAmong, registerLinks } from './system/links.ts';
import { systemSecrets } from './system/secrets.ts';
import { systemShell } from './system/shell.ts';
import { becomeOnlyRun, type SingleRun } from './system/single-run.ts';
import { startWorker } from './system/worker-process.ts';
import type { Desktop, DesktopOptions } from './types.ts';

/** How long the end may take. What still runs then goes with this process. */
const LAST_PATIENCE = 10_000;

/**
 * Null when the application already runs: it has received this run's link and come to the front. What keeps it from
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
  const userData = userDataFolder(options.packageName);
  const links = new Links(linkAmong(process.argv.slice(2), options.linkScheme));
  const run = await onlyRun(options, userData, links);
  if (!run) return null;

  const channels = new Channels();
  const temporary = options.toolRun
    ? fs.mkdtempSync(path.join(os.tmpdir(), `${options.linkScheme}-tool-`))
    : undefined;
  const pages = await PageHost.start({
    ...options,
    executable,
    profiles: temporary ?? path.join(userData, 'browser'),
    answers: {
      ...channels.answers(),
      'text-menu': (click) => options.textMenu(click),
      'open-link': (address: unknown) => {
        if (options.mayLeave(String(address))) return systemShell.openAddress(String(address));
      },
    },
  });
  endOnSignals(pages);
  links.onArrival = () => void pages.windows[0]?.focus().catch(() => {});
  if (!options.toolRun) {
    pages.warmUp();
    registerLinks(options.name, options.linkScheme).catch((error) =>
      console.warn(`Links of ${options.linkScheme}: can't open this application:`, error),
    );
  }

  const downloads = downloadsFolder();
  return {
    folders: { userData, downloads },
    packaged: options.packaged ?? false,
    get blockedRequests() {
      return pages.blockedRequests;
    },
    dialogs: nativeDialogs(options.name, downloads),
    clipboard: systemClipboard((expression) => pages.runUnseen(expression)),
    shell: systemShell,
    secrets: systemSecrets(options.packageName, options.toolRun),
    engine: () => pages.engine(),
    openWindow: (window) => pages.openWindow(window),
    openPage: (page) => pages.openPage(page),
    startWorker,
    handle: (channel, handler) => channels.handle(channel, handler),
    onMessage: (message, listener) => channels.onMessage(message, listener),
    broadcast(event, value) {
      for (const window of pages.windows) window.send(event, value);
    },
    onLink: (listener) => links.listen(listener),
    onLastClosed: (listener) => pages.onLastClosed(listener),
    async quit(exitCode = 0) {
      await Promise.race([pages.end(), sleep(LAST_PATIENCE)]);
      if (temporary) fs.rmSync(temporary, { recursive: true, force: true, maxRetries: 5 });
      run.release();
      process.exit(exitCode);
    },
  };
}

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
function endOnSignals(pages: PageHost): void {
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const)
    process.once(signal, () => {
      pages.closeAll();
      setTimeout(() => process.exit(1), LAST_PATIENCE).unref();
    });
}

/** A tool run waits for nobody and keeps nobody waiting. */
async function onlyRun(
  options: DesktopOptions,
  userData: string,
  links: Links,
): Promise<SingleRun | undefined> {
  if (options.toolRun) return { release() {} };
  const library = fs.existsSync(options.library)
    ? fs.realpathSync(options.library)
    : path.resolve(options.library);
  const run = await becomeOnlyRun(userData, library, links.first ?? '', (link) => links.arrive(link));
  if (run !== 'busy') return run;
  throw new DesktopError(
    'still-closing',
    `${options.name} is still running but doesn't answer. Wait a moment, or end it, and start ${options.name} again.`,
  );
}

/** Links wait until somebody listens. */
class Links {
  readonly first?: string;
  onArrival = (): void => {};
  private readonly waiting: string[] = [];
  private readonly listeners = new Listeners();
  private heard = false;

  constructor(first?: string) {
    this.first = first;
    if (first) this.waiting.push(first);
  }

  /** A later start has handed over its link, or nothing but the wish to see the application. */
  arrive(link: string): void {
    this.onArrival();
    if (!link) return;
    if (this.heard) this.listeners.emit('link', link);
    else this.waiting.push(link);
  }

  listen(listener: (link: string) => void): void {
    this.heard = true;
    this.listeners.add('link', (link) => listener(String(link)));
    for (const link of this.waiting.splice(0)) this.listeners.emit('link', link);
  }
}
