import { randomBytes } from 'node:crypto';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import type { WebSocket } from 'ws';
import type { WindowPage } from './browser/app-window.ts';
import { Browser } from './browser/browser.ts';
import type { BrowserPage } from './browser/browser-page.ts';
import { Listeners } from './connection/peer.ts';
import { DesktopError } from './desktop-error.ts';
import { findChromium } from './find-chromium.ts';
import { startLoopbackServer, type LoopbackServer } from './server/loopback-server.ts';
import { downloadsFolder, userDataFolder } from './system/folders.ts';
import type { Desktop, DesktopOptions, Page, PageOptions, WindowOptions } from './types.ts';

/** Null when the application already runs: it has received this run's link and come to the front. */
export async function startDesktop(options: DesktopOptions): Promise<Desktop | null> {
  const executable = findChromium();
  if (!executable)
    throw new DesktopError(
      'no-browser',
      `${options.name} draws its window with Chromium, Chrome or Edge, and none of them is installed. Install one and start ${options.name} again.`,
    );
  const host = new WindowHost(options, executable);
  await host.start();
  return host as unknown as Desktop;
}

class WindowHost {
  readonly folders: Desktop['folders'];
  readonly packaged: boolean;
  blockedRequests = 0;
  private readonly options: DesktopOptions;
  private readonly executable: string;
  private readonly key = randomBytes(32).toString('hex');
  private readonly pageScript: string;
  private readonly handlers = new Map<string, (...args: unknown[]) => unknown>();
  private readonly messages = new Listeners();
  private readonly events = new Listeners();
  private readonly profiles: string;
  private server!: LoopbackServer;
  private visible?: Promise<Browser>;
  private hidden?: Promise<Browser>;
  private readonly pages = new Set<BrowserPage>();

  constructor(options: DesktopOptions, executable: string) {
    this.options = options;
    this.executable = executable;
    this.packaged = options.packaged ?? false;
    this.folders = { userData: userDataFolder(options.packageName), downloads: downloadsFolder() };
    this.pageScript = fs.readFileSync(options.pageScript, 'utf8');
    this.profiles = options.toolRun
      ? fs.mkdtempSync(path.join(os.tmpdir(), 'vantelle-tool-'))
      : path.join(this.folders.userData, 'browser');
  }

  async start(): Promise<void> {
    const { name, assets, library } = this.options;
    this.server = await startLoopbackServer({
      key: this.key,
      blankPage: `<!doctype html><title>${name}</title><meta name="color-scheme" content="light dark">`,
      assets,
      library,
      pageFolder: (folder) => [...this.pages].find((page) => page.folder?.name === folder)?.folder?.path,
      connected: (socket, page) => this.connected(socket, page),
    });
    if (!this.options.toolRun) this.visible = this.launch(false);
  }

  async openWindow({ page: file, bridge, width, height }: WindowOptions): Promise<WindowPage> {
    this.visible ??= this.launch(false);
    const browser = await this.visible;
    const page = (await browser.findPage(() => true)) as WindowPage | undefined;
    if (!page) throw new DesktopError('page-gone', 'The window was closed before it had opened.');
    this.keep(page);
    page.answers = {
      invoke: (channel: string, ...args: unknown[]) => this.answer(channel, args),
      message: (message: string, ...args: unknown[]) => this.messages.emit(message, ...args),
    };
    await Promise.all([
      page.resize({ width, height }),
      page.protocol('Page.addScriptToEvaluateOnNewDocument', { source: fs.readFileSync(bridge, 'utf8') }),
    ]);
    await page.load(file);
    return page;
  }

  async openPage({ width, height, transparent }: PageOptions): Promise<Page> {
    this.hidden ??= this.launch(true);
    const browser = await this.hidden;
    const { targetId } = await browser.send('Target.createTarget', { url: 'about:blank', newWindow: true });
    const page = await browser.findPage(({ target }) => target === targetId);
    if (!page) throw new DesktopError('page-gone', 'The hidden page was closed before it had opened.');
    this.keep(page);
    const metrics = { width, height, deviceScaleFactor: 1, mobile: false };
    await page.protocol('Emulation.setDeviceMetricsOverride', metrics);
    const color = { r: 0, g: 0, b: 0, a: 0 };
    if (transparent) await page.protocol('Emulation.setDefaultBackgroundColorOverride', { color });
    return page;
  }

  handle(channel: string, handler: (...args: unknown[]) => unknown): void {
    if (this.handlers.has(channel)) throw new Error(`The channel ${channel} has a handler already.`);
    this.handlers.set(channel, handler);
  }

  onMessage(message: string, listener: (...args: unknown[]) => void): void {
    this.messages.add(message, listener);
  }

  onLastClosed(listener: () => void): void {
    this.events.add('last-closed', listener);
  }

  async quit(exitCode = 0): Promise<never> {
    const browsers = await Promise.all([this.visible, this.hidden]);
    await Promise.all(browsers.map(async (browser) => browser?.close()));
    this.server.close();
    process.exit(exitCode);
  }

  private answer(channel: string, args: unknown[]): unknown {
    const handler = this.handlers.get(channel);
    if (!handler) throw new Error(`Nothing answers ${channel}.`);
    return handler(...args);
  }

  private keep(page: BrowserPage): void {
    this.pages.add(page);
    page.on('closed', () => {
      this.pages.delete(page);
      if (this.pages.size === 0) this.events.emit('last-closed');
    });
  }

  private connected(socket: WebSocket, session: string): void {
    void Promise.all([this.visible, this.hidden]).then((browsers) => {
      const page = browsers.map((browser) => browser?.pages.get(session)).find(Boolean);
      if (page) page.connect(socket);
      else socket.terminate();
    });
  }

  private launch(headless: boolean): Promise<Browser> {
    return Browser.launch({
      executable: this.executable,
      name: this.options.name,
      profile: path.join(this.profiles, headless ? 'hidden' : 'window'),
      proxyPort: this.server.port,
      key: this.key,
      pageScript: this.pageScript,
      headless,
      blocked: () => {
        this.blockedRequests++;
      },
      exited: () => {
        if (headless) this.hidden = undefined;
        else this.visible = undefined;
      },
    });
  }
}
