import { randomBytes } from 'node:crypto';
import type { FileHandle } from 'node:fs/promises';
import path from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import type { WebSocket } from 'ws';
import { WindowPage } from './browser/app-window.ts';
import { Browser } from './browser/browser.ts';
import { followConsole } from './browser/console-texts.ts';
import type { BrowserPage, PageAnswers } from './browser/browser-page.ts';
import { Listeners } from './connection/peer.ts';
import { DesktopError } from './desktop-error.ts';
import { FirstPage } from './first-page.ts';
import { holdFiles } from './server/held-files.ts';
import { startLoopbackServer, type LoopbackServer } from './server/loopback-server.ts';
import type { DesktopOptions, FindFile, PageOptions, WindowOptions } from './types.ts';

export interface PageHostOptions extends Pick<
  DesktopOptions,
  'name' | 'assets' | 'library' | 'mayLoad' | 'fileType' | 'pageScript' | 'bridgeScript' | 'replaceable'
> {
  executable: string;
  /** Holds one profile for the windows and one for the hidden pages. */
  profiles: string;
  /** What a window's page may ask for. */
  answers: PageAnswers;
}

/** The browser of the windows, and the one of the hidden pages. */
type BrowserKind = 'window' | 'hidden';

/** After its last page the hidden browser waits this long for the next one. */
const HIDDEN_REST = 60_000;

const closedEarly = (): DesktopError =>
  new DesktopError('page-gone', 'The window was closed before it had opened.');

/** Windows and hidden pages, the two browsers behind them, and the server that feeds them. */
export class PageHost {
  blockedRequests = 0;
  /** Makes files that pages ask for. */
  findFile: FindFile = () => null;
  /** Hears that the windows have gone with their browser, in place of a last one that was closed. */
  whenLost?: () => void;
  private readonly options: PageHostOptions;
  private readonly key = randomBytes(32).toString('hex');
  private readonly events = new Listeners();
  private readonly pages = new Set<BrowserPage>();
  private readonly firstPage = new FirstPage();
  private readonly held = new Map<string, FileHandle>();
  private server!: LoopbackServer;
  /** Those that run or are starting. */
  private readonly browsers: Partial<Record<BrowserKind, Promise<Browser>>> = {};
  /** The browser of the last window. */
  private shown?: Browser;
  private rest?: NodeJS.Timeout;
  /** How much is under way that the application stays for, also without a page. */
  private underWay = 0;
  private spare?: { browser: Browser; page: Promise<BrowserPage> };

  private constructor(options: PageHostOptions) {
    this.options = options;
  }

  static async start(options: PageHostOptions): Promise<PageHost> {
    const host = new PageHost(options);
    const { name, assets, library, mayLoad, fileType } = options;
    host.server = await startLoopbackServer({
      key: host.key,
      blankPage: `<!doctype html><title>${name}</title><meta name="color-scheme" content="light dark">`,
      firstPage: host.firstPage,
      assets,
      library,
      mayLoad,
      fileType,
      findFile: (address, folder) => host.findFile(address, host.isHidden(folder) ? 'hidden' : 'window'),
      pageFolder: (folder) => [...host.pages].find((page) => page.folder?.name === folder)?.folder?.path,
      held: host.held,
      connected: (socket, page) => void host.connected(socket, page),
    });
    return host;
  }

  get windows(): WindowPage[] {
    return [...this.pages].filter((page) => page instanceof WindowPage);
  }

  /** Whether it is a hidden page that came from a folder. */
  private isHidden(folder: string): boolean {
    return this.pages.values().some((page) => page.folder?.name === folder && !(page instanceof WindowPage));
  }

  /** Whether one of the pages was given this file by the person. */
  hasFile(file: string): boolean {
    return this.pages.values().some((page) => page.givenFiles.has(file));
  }

  /** Starts the browser of the windows while the application still prepares itself. */
  warmUp(): void {
    this.browser('window').catch(() => {}); // the first window tells
  }

  async openWindow({ page: file, title, width, height }: WindowOptions): Promise<WindowPage> {
    this.underWay++;
    const { browser, page } = await this.newWindow().finally(() => this.underWay--);
    this.keep(page);
    page.serve(this.options.answers);
    await Promise.all([
      page.takePlace(browser.windowPlace ?? { width, height }),
      page.load(file, this.firstPage),
    ]).catch((failure) => {
      throw page.closed ? closedEarly() : failure;
    });
    if (!browser.windowPlace) page.stayOnScreen({ width, height }).catch(() => {}); // it may have closed
    this.hold().catch((error) => console.warn('An update would disturb the open pages:', error));
    page.evaluate(`document.title ||= ${JSON.stringify(title)}`).catch(() => {});
    return page;
  }

  private async newWindow(): Promise<{ browser: Browser; page: WindowPage }> {
    // A browser whose last window was closed ends, or stays without one.
    if (this.windows.length === 0) await this.shown?.close();
    const browser = await this.browser('window');
    if (this.windows.length > 0) await browser.addWindow();
    const page = (await browser.findPage((one) => !this.pages.has(one))) as WindowPage | undefined;
    if (!page) throw closedEarly();
    this.shown = browser;
    return { browser, page };
  }

  /** Once the window stands, so that it needn't wait for it. */
  private async hold(): Promise<void> {
    if (this.held.size === 0) await holdFiles(this.options.replaceable ?? [], this.held);
  }

  async openPage({ width, height, transparent, onConsole, profile }: PageOptions): Promise<BrowserPage> {
    clearTimeout(this.rest);
    const browser = await this.browser('hidden');
    const page = profile ? await browser.newPage(profile) : await this.takeSpare(browser);
    this.keep(page);
    const metrics = { width, height, deviceScaleFactor: 1, mobile: false };
    await page.protocol('Emulation.setDeviceMetricsOverride', metrics);
    const color = { r: 0, g: 0, b: 0, a: 0 };
    if (transparent) await page.protocol('Emulation.setDefaultBackgroundColorOverride', { color });
    if (onConsole) await followConsole(page, onConsole);
    return page;
  }

  /** Reaches the system's clipboard: through the window that the person is in, or else a page made for it, which takes longer. */
  async runUnseen(expression: string): Promise<unknown> {
    for (const window of this.windows) {
      const done = window.usable && (await window.runApart(expression));
      if (done) return done.value;
    }
    const browser = await (this.browsers.window ?? this.browser('hidden'));
    return browser.runUnseen(expression);
  }

  async engine(): Promise<string> {
    const browser = await (this.browsers.window ?? this.browser('hidden'));
    const { product } = await browser.send('Browser.getVersion');
    return product.replace('/', ' ');
  }

  /**
   * Closes every window as if the person had done it, so that each keeps what was changed in it. One that still holds
   * itself open after that time goes all the same, as hidden pages do.
   */
  async closeAll(patience: number): Promise<void> {
    this.whenLost = undefined; // the browser may be ended as well, and needs no successor
    this.underWay = -Infinity; // nothing is waited for any more
    if (this.pages.size === 0) return this.events.emit('last-closed');
    const closed = this.windows.map((window) => {
      window.protocol('Page.close').catch(() => {}); // it may be closing already
      return new Promise<void>((resolve) => window.on('closed', resolve));
    });
    await Promise.race([Promise.all(closed), sleep(patience)]);
    for (const page of this.pages) page.close();
  }

  async stayFor<Result>(work: () => Promise<Result>): Promise<Result> {
    this.underWay++;
    try {
      return await work();
    } finally {
      this.underWay--;
      this.tellWhenOver();
    }
  }

  onLastClosed(listener: () => void): void {
    this.events.add('last-closed', listener);
  }

  private tellWhenOver(): void {
    if (this.pages.size === 0 && this.underWay <= 0) this.events.emit('last-closed');
  }

  /** Closes the browsers so that what the pages stored is kept. */
  async end(): Promise<void> {
    clearTimeout(this.rest);
    const closing = Object.values(this.browsers).map((browser) => browser.then((one) => one.close()));
    await Promise.allSettled(closing);
    this.server.close();
  }

  private keep(page: BrowserPage): void {
    this.pages.add(page);
    page.on('closed', () => {
      this.pages.delete(page);
      const isLost = page instanceof WindowPage && page.isLost;
      if (isLost && this.whenLost) {
        if (this.windows.length === 0) this.whenLost();
        return;
      }
      if (this.pages.size > this.windows.length) return;
      clearTimeout(this.rest);
      this.rest = setTimeout(() => void this.endHidden(), HIDDEN_REST).unref();
      this.tellWhenOver();
    });
  }

  /** Making a page takes longer than loading it, so the next one is made ahead. */
  private async takeSpare(browser: Browser): Promise<BrowserPage> {
    const spare = this.spare?.browser === browser ? this.spare.page : undefined;
    this.spare = undefined; // two that ask at once must not get the same page
    const made = await spare;
    const page = made && !made.closed ? made : await browser.newPage();
    if (!this.spare) {
      const next = browser.newPage();
      next.catch(() => {}); // whoever takes it is told
      this.spare = { browser, page: next };
    }
    return page;
  }

  private async endHidden(): Promise<void> {
    if (this.pages.size > this.windows.length) return;
    const browser = this.browsers.hidden;
    // Whoever wants a page from now on gets a new browser.
    delete this.browsers.hidden;
    await browser?.then((one) => one.close()).catch(() => {});
  }

  private async connected(socket: WebSocket, session: string): Promise<void> {
    const page = [...this.pages].find((one) => one.session === session);
    if (page) page.connect(socket);
    else socket.terminate();
  }

  private browser(kind: BrowserKind): Promise<Browser> {
    return (this.browsers[kind] ??= this.launch(kind));
  }

  private launch(kind: BrowserKind): Promise<Browser> {
    const { executable, name, profiles, pageScript, bridgeScript } = this.options;
    const isHidden = kind === 'hidden';
    const forget = (): void => {
      // A later one may have taken its place already.
      if (this.browsers[kind] === browser) delete this.browsers[kind];
    };
    const browser = Browser.launch({
      executable,
      name,
      profile: path.join(profiles, kind),
      headless: isHidden,
      proxyPort: this.server.port,
      key: this.key,
      pageScript,
      bridgeScript: isHidden ? '' : bridgeScript,
      blocked: () => {
        this.blockedRequests++;
      },
      exited: forget,
    });
    browser.catch(forget);
    return browser;
  }
}
