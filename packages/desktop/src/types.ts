export interface DesktopOptions {
  /** Visible name, also the class of the windows: "Vantelle". */
  name: string;
  /** Names the user-data folder. It never changes between releases. */
  packageName: string;
  /** Takes the place of the person's own user-data folder, for a run that must leave that alone. */
  userData?: string;
  /** Scheme of the links that the operating system hands over: "vantelle". */
  linkScheme: string;
  /** The file of its picture, for the system's task bar and menus. */
  icon?: string;
  /** A tool run: own empty page storage, secrets kept in memory only, and no wait for the running application. */
  toolRun: boolean;
  /** True for an installed application, false for a run from the sources. */
  packaged?: boolean;
  /** Folders of pages that an update may replace while the application is open. It goes on with what was there. */
  replaceable?: readonly string[];
  /** Folder behind `pellu://app/…`: the application's own pictures, fonts and sounds. */
  assets: string;
  /** Folder behind every other `pellu://` address. One application at a time works on it. */
  library: string;
  /**
   * Whether pages may load a file of the library, by its place in that folder ("assets/a.png"). Designs come from strangers
   * and may name any.
   */
  mayLoad(place: string): boolean;
  /** The content type of a file, by its name: pages get all files with it. */
  fileType(name: string): string;
  /** The text of the built `src/page/index.ts`, which every page runs before its own scripts. */
  pageScript: string;
  /** The text of the script that makes the bridge of a window's page. It runs next. */
  bridgeScript: string;
  /** Whether a link that a page opens may go to the system browser; any other link goes nowhere. */
  mayLeave(address: string): boolean;
  /** The menu for a right-click that no page has answered, or null for none. */
  textMenu(click: TextClick): MenuItem[] | null;
}

export interface Desktop {
  readonly folders: { userData: string; downloads: string };
  /** False for a run from the sources. */
  readonly packaged: boolean;
  /** Web requests of pages refused since the start. */
  readonly blockedRequests: number;
  readonly dialogs: Dialogs;
  readonly clipboard: Clipboard;
  readonly shell: Shell;
  readonly secrets: Secrets;

  /** Name and version of the page engine, for the log report. */
  engine(): Promise<string>;
  /** A visible window; it settles once the page has loaded with its bridge. */
  openWindow(options: WindowOptions): Promise<AppWindow>;
  /** A page that nobody sees. It draws at full speed and plays sound without a click. */
  openPage(options: PageOptions): Promise<Page>;
  /** A Node process for work that would hold up the host; it ends with the host at the latest. */
  startWorker(script: string, argument: string): WorkerProcess;

  /**
   * Lets the application answer private addresses with files that it makes when they are first asked for. For any other
   * address it gives null: then the page gets what lies there.
   */
  makeFiles(find: FindFile): void;

  /** Whether the person has chosen this file in a dialog, or dropped it on a window, since the start. */
  wasChosen(file: string): boolean;

  /** One handler a channel; a second one for the same channel is an error. */
  handle(channel: string, handler: (...args: unknown[]) => unknown): void;
  /** Messages that a window sends without waiting for an answer. */
  onMessage(message: string, listener: (...args: unknown[]) => void): void;
  /** An event for every open window. */
  broadcast(event: string, value: unknown): void;

  /** Links of the application's scheme, the one it was started with included. */
  onLink(listener: (link: string) => void): void;
  /** Does work that goes on without a window: the application counts as open until it is done. */
  stayFor<Result>(work: () => Promise<Result>): Promise<Result>;
  /** The last window, hidden pages included, has closed, and nothing is left that the application stays for. */
  onLastClosed(listener: () => void): void;
  /** A later start, which has ended, was to show the application. */
  onWanted(listener: () => void): void;
  /** The browser of the windows has ended by itself, with all of them. Whoever listens opens another one or quits. */
  onLost(listener: () => void): void;
  /** Closes the browsers so that the pages' storage is kept, then ends the process with the code of the first call. */
  quit(exitCode?: number): Promise<never>;
}

/** The file behind a `pellu://` address, or null. Some files lock up a page: of the hidden ones, others take the place. */
export type FindFile = (address: URL, asker: 'window' | 'hidden') => Promise<string | null> | null;

export interface PageOptions extends Size {
  /** See-through where the page draws nothing. */
  transparent?: boolean;
  onConsole?(text: string, level: string): void;
  /** For tests of published pages: storage, cookies and downloads of its own, and no request block. */
  profile?: { name: string; downloads: string };
}

export interface Page {
  readonly closed: boolean;
  /** Loads a file, a private address or a data address; settles when the document has loaded. */
  load(target: string): Promise<void>;
  /** Runs an expression in the page and answers its awaited value: plain data and byte arrays. */
  evaluate<T>(expression: string): Promise<T>;
  /** Calls a function of the page's window by name. Fails with the message that the page threw. */
  call<T>(name: string, ...args: unknown[]): Promise<T>;
  /** The page's area from its top left corner, as PNG. */
  capture(size?: Size): Promise<Uint8Array>;
  print(options: PrintOptions): Promise<Uint8Array>;
  /** How long each process of the page's browser has worked since it started, in milliseconds, by its number. */
  workTimes(): Promise<Map<number, number>>;
  /** One command of the page debugging protocol, for test harnesses. */
  protocol(method: string, params?: object): Promise<unknown>;
  onProtocol(listener: (method: string, params: unknown) => void): void;
  /** Ends the page at once, also in the middle of a step, which then fails. */
  close(): void;
}

/** The size is that of the first time; later on the window opens where the person has left it. */
export interface WindowOptions extends Size {
  /** The page's file, with a fragment where one is wanted. */
  page: string;
  /** For a page that names no title of its own. */
  title: string;
}

export interface AppWindow extends Page {
  /** False once the window is gone or its page has crashed. */
  readonly usable: boolean;
  /** Dropped silently when the window is gone. */
  send(event: string, value: unknown): void;
  /** Restores a minimised window and brings it to the front. */
  focus(): Promise<void>;
  /** The id of the chosen item, or null when the menu closed without a choice. */
  showMenu(items: MenuItem[], theme: Theme): Promise<string | null>;
  /**
   * The window has closed, or its page has crashed: nobody answers what it was asked. A crashed page is loaded again
   * into the same window.
   */
  onGone(listener: () => void): void;
}

export type Theme = 'light' | 'dark' | 'system';

export interface Dialogs {
  /** Null when cancelled, here and below. */
  openFiles(options: DialogOptions & { several?: boolean }): Promise<string[] | null>;
  openFolder(options: DialogOptions): Promise<string | null>;
  /** Asks before it replaces a file. */
  saveFile(options: DialogOptions & { fileName: string }): Promise<string | null>;
  /** For the time when no window can draw the question; answers the button's index. */
  ask(question: Question): Promise<number>;
}

export interface DialogOptions {
  title: string;
  /** Label of the button that accepts, where the system lets us set it. */
  button?: string;
  folder?: string;
  filters?: { name: string; extensions: string[] }[];
}

export interface Question {
  type?: 'info' | 'question' | 'warning';
  title?: string;
  message?: string;
  detail?: string;
  buttons?: string[];
  defaultId?: number;
  cancelId?: number;
}

export type MenuItem =
  | { separator: true }
  /** `keys`: the keys that do the same, as people read them. */
  | { label: string; enabled?: boolean; id: string; keys?: string }
  | { label: string; enabled?: boolean; role: EditRole }
  | { label: string; enabled?: boolean; items: MenuItem[] };

/** What a menu item does to the field or the text under the right-click. */
export type EditRole = 'cut' | 'copy' | 'paste' | 'selectAll';

export interface TextClick {
  editable: boolean;
  selectedText: string;
  canCut: boolean;
  canCopy: boolean;
  canPaste: boolean;
  canSelectAll?: boolean;
}

export interface Clipboard {
  readText(): Promise<string>;
  writeText(text: string): Promise<void>;
  clear(): Promise<void>;
  /** Whether there is a bitmap; quicker than reading it. */
  holdsPicture(): Promise<boolean>;
  /** The bitmap as PNG, or null. */
  readPicture(): Promise<Uint8Array | null>;
  writePicture(png: Uint8Array): Promise<void>;
  /** Linux: a picture that is there only as JPEG, WebP or GIF; null elsewhere, where each has a bitmap as well. */
  otherPicture(): Promise<Uint8Array | null>;
  /** macOS and Linux: the file that the file manager copied; null elsewhere. */
  copiedFile(): Promise<string | null>;
}

export interface Shell {
  openAddress(address: string): Promise<void>;
  /** Opens a file with its own program; fails with the system's reason. */
  openFile(file: string): Promise<void>;
  /** Shows a file or folder in the file manager. */
  reveal(path: string): Promise<void>;
}

/** Text sealed for this user on this computer. */
export interface Secrets {
  available(): boolean;
  /** Whether that is only because the person's key store is locked. */
  locked(): boolean;
  /** Whether that is only because a part of the application is missing. */
  damaged(): boolean;
  encrypt(text: string): Uint8Array;
  /** Fails for bytes sealed elsewhere. */
  decrypt(bytes: Uint8Array): string;
}

export interface WorkerProcess {
  /** Messages are plain data and may hold byte arrays. */
  post(message: unknown): void;
  onMessage(listener: (message: unknown) => void): void;
  /** The exit code, or the signal that ended the process. */
  onExit(listener: (code: number | string) => void): void;
  kill(): void;
}

export interface Size {
  width: number;
  height: number;
}

/** Inches. Backgrounds are printed, and the document's own page size goes first. */
export interface PrintOptions extends Size {
  margin?: number;
}
