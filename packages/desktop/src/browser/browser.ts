// One browser process: a visible one for application windows, or a headless one for hidden pages.
import { spawn, type ChildProcess } from 'node:child_process';
import type { Readable, Writable } from 'node:stream';
import { DesktopError } from '../desktop-error.ts';
import { ASSETS, KEY_COOKIE, ORIGIN } from '../server/loopback-server.ts';
import { WindowPage } from './app-window.ts';
import { BrowserPage } from './browser-page.ts';
import { DebuggingPipe, type Parameters, type ProtocolEvent } from './debugging-pipe.ts';
import { browserSwitches, prepareProfile } from './switches.ts';

export interface BrowserOptions {
  executable: string;
  name: string;
  profile: string;
  proxyPort: number;
  key: string;
  pageScript: string;
  headless: boolean;
  /** A page has asked for something outside. */
  blocked(): void;
  exited(): void;
}

/** Granted without a question; every other permission is refused. */
const PERMISSIONS = ['localFonts', 'clipboardReadWrite', 'clipboardSanitizedWrite'];
const LAST_WORDS = 4000;

export class Browser {
  /** By session. */
  readonly pages = new Map<string, BrowserPage>();
  readonly exited: Promise<void>;
  private readonly process: ChildProcess;
  private readonly pipe: DebuggingPipe;
  private readonly options: BrowserOptions;
  private lastWords = '';
  private readonly arrivals = new Set<(page: BrowserPage) => void>();

  private constructor(options: BrowserOptions) {
    this.options = options;
    prepareProfile(options.profile);
    const own = options.headless ? ['--headless=new', '--no-startup-window'] : [`--app=${ORIGIN}/`];
    const switches = browserSwitches(options.name, options.profile, options.proxyPort);
    this.process = spawn(options.executable, [...switches, ...own], {
      stdio: ['ignore', 'ignore', 'pipe', 'pipe', 'pipe'],
    });
    const [, , errors, output, input] = this.process.stdio as [null, null, Readable, Writable, Readable];
    errors.on('data', (text: Buffer) => (this.lastWords = (this.lastWords + text).slice(-LAST_WORDS)));
    this.pipe = new DebuggingPipe(output, input, (event) => this.hear(event));
    this.exited = new Promise<void>((resolve) => {
      this.process.once('exit', () => resolve());
      this.process.once('error', (error) => {
        this.lastWords += error.message;
        resolve();
      });
    }).then(() => this.end());
  }

  /** Starts the browser; it settles once the browser takes commands. */
  static async launch(options: BrowserOptions): Promise<Browser> {
    const browser = new Browser(options);
    const cookie = { name: KEY_COOKIE, value: options.key, url: ORIGIN, httpOnly: true, sameSite: 'Strict' };
    try {
      await Promise.all([
        browser.send('Storage.setCookies', { cookies: [cookie] }),
        browser.send('Target.setAutoAttach', {
          autoAttach: true,
          waitForDebuggerOnStart: true,
          flatten: true,
        }),
        browser.send('Browser.grantPermissions', { origin: ORIGIN, permissions: PERMISSIONS }),
        browser.send('Browser.setDownloadBehavior', { behavior: 'deny' }), // the host saves files
      ]);
      return browser;
    } catch {
      await browser.exited;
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

  /** Runs an expression in a page that belongs to no window, with everything that a focused page may do. */
  async runUnseen(expression: string): Promise<unknown> {
    const { targetId } = await this.send('Target.createTarget', { url: 'about:blank', hidden: true });
    try {
      const { sessionId } = await this.send('Target.attachToTarget', { targetId, flatten: true });
      await this.send('Page.navigate', { url: `${ORIGIN}/` }, sessionId);
      await this.send('Emulation.setFocusEmulationEnabled', { enabled: true }, sessionId);
      const { result, exceptionDetails } = await this.send(
        'Runtime.evaluate',
        { expression, awaitPromise: true, returnByValue: true, userGesture: true },
        sessionId,
      );
      if (exceptionDetails) throw new Error(exceptionDetails.exception?.description ?? exceptionDetails.text);
      return result.value;
    } finally {
      await this.send('Target.closeTarget', { targetId }).catch(() => {});
    }
  }

  /** Closes every page and ends the process; what the pages stored is kept. */
  async close(): Promise<void> {
    await this.send('Browser.close').catch(() => {});
    const timer = setTimeout(() => this.process.kill('SIGKILL'), 5000);
    await this.exited;
    clearTimeout(timer);
  }

  private end(): void {
    for (const page of this.pages.values()) page.end();
    this.pages.clear();
    this.options.exited();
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
  private setUp({ sessionId, targetInfo, waitingForDebugger }: any): void {
    const send = (method: string, params?: Parameters): void =>
      void this.send(method, params, sessionId).catch(() => {}); // it may have gone already
    send('Fetch.enable', { patterns: [{ urlPattern: 'pellu:*' }, { urlPattern: 'http*' }] });
    send('Target.setAutoAttach', { autoAttach: true, waitForDebuggerOnStart: true, flatten: true });
    if (targetInfo.type === 'page') {
      const Kind = this.options.headless ? BrowserPage : WindowPage;
      const page = new Kind(this, sessionId, targetInfo.targetId, this.options.headless);
      this.pages.set(sessionId, page);
      send('Page.enable');
      send('Page.setLifecycleEventsEnabled', { enabled: true });
      send('Inspector.enable');
      const setup = page.setup();
      send('Page.addScriptToEvaluateOnNewDocument', {
        source: `${this.options.pageScript};setUpPage(${JSON.stringify(setup)})`,
      });
      for (const look of this.arrivals) look(page);
    }
    if (waitingForDebugger) send('Runtime.runIfWaitingForDebugger');
  }

  /** Our own pages pass, `pellu://` pictures of styles are sent on to them, anything else is cancelled and counted. */
  private route({ requestId, request }: any, session: string): void {
    const url = new URL(request.url);
    const answer = (method: string, params: Parameters = {}): void =>
      void this.send(method, { requestId, ...params }, session).catch(() => {});
    if (url.origin === ORIGIN) answer('Fetch.continueRequest');
    else if (url.protocol === 'pellu:')
      answer('Fetch.continueRequest', { url: ASSETS + url.host + url.pathname + url.search });
    else {
      this.options.blocked();
      answer('Fetch.failRequest', { errorReason: 'Aborted' }); // another reason would put an error page into the window
    }
  }
}
