import { randomBytes } from 'node:crypto';
import path from 'node:path';
import { text, type UnknownRecord } from '@vantelle/design-format';
import type { ChatAvailable, ChatEvent, ToolAnswer } from '@vantelle/host-bridge';
import { serverEntry, type ServerEntry } from '../ai/connectors/settings-file.ts';
import { ToolServer } from '../ai/tool-server.ts';
import type { Caller } from '../ai/tool-calls.ts';
import type { HostContext } from '../../base/context.ts';
import { redact } from '../../base/redact.ts';
import { ChatDriver } from './chat-driver.ts';
import { ChatPictures, withThumb } from './chat-pictures.ts';
import { findPrograms } from './find-program.ts';
import type { ChatHistory } from './history.ts';
import { ProgramInstaller } from './program-installer.ts';
import { Programs } from './programs.ts';
import type { ChatFolders } from './start-program.ts';

/** Carries a tool call out in the open document. */
export type CallInDesign = (tool: string, args: UnknownRecord, caller: Caller) => Promise<ToolAnswer>;

/** The assistant's name, as the person knows it. */
const CLIENT = 'ChatGPT';
/** The program waits 90 seconds for a tool. */
const PATIENCE_MS = 80_000;

/** Of one line that the program says. */
const MOST_LOGGED = 400;

/** What pictures are called in the library, where the program gives them no name. */
const PICTURE_NAME = 'Picture from the chat';

const NOT_GIVEN = {
  error:
    'That file was not given to this chat. Use a picture that the person attached to a message, or make one.',
};

/** The chat of this run: its program, the server of the design's tools that only this program knows, and its files. */
export class HostChat {
  readonly folders: ChatFolders;
  readonly pictures: ChatPictures;
  readonly installer: ProgramInstaller;
  readonly driver: ChatDriver;
  readonly #host: HostContext;
  readonly #history: ChatHistory;
  readonly #call: CallInDesign;
  readonly #programs: Programs;
  readonly #key = randomBytes(32).toString('hex');
  readonly #server: ToolServer;
  #telling: Promise<void> = Promise.resolve();

  constructor(host: HostContext, history: ChatHistory, call: CallInDesign) {
    const { userData } = host.desktop.folders;
    const { version, log } = host;
    this.#host = host;
    this.#history = history;
    this.#call = call;
    this.folders = {
      home: process.env.PELLU_CODEX_HOME || path.join(userData, 'codex'),
      work: path.join(userData, 'codex-work'),
    };
    this.pictures = new ChatPictures(this.folders);
    this.installer = new ProgramInstaller(path.join(userData, 'codex-program'));
    this.#programs = new Programs(() => findPrograms({ installed: this.installer.installed() }));
    this.#server = new ToolServer({ key: () => this.#key, call: this.#callTool, version });
    this.driver = new ChatDriver({
      programs: this.#programs,
      folders: this.folders,
      tools: this.#tools,
      onEvent: this.tell,
      version,
      log(said) {
        if (said) log.write('LOG', '[codex]', redact(said).slice(0, MOST_LOGGED));
      },
    });
  }

  available(): ChatAvailable {
    const installed = this.#programs.usable().length > 0;
    const download = this.installer.installed() ? null : this.installer.download();
    return { installed, outdated: this.#programs.onlyOld(), download };
  }

  /** Tells every window, in the order in which things happen. */
  tell = (event: ChatEvent): void => {
    if (event.kind === 'image' && event.path) this.#keepPicture(event.design, event.path);
    this.#telling = this.#telling
      .then(() => withThumb(event))
      .then((told) => this.#host.desktop.broadcast('chat:event', told));
  };

  /** The program names the page that signs the person in. */
  openSignIn = async (address: string): Promise<void> => {
    if (URL.parse(address)?.protocol !== 'https:') throw new Error('Codex gave no page to sign in at.');
    await this.#host.desktop.shell.openAddress(address);
  };

  async install(): Promise<void> {
    await this.installer.install((progress) => this.tell({ kind: 'install', ...progress }));
  }

  async placePicture(design: string, file: string): Promise<void> {
    if (!this.pictures.isMade(file)) throw new Error('That picture is not one of this chat.');
    const picture = { path: file, name: PICTURE_NAME };
    // The person puts it there themselves, on the page that they see.
    const { error } = await this.#call('add_image', picture, { client: '', design, isGiven: true });
    if (error) throw new Error(text(error));
  }

  #tools = async (): Promise<ServerEntry> => serverEntry(await this.#server.start(0), this.#key);

  /** The program works on the design that the message was about, and gets no other files of the person's. */
  #callTool = async (
    tool: string,
    args: UnknownRecord,
    { signal }: { signal: AbortSignal },
  ): Promise<unknown> => {
    const file = text(args.path).trim();
    if (file && !this.pictures.mayUse(file)) return NOT_GIVEN;
    const design = this.driver.workingOn;
    if (design === null) return { error: 'The person has stopped this. Wait for their next message.' };
    const named = file ? { name: PICTURE_NAME, ...args } : args;
    const caller = { client: CLIENT, design, patienceMs: PATIENCE_MS, signal, isGiven: true };
    return this.#call(tool, named, caller);
  };

  #keepPicture(design: string, file: string): void {
    this.pictures.add(file);
    const { pictures } = this.#history.read(design);
    if (!pictures.includes(file)) this.#history.write(design, { pictures: [...pictures, file] });
  }
}
