import { Channels } from './channels.ts';
import { copyMessage } from './connection/message-codec.ts';
import { Listeners } from './connection/peer.ts';
import type { AppWindow, Desktop, DialogOptions, FindFile, Page, Question, WindowOptions } from './types.ts';

/** What a test sees and steers of a desktop that draws nothing. */
export interface FakeDesktop extends Desktop {
  /** Calls a channel as a page does: the values travel as they would over the connection. */
  call<T>(channel: string, ...args: unknown[]): Promise<T>;
  /** Sends a message as a page does. */
  message(name: string, ...args: unknown[]): void;
  /** The file that the application makes for a private address, or null. */
  fileFor(address: string, asker?: 'window' | 'hidden'): Promise<string | null>;
  /** Starts the application once more, as a person does who sees no window. */
  startAgain(): void;
  /** Hands over a link as the operating system does. */
  followLink(link: string): void;
  /** Ends the windows as a browser does that ends by itself. */
  loseWindows(): void;
  /** What the windows were sent, in order. */
  readonly events: { event: string; value: unknown }[];
  /** The answers that the next dialogs give, in order; a dialog without one is cancelled. */
  readonly dialogAnswers: unknown[];
  /** The dialogs that were opened, in order. */
  readonly dialogsAsked: { kind: keyof Desktop['dialogs']; options: DialogOptions | Question }[];
  /** Files that no person has chosen; every other one counts as chosen. */
  readonly strangeFiles: string[];
  /** Addresses, files and folders that were handed to the system, in order. */
  readonly opened: string[];
  /** What the clipboard holds. */
  copied: { text?: string; picture?: Uint8Array; otherPicture?: Uint8Array; file?: string };
  /** The answers of the next menus, in order; a menu without one closes without a choice. */
  readonly menuAnswers: (string | null)[];
  /** The code that `quit` was called with. */
  exitCode?: number;
  /** The windows that are open. */
  readonly windows: FakeWindow[];
}

export interface FakeWindow extends AppWindow {
  readonly options: WindowOptions;
  usable: boolean;
  focused: number;
  /** Nobody can reach it any more. */
  end(): void;
}

const travel = (value: unknown): any => copyMessage({ value }).value;

const noPage = (what: string): never => {
  throw new Error(`The fake desktop has no pages: ${what} needs the real one.`);
};

const fakePage: Omit<Page, 'closed' | 'close'> = {
  load: async () => noPage('load'),
  evaluate: async () => noPage('evaluate'),
  call: async () => noPage('call'),
  capture: async () => noPage('capture'),
  print: async () => noPage('print'),
  workTimes: async () => noPage('workTimes'),
  protocol: async () => noPage('protocol'),
  onProtocol: () => noPage('onProtocol'),
};

/** A desktop in memory for tests of the host: channels can be called, dialogs answer as scripted, pages fail clearly. */
export function fakeDesktop(folders = { userData: '/user-data', downloads: '/downloads' }): FakeDesktop {
  const channels = new Channels();
  const own = new Listeners();
  let findFile: FindFile = () => null;
  const windows: FakeWindow[] = [];
  let underWay = 0;
  const tellWhenOver = (): void => {
    if (windows.length === 0 && underWay === 0) own.emit('last-closed');
  };

  const fake: FakeDesktop = {
    folders,
    packaged: false,
    blockedRequests: 0,
    events: [],
    dialogAnswers: [],
    dialogsAsked: [],
    strangeFiles: [],
    opened: [],
    copied: {},
    menuAnswers: [],
    windows,
    engine: async () => 'Fake 1.0',
    openWindow: async (options) => openWindow(options),
    openPage: async () => noPage('openPage'),
    startWorker: () => noPage('startWorker'),
    makeFiles: (find) => void (findFile = find),
    fileFor: async (address, asker = 'window') => findFile(new URL(address), asker),
    wasChosen: (file) => !fake.strangeFiles.includes(file),
    handle: (channel, handler) => channels.handle(channel, handler),
    onMessage: (message, listener) => channels.onMessage(message, listener),
    broadcast(event, value) {
      if (windows.length > 0) fake.events.push({ event, value: travel(value) });
    },
    onLink: (listener) => void own.add('link', (link) => listener(String(link))),
    async stayFor(work) {
      underWay++;
      try {
        return await work();
      } finally {
        underWay--;
        tellWhenOver();
      }
    },
    onLastClosed: (listener) => void own.add('last-closed', listener),
    onWanted: (listener) => void own.add('wanted', listener),
    onLost: (listener) => void own.add('lost', listener),
    async quit(exitCode = 0) {
      fake.exitCode ??= exitCode;
      return undefined as never;
    },
    call: async (channel, ...args) => travel(await channels.call(channel, args.map(travel))),
    message: (name, ...args) => channels.tell(name, args.map(travel)),
    startAgain: () => own.emit('wanted'),
    followLink: (link) => own.emit('link', link),
    loseWindows() {
      for (const window of windows.splice(0)) window.end();
      own.emit('lost');
    },
    dialogs: fakeDialogs(() => fake),
    ...fakeSystem(() => fake),
  };

  function openWindow(options: WindowOptions): FakeWindow {
    const gone = new Listeners();
    const window: FakeWindow = {
      ...fakePage,
      options,
      usable: true,
      focused: 0,
      get closed() {
        return !windows.includes(window);
      },
      send(event, value) {
        if (window.usable) fake.events.push({ event, value: travel(value) });
      },
      async focus() {
        window.focused++;
      },
      showMenu: async () => fake.menuAnswers.shift() ?? null,
      onGone: (listener) => void gone.add('gone', listener),
      end() {
        window.usable = false;
        gone.emit('gone');
      },
      close() {
        if (window.closed) return;
        windows.splice(windows.indexOf(window), 1);
        window.end();
        tellWhenOver();
      },
    };
    windows.push(window);
    return window;
  }

  return fake;
}

function fakeDialogs(fake: () => FakeDesktop): Desktop['dialogs'] {
  const answer =
    (kind: keyof Desktop['dialogs'], cancelled: (options: any) => unknown = () => null) =>
    async (options: DialogOptions | Question): Promise<any> => {
      fake().dialogsAsked.push({ kind, options });
      return fake().dialogAnswers.length > 0 ? fake().dialogAnswers.shift() : cancelled(options);
    };
  return {
    openFiles: answer('openFiles'),
    openFolder: answer('openFolder'),
    saveFile: answer('saveFile'),
    ask: answer(
      'ask',
      ({ cancelId, buttons }: Question) => cancelId ?? Math.max(0, (buttons?.length ?? 1) - 1),
    ),
  };
}

function fakeSystem(fake: () => FakeDesktop): Pick<Desktop, 'clipboard' | 'shell' | 'secrets'> {
  const open = async (target: string): Promise<void> => void fake().opened.push(target);
  return {
    clipboard: {
      readText: async () => fake().copied.text ?? '',
      writeText: async (text) => void (fake().copied = { text }),
      clear: async () => void (fake().copied = {}),
      holdsPicture: async () => !!fake().copied.picture,
      readPicture: async () => fake().copied.picture ?? null,
      writePicture: async (picture) => void (fake().copied = { picture }),
      otherPicture: async () => fake().copied.otherPicture ?? null,
      copiedFile: async () => fake().copied.file ?? null,
    },
    shell: { openAddress: open, openFile: open, reveal: open },
    secrets: {
      available: () => true,
      locked: () => false,
      damaged: () => false,
      encrypt: (text) => new TextEncoder().encode(`sealed:${btoa(encodeURIComponent(text))}`),
      decrypt(bytes) {
        const [seal, text] = new TextDecoder().decode(bytes).split(':');
        if (seal !== 'sealed' || text === undefined) throw new Error('These bytes were sealed elsewhere.');
        return decodeURIComponent(atob(text));
      },
    },
  };
}
