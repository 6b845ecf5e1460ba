import { setTimeout as sleep } from 'node:timers/promises';
import type { WebSocket } from 'ws';
import { PLACE, type HostRequest, type Outcome, type PageRequest } from '../connection/channels.ts';
import { MessageReader } from '../connection/message-codec.ts';
import { Listeners, Peer } from '../connection/peer.ts';
import { DesktopError } from '../desktop-error.ts';
import type { FirstPage } from '../first-page.ts';
import type { PageSetup } from '../page/index.ts';
import { ASSETS, NEW_WINDOW, ORIGIN } from '../server/loopback-server.ts';
import type { Page, PrintOptions, Size } from '../types.ts';
import type { Browser } from './browser.ts';
import type { Parameters } from './debugging-pipe.ts';
import { pageAddress, type PageFolder } from './page-address.ts';
import { printPage } from './print-page.ts';

/** What the host answers to a page; hidden pages get none of the application's channels. */
export type PageAnswers = Partial<Record<PageRequest, (...args: any[]) => unknown>>;

const LONGEST_PREPARATION = 300;

/** One page of a browser, driven over its debugging session and its own connection. */
export class BrowserPage implements Page {
  readonly target: string;
  answers: PageAnswers = {};
  folder?: PageFolder;
  /** What the host has loaded: the page can't leave it by itself. */
  address = NEW_WINDOW;
  /** Settles once the page's documents get the key and the scripts of the application. */
  prepared: Promise<unknown> = Promise.resolve();
  closed = false;
  crashed = false;
  /** Files that were dropped on the page or chosen in it, whose paths it has asked for. */
  readonly givenFiles = new Set<string>();
  protected readonly browser: Browser;
  readonly session: string;
  private readonly hidden: boolean;
  private readonly events = new Listeners();
  private readonly kept = new Map<number, unknown>();
  private nextKept = 0;
  private loadedDocument?: string;
  /** The address of the document that it shows. */
  private shown = '';
  private peer?: Peer;
  private connected = Promise.withResolvers<void>();
  private lost = notYetLost();

  constructor(browser: Browser, session: string, target: string, hidden: boolean) {
    this.browser = browser;
    this.session = session;
    this.target = target;
    this.hidden = hidden;
  }

  setup(): PageSetup {
    const connection = `${ORIGIN.replace('http', 'ws')}/connection?page=${this.session}`;
    return { origin: ORIGIN, assets: ASSETS, connection, visible: !this.hidden };
  }

  protocol(method: string, params: object = {}): Promise<any> {
    return this.browser.send(method, params as Parameters, this.session);
  }

  onProtocol(listener: (method: string, params: unknown) => void): void {
    this.events.add('protocol', (method, params) => listener(String(method), params));
  }

  /** "gone" stands for closed or crashed; "close-refused" says that the page holds its window open. */
  on(event: 'gone' | 'closed' | 'crashed' | 'close-refused', listener: () => void): void {
    this.events.add(event, listener);
  }

  /** Whether a request may replace the page's document: it loads again, or a new window asks for its first one. */
  mayLoad(address: string): boolean {
    return address === this.address || (address === NEW_WINDOW && this.shown !== this.address);
  }

  async load(target: string, first?: FirstPage): Promise<void> {
    const { address, fragment, folder } = pageAddress(target);
    Object.assign(this, { address, folder });
    this.recover();
    this.connected = Promise.withResolvers();
    const before = this.peer;
    const isThere = first?.isOpen && (await this.unlessLost(this.loadFirst(address, fragment, first)));
    if (!isThere) await this.unlessLost(this.navigate(address + fragment, target));
    if (folder && (!this.peer || this.peer === before)) await this.unlessLost(this.connection(target));
    this.protocol('Page.resetNavigationHistory').catch(() => {}); // no way back to the page before
  }

  async evaluate<T>(expression: string): Promise<T> {
    const place = `globalThis[Symbol.for(${JSON.stringify(PLACE)})]`;
    const { result, exceptionDetails } = await this.protocol('Runtime.evaluate', {
      expression: `${place}.outcome(async () => (${expression}\n))`,
      awaitPromise: true,
      returnByValue: true,
      userGesture: true,
    });
    if (exceptionDetails) throw new Error(exceptionDetails.exception?.description ?? exceptionDetails.text);
    return this.valueOf(result.value) as T;
  }

  async call<T>(name: string, ...args: unknown[]): Promise<T> {
    if (this.peer) return this.peer.call('call' satisfies HostRequest, [name, args]);
    return this.evaluate(`globalThis[${JSON.stringify(name)}](...${JSON.stringify(args)})`);
  }

  async capture(size?: Size): Promise<Uint8Array> {
    const area = size ?? (await this.evaluate<Size>('({ width: innerWidth, height: innerHeight })'));
    const { data } = await this.protocol('Page.captureScreenshot', {
      format: 'png',
      clip: { x: 0, y: 0, scale: 1, ...area },
      captureBeyondViewport: size !== undefined, // it makes a visible window flicker
      optimizeForSpeed: true, // packing tightly takes a third of the time
    });
    return Buffer.from(data, 'base64');
  }

  print(options: PrintOptions): Promise<Uint8Array> {
    return printPage(this, options);
  }

  async workTimes(): Promise<Map<number, number>> {
    const { processInfo } = await this.browser.send('SystemInfo.getProcessInfo');
    return new Map(processInfo.map(({ id, cpuTime }: any) => [id, cpuTime * 1000]));
  }

  close(): void {
    if (this.closed) return;
    this.browser.send('Target.closeTarget', { targetId: this.target }).catch(() => {});
    this.end();
  }

  /** Tells the page something, as long as it listens. */
  tell(request: HostRequest, ...args: unknown[]): void {
    this.peer?.tell(request, args);
  }

  /** Asks the page over its connection. */
  ask<T>(request: HostRequest, ...args: unknown[]): Promise<T> {
    return this.peer?.call<T>(request, args) ?? Promise.reject(gone());
  }

  /** The page's own script has opened its connection. */
  connect(socket: WebSocket): void {
    const peer = new Peer({
      // The socket keeps bytes until they are sent, while their owner may use them again.
      post: (frame) => socket.send(typeof frame === 'string' ? frame : Buffer.from(frame)),
      answer: (request, args) => this.answer(request, args),
      hear: (request, args) => void this.hearPage(request, args),
    });
    socket.on('message', (data: Buffer, binary: boolean) => {
      try {
        peer.receive(binary ? data : data.toString());
      } catch {
        socket.terminate(); // nothing that our own script says
      }
    });
    socket.on('error', () => socket.terminate());
    socket.on('close', () => {
      peer.close('The page has closed.');
      if (this.peer === peer) this.peer = undefined;
    });
    this.peer = peer;
    this.recover();
    this.connected.resolve();
  }

  private recover(): void {
    if (this.crashed) this.lost = notYetLost();
    this.crashed = false;
  }

  hear(method: string, params: any): void {
    if (method === 'Inspector.targetCrashed') this.lose('crashed');
    else if (method === 'Page.frameNavigated' && params.frame.id === this.target)
      this.shown = params.frame.url;
    else if (method === 'Page.lifecycleEvent' && params.name === 'load') this.documentLoaded(params);
    else if (method === 'Page.javascriptDialogOpening') this.answerDialog(params.type);
    this.events.emit('protocol', method, params);
  }

  /** The page has gone for good. */
  end(): void {
    if (this.closed) return;
    this.closed = true;
    this.lose('closed');
  }

  private lose(how: 'closed' | 'crashed'): void {
    this.crashed = how === 'crashed';
    this.browser.failSession(this.session, `the page has ${how}`);
    this.peer?.close(`The page has ${how}.`);
    this.peer = undefined;
    this.lost.reject(gone());
    this.events.emit('gone');
    this.events.emit(how);
  }

  /** Nobody waits for it, so a failure is only told to the log. */
  private async hearPage(request: string, args: unknown[]): Promise<void> {
    try {
      await this.answer(request, args);
    } catch (error) {
      console.error(`What a page asked for (${request}) failed:`, error);
    }
  }

  private answer(request: string, args: unknown[]): unknown {
    if (request === 'keep') {
      this.kept.set(++this.nextKept, args[0]);
      return this.nextKept;
    }
    if (request === 'file-path') return this.filePath(Number(args[0]));
    const answer = this.answers[request as PageRequest];
    if (!answer) throw new Error('The host answers no such request.');
    return answer(...args);
  }

  /** The path on disk of a file that the page names. */
  private async filePath(id: number): Promise<string | null> {
    const expression = `globalThis[Symbol.for(${JSON.stringify(PLACE)})].files.get(${id})`;
    const { result } = await this.protocol('Runtime.evaluate', { expression });
    const { path: file } = await this.protocol('DOM.getFileInfo', { objectId: result.objectId });
    if (!file) return null;
    this.givenFiles.add(file);
    return file;
  }

  private valueOf(outcome: Outcome): unknown {
    if ('error' in outcome) {
      const error = new Error(outcome.error);
      error.stack = outcome.stack;
      throw error;
    }
    if ('kept' in outcome) {
      const value = this.kept.get(outcome.kept);
      this.kept.delete(outcome.kept);
      return value;
    }
    const [text, ...bytes] = outcome.frames as [string, ...string[]];
    const reader = new MessageReader();
    let whole = reader.take(text);
    for (const frame of bytes) whole = reader.take(Buffer.from(frame, 'base64'));
    return (whole!.message as { value: unknown }).value;
  }

  /** Answers a new window's own request with its page. False when the window shows an empty one already, or must. */
  private async loadFirst(address: string, fragment: string, first: FirstPage): Promise<boolean> {
    const isPrepared = this.prepared.then(() => true);
    // A browser that has begun to load takes our scripts only for the page after this one.
    if (!(await Promise.race([isPrepared, sleep(LONGEST_PREPARATION, false, { ref: false })]))) first.end();
    await isPrepared;
    if (!first.isOpen) return false;
    // The empty document that every window begins with tells that it has loaded too, sometimes late.
    const loaded = this.nextLoad(() => this.shown === address);
    first.send(address + fragment);
    await loaded;
    first.end();
    return true;
  }

  private async navigate(url: string, target: string): Promise<void> {
    // A page that has gone to another process by then would come without our scripts.
    await this.prepared;
    const { errorText, loaderId } = await this.protocol('Page.navigate', { url });
    if (errorText) throw new Error(`The page ${target} could not be loaded: ${errorText}`);
    if (loaderId) await this.hasLoaded(loaderId);
    else await this.reload(); // only the fragment was new
  }

  /** A page that the server refused never connects. */
  private async connection(target: string): Promise<void> {
    const status = await this.evaluate<number>(
      "performance.getEntriesByType('navigation')[0].responseStatus",
    );
    if (status >= 400) throw new Error(`The page ${target} could not be loaded: the answer was ${status}.`);
    await this.connected.promise;
  }

  private documentLoaded({ frameId, loaderId }: { frameId: string; loaderId: string }): void {
    if (frameId !== this.target) return; // a frame inside the page
    this.loadedDocument = loaderId;
    this.events.emit('load');
  }

  private hasLoaded(document: string): Promise<void> {
    if (this.loadedDocument === document) return Promise.resolve();
    return this.nextLoad(() => this.loadedDocument === document);
  }

  private async reload(): Promise<void> {
    const before = this.loadedDocument;
    const loaded = this.nextLoad(() => this.loadedDocument !== before);
    await this.protocol('Page.reload');
    await loaded;
  }

  private nextLoad(fits: () => boolean): Promise<void> {
    return new Promise((resolve) => {
      const stop = this.events.add('load', () => {
        if (!fits()) return;
        stop();
        resolve();
      });
    });
  }

  private unlessLost<T>(step: Promise<T>): Promise<T> {
    return Promise.race([step, this.lost.promise]);
  }

  /** Nobody sees a hidden page's questions; a window's own page asks before it lets itself be closed. */
  private answerDialog(type: string): void {
    if (type !== 'beforeunload' && !this.hidden) return;
    const accept = type !== 'beforeunload' || this.hidden;
    this.protocol('Page.handleJavaScriptDialog', { accept }).catch(() => {});
    if (!accept) this.events.emit('close-refused');
  }
}

/** Steps race against it; a loss that meets none of them is no error. */
function notYetLost(): PromiseWithResolvers<never> {
  const lost = Promise.withResolvers<never>();
  lost.promise.catch(() => {});
  return lost;
}

const gone = (): DesktopError => new DesktopError('page-gone', 'The page has closed or crashed.');
