// One browser process: a visible one for application windows, or a headless one for hidden pages.
import { spawn, type ChildProcess } from 'node:child_process';
import type { Readable, Writable } from 'node:stream';
import { DesktopError } from '../desktop-error.ts';
import { ASSETS, BLANK, KEY_COOKIE, NEW_WINDOW, ORIGIN } from '../server/loopback-server.ts';
import { runProgram } from '../system/run-program.ts';
import type { PageOptions, Theme } from '../types.ts';
import { WindowPage } from './app-window.ts';
import { BrowserPage } from './browser-page.ts';
import { DebuggingPipe, type Parameters, type ProtocolEvent } from './debugging-pipe.ts';
import { firstTheme, keepTheme, systemTheme, themeEnvironment } from './first-theme.ts';
import { waitForProfile } from './profile-lock.ts';
import { placeSwitches, readWindowPlace, type WindowPlace } from './window-place.ts';
import { browserSwitches, prepareProfile } from './switches.ts';

export interface BrowserOptions {
  executable: string;
  name: string;
  profile: string;
  proxyPort: number;
  key: string;
  pageScript: string;
  /** For the application's own pages only. */
  bridgeScript: string;
  headless: boolean;
  /** A page has asked for something outside. */
  blocked(): void;
  exited(): void;
}

/** Granted without a question; every other permission is refused. */
const PERMISSIONS = ['localFonts', 'clipboardReadWrite', 'clipboardSanitizedWrite'];
const LAST_WORDS = 4000;
const LONGEST_START = 30_000;
const ATTACH = { autoAttach: true, waitForDebuggerOnStart: true, flatten: true };

type Send = (method: string, params?: Parameters) => void;
interface Attached {
  sessionId: string;
  targetInfo: { type: string; targetId: string; browserContextId: string; openerId?: string };
  waitingForDebugger: boolean;
}

/** The running browser with its pages, told what to do through a pipe. */
export class Browser {
  /** By session. */
  readonly pages = new Map<string, BrowserPage>();
  readonly exited: Promise<void>;
  /** Where the window has opened because the person has left it there. */
  readonly windowPlace?: WindowPlace;
  /** What its pages take for the computer's own theme. */
  private readonly theme: Theme;
  /** It has ended by itself, with pages that nobody has closed. */
  isLost = false;
  private isClosing = false;
  private readonly process: ChildProcess;
  private readonly pipe: DebuggingPipe;
  private readonly options: BrowserOptions;
  private lastWords = '';
  /** Profiles whose pages are no part of the application, by name. */
  private readonly free = new Map<string, string>();
  /** Windows that the application has asked for and that have not appeared yet. */
  private awaitedWindows = 1;
  private readonly arrivals = new Set<(page: BrowserPage) => void>();

  private constructor(options: BrowserOptions) {
    this.options = options;
    this.theme = options.headless ? 'system' : firstTheme(options.profile);
    this.windowPlace = readWindowPlace(prepareProfile(options.profile, this.theme));
    // Pictures are painted with the frame that they belong to: a capture would show the page before they are decoded.
    const own = options.headless
      ? ['--headless=new', '--no-startup-window', '--disable-checker-imaging']
      : [`--app=${NEW_WINDOW}`, ...(this.windowPlace ? placeSwitches(this.windowPlace) : [])];
    const switches = browserSwitches(options.name, options.profile, options.proxyPort);
    this.process = spawn(options.executable, [...switches, ...own], {
      stdio: ['ignore', 'ignore', 'pipe', 'pipe', 'pipe'],
      env: { ...process.env, ...themeEnvironment(this.theme) },
    });
    const [, , errors, output, input] = this.process.stdio as [null, null, Readable, Writable, Readable];
    errors.on('data', (text: Buffer) => (this.lastWords = (this.lastWords + text).slice(-LAST_WORDS)));
    this.pipe = new DebuggingPipe(output, input, (event) => this.hear(event));
    this.exited = new Promise<void>((resolve) => {
      this.process.once('exit', (code, signal) => {
        this.isLost = !this.isClosing && this.pages.size > 0;
        if (this.isLost)
          console.error(`${this.kind} has ended by itself (${signal ?? code}).`, this.lastWords);
        resolve();
      });
      this.process.once('error', (error) => {
        this.lastWords += error.message;
        resolve();
      });
    }).then(() => this.end());
  }

  /** Starts the browser; it settles once the browser takes commands. */
  static async launch(options: BrowserOptions): Promise<Browser> {
    await waitForProfile(options.profile);
    const browser = new Browser(options);
    const patience = setTimeout(() => browser.process.kill('SIGKILL'), LONGEST_START);
    try {
      await Promise.all([
        browser.send('Target.setAutoAttach', ATTACH),
        browser.send('Browser.grantPermissions', { origin: ORIGIN, permissions: PERMISSIONS }),
        browser.send('Browser.setDownloadBehavior', { behavior: 'deny' }), // the host saves files
      ]);
      clearTimeout(patience);
      return browser;
    } catch {
      await browser.exited;
      clearTimeout(patience);
      const reason = browser.lastWords.trim().split('\n').at(-1) ?? '';
      throw new DesktopError(
        'browser-failed',
        `${options.name} could not start the browser that draws its window (${options.executable}). ${reason}`.trim(),
      );
    }
  }

  send(method: string, params?: Parameters, session?: string): Promise<any> {
    return this.pipe.send(method, params, session);
  }

  /** Kept pages know their session; a step in one that has gone must not wait for ever. */
  failSession(session: string, reason: string): void {
    this.pipe.failSession(session, reason);
  }

  /** A window has taken another theme: the next start begins in it. */
  async takeTheme(theme: Theme, page: BrowserPage): Promise<void> {
    keepTheme(this.options.profile, theme);
    if (theme !== 'system' || this.theme === 'system') return;
    const features = [{ name: 'prefers-color-scheme', value: await systemTheme() }];
    await page.protocol('Emulation.setEmulatedMedia', { features });
  }

  /** Opens another window: a second start of the browser hands it to this one. */
  async addWindow(): Promise<void> {
    this.awaitedWindows++;
    const { executable, name, profile, proxyPort } = this.options;
    const switches = browserSwitches(name, profile, proxyPort).filter((one) => !one.includes('debugging'));
    await runProgram(executable, [...switches, `--app=${NEW_WINDOW}`]);
  }

  /** The page that fits, now or as soon as it appears; undefined once the browser has ended. */
  findPage(fits: (page: BrowserPage) => boolean): Promise<BrowserPage | undefined> {
    const here = [...this.pages.values()].find(fits);
    if (here) return Promise.resolve(here);
    const arrives = new Promise<BrowserPage>((resolve) => {
      const look = (page: BrowserPage): void => {
        if (!fits(page)) return;
        this.arrivals.delete(look);
        resolve(page);
      };
      this.arrivals.add(look);
    });
    return Promise.race([arrives, this.exited.then(() => undefined)]);
  }

  /** Makes a hidden page, still blank. It gets a window of its own, since a page behind another one draws no frames. */
  async newPage(profile?: PageOptions['profile']): Promise<BrowserPage> {
    const browserContextId = profile && (await this.freeProfile(profile));
    const target = { url: 'about:blank', newWindow: true, browserContextId };
    const { targetId } = await this.send('Target.createTarget', target);
    const page = await this.findPage((one) => one.target === targetId);
    if (!page) throw new DesktopError('page-gone', 'The hidden page was closed before it had opened.');
    return page;
  }

  /** Storage, cookies and downloads for pages that are no part of the application and may reach the network. */
  private async freeProfile({ name, downloads }: { name: string; downloads: string }): Promise<string> {
    let id = this.free.get(name);
    if (!id) {
      const context = { disposeOnDetach: true, proxyServer: 'direct://' };
      id = (await this.send('Target.createBrowserContext', context)).browserContextId as string;
      this.free.set(name, id);
    }
    const behavior = { behavior: 'allow', downloadPath: downloads, browserContextId: id };
    await this.send('Browser.setDownloadBehavior', behavior);
    return id;
  }

  /** Runs an expression in a page that belongs to no window, with everything that a focused page may do. */
  async runUnseen(expression: string): Promise<unknown> {
    const { targetId } = await this.send('Target.createTarget', { url: 'about:blank', hidden: true });
    try {
      const { sessionId } = await this.send('Target.attachToTarget', { targetId, flatten: true });
      await this.send('Page.navigate', { url: BLANK }, sessionId);
      await this.send('Emulation.setFocusEmulationEnabled', { enabled: true }, sessionId);
      return await this.evaluate(sessionId, expression);
    } finally {
      await this.send('Target.closeTarget', { targetId }).catch(() => {});
    }
  }

  /** Answers the awaited value as plain data. Without a context the expression runs among the page's own scripts. */
  async evaluate(session: string, expression: string, contextId?: number): Promise<unknown> {
    const wanted = { awaitPromise: true, returnByValue: true, userGesture: true };
    const parameters = { expression, contextId, ...wanted };
    const { result, exceptionDetails } = await this.send('Runtime.evaluate', parameters, session);
    if (exceptionDetails) throw new Error(exceptionDetails.exception?.description ?? exceptionDetails.text);
    return result.value;
  }

  /** Closes every page and ends the process; what the pages stored is kept. */
  async close(): Promise<void> {
    this.isClosing = true;
    await this.send('Browser.close').catch(() => {});
    const timer = setTimeout(() => this.process.kill('SIGKILL'), 5000);
    await this.exited;
    clearTimeout(timer);
  }

  private get kind(): string {
    return this.options.headless ? 'The browser of the hidden pages' : 'The browser of the windows';
  }

  private end(): void {
    // Whoever hears that a page has gone may want another one.
    this.options.exited();
    for (const page of this.pages.values()) page.end();
    this.pages.clear();
  }

  private hear({ method, params, sessionId = '' }: ProtocolEvent): void {
    const page = this.pages.get(sessionId);
    if (method === 'Target.attachedToTarget') this.setUp(params);
    else if (method === 'Fetch.requestPaused') this.route(params, sessionId);
    else if (method === 'Target.detachedFromTarget') {
      this.failSession(params.sessionId, 'the page has closed');
      this.pages.get(params.sessionId)?.end();
      this.pages.delete(params.sessionId);
    } else page?.hear(method, params);
  }

  /** Every page, frame and worker is set up before its first script runs. */
  private setUp({ sessionId, targetInfo, waitingForDebugger }: Attached): void {
    const send: Send = (method, params) => void this.send(method, params, sessionId).catch(() => {}); // it may have gone
    const isFree = this.free.values().some((id) => id === targetInfo.browserContextId);
    if (!isFree) send('Fetch.enable', { patterns: [{ urlPattern: 'pellu:*' }, { urlPattern: 'http*' }] });
    send('Target.setAutoAttach', ATTACH);
    if (targetInfo.type === 'page') {
      if (!isFree && !this.isWanted(targetInfo)) this.send('Target.closeTarget', targetInfo).catch(() => {});
      else this.setUpPage(sessionId, targetInfo.targetId, isFree, send);
    }
    if (waitingForDebugger) send('Runtime.runIfWaitingForDebugger');
  }

  /** Nothing that a page opens by itself stays inside the application. */
  private isWanted({ openerId }: Attached['targetInfo']): boolean {
    if (this.options.headless) return !openerId;
    return this.awaitedWindows > 0 && this.awaitedWindows-- > 0;
  }

  private setUpPage(session: string, target: string, isFree: boolean, send: Send): void {
    const { headless, key, pageScript, bridgeScript } = this.options;
    const Kind = headless ? BrowserPage : WindowPage;
    const page = new Kind(this, session, target, headless);
    this.pages.set(session, page);
    // Once per page: a browser without windows forgets its cookies.
    const cookie = { name: KEY_COOKIE, value: key, url: ORIGIN, httpOnly: true, sameSite: 'Strict' };
    const hasKey = isFree || this.send('Network.setCookie', cookie, session);
    send('Page.enable');
    send('Page.setLifecycleEventsEnabled', { enabled: true });
    send('Inspector.enable');
    const source = `${pageScript};setUpPage(${JSON.stringify(page.setup())});${bridgeScript}`;
    const script = { source, runImmediately: headless };
    const hasScript = this.send('Page.addScriptToEvaluateOnNewDocument', script, session);
    page.prepared = Promise.all([hasKey, hasScript]);
    page.prepared.catch(() => {}); // it may have gone
    for (const look of this.arrivals) look(page);
  }

  /** Our own files pass, `pellu://` pictures of styles are sent on to them, anything else is cancelled and counted. */
  private route({ requestId, request, frameId, resourceType }: PausedRequest, session: string): void {
    const { protocol, origin, host, pathname, search } = new URL(request.url);
    const answer = (method: string, params: Parameters = {}): void =>
      void this.send(method, { requestId, ...params }, session).catch(() => {});
    if (protocol === 'pellu:')
      return answer('Fetch.continueRequest', { url: ASSETS + host + pathname + search });
    const page = this.pages.get(session);
    const leaves = resourceType === 'Document' && frameId === page?.target;
    const isItsOwn = request.method === 'GET' && page?.mayLoad(request.url);
    if (origin === ORIGIN && (!leaves || isItsOwn)) return answer('Fetch.continueRequest');
    if (origin !== ORIGIN) this.options.blocked();
    answer('Fetch.failRequest', { errorReason: 'Aborted' }); // another reason would put an error page into the window
  }
}

interface PausedRequest {
  requestId: string;
  request: { url: string; method: string };
  frameId: string;
  resourceType: string;
}
