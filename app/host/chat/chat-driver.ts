import { record, text, type UnknownRecord } from '@vantelle/design-format';
import type { ChatAccount, ChatEvent, ChatStatus } from '@vantelle/host-bridge';
import type { ServerEntry } from '../ai/connectors/settings-file.ts';
import { Account } from './account.ts';
import { Conversations } from './conversations.ts';
import type { ProgramLink, ProgramTalk } from './program-link.ts';
import { Programs } from './programs.ts';
import { startProgram, type ChatFolders } from './start-program.ts';
import { turnNews } from './turn-events.ts';
import { turnInput } from './turn-input.ts';

/** The program has so long to stop when it is asked to; then it is ended. */
const STOP_MS = 10_000;

/** All that the program may ask for is refused: it has the design's tools, and needs nothing else. */
const REFUSALS: Record<string, UnknownRecord> = {
  'item/commandExecution/requestApproval': { decision: 'decline' },
  'item/fileChange/requestApproval': { decision: 'decline' },
  execCommandApproval: { decision: 'abort' },
  applyPatchApproval: { decision: 'abort' },
  'mcpServer/elicitation/request': { action: 'decline', content: null },
};

export interface ChatOptions {
  programs: Programs;
  folders: ChatFolders;
  /** The server of the design's tools, asked for at every start of the program. */
  tools(): Promise<ServerEntry>;
  onEvent(event: ChatEvent): void;
  version: string;
  log(text: string): void;
}

export interface ChatMessage {
  design: string;
  words: string;
  /** Paths of pictures. */
  files: string[];
  /** The conversation that was kept for the design. */
  saved: string | null;
}

/** The work on one message. */
interface Turn {
  design: string;
  thread: string | null;
  id: string | null;
  /** Set once the person wants it to stop: when it is given up waiting for. */
  stopping: NodeJS.Timeout | null;
}

/** Leads the assistant's program: one that runs when it is needed, and one message at a time. */
export class ChatDriver {
  readonly #options: ChatOptions;
  readonly #account = new Account();
  readonly #conversations: Conversations;
  #starting: Promise<ProgramLink> | null = null;
  #link: ProgramLink | null = null;
  #turn: Turn | null = null;

  constructor(options: ChatOptions) {
    this.#options = options;
    this.#conversations = new Conversations(options.folders.work, options.log);
  }

  /** The design whose message is being worked on. */
  get workingOn(): string | null {
    return this.#turn?.design ?? null;
  }

  async status(): Promise<ChatStatus> {
    const installed = this.#link !== null || this.#options.programs.usable().length > 0;
    if (installed) await this.#ready();
    return { installed, account: this.#account.current, workingOn: this.workingOn };
  }

  signIn = async (open: (address: string) => Promise<void>): Promise<ChatAccount | null> =>
    this.#account.signIn(await this.#ready(), open);

  cancelSignIn = (): Promise<void> => this.#account.cancel(this.#link);

  async signOut(): Promise<void> {
    const link = await this.#ready();
    await link.request('account/logout');
    this.#conversations.forgetAll();
    await this.#account.read(link);
  }

  /** Hands a message over and answers its conversation. What comes of it arrives as events. */
  async send({ design, words, files, saved }: ChatMessage): Promise<string> {
    const link = await this.#ready();
    if (!this.#account.current) throw new Error('Sign in with ChatGPT first.');
    if (this.#turn) throw new Error('ChatGPT is still working on the last message.');
    const turn: Turn = { design, thread: null, id: null, stopping: null };
    this.#turn = turn;
    try {
      turn.thread = await this.#conversations.get(link, design, saved);
      await link.request('turn/start', { threadId: turn.thread, input: turnInput(words, files) });
      return turn.thread;
    } catch (failure) {
      if (this.#turn === turn) this.#endTurn();
      throw failure;
    }
  }

  /** Before the program has said that it began, it is stopped as soon as it does. */
  stop(): void {
    const turn = this.#turn;
    if (!turn || turn.stopping) return;
    turn.stopping = setTimeout(() => this.#link?.end(), STOP_MS);
    this.#interrupt(turn);
  }

  /** The next message about the design begins a new conversation. */
  startAnew(design: string, saved: string | null): void {
    const threadId = this.#conversations.forget(design) ?? saved;
    if (threadId && threadId !== this.#turn?.thread)
      this.#link?.request('thread/delete', { threadId }).catch(() => {});
  }

  #ready(): Promise<ProgramLink> {
    this.#starting ??= this.#start().catch((failure: unknown) => {
      this.#starting = null;
      throw failure;
    });
    return this.#starting;
  }

  async #start(): Promise<ProgramLink> {
    const { folders, tools, version, programs } = this.#options;
    const server = await tools();
    this.#link = await programs.startOne(async (program) => {
      const link = await startProgram(program, folders, server, version, this.#talkWith(program));
      await this.#account.read(link).catch((failure: unknown) => {
        link.end();
        throw failure;
      });
      return link;
    });
    return this.#link;
  }

  #talkWith(program: string): ProgramTalk {
    return {
      onNotice: (method, params) => this.#hear(method, params, program),
      answer: (method) => REFUSALS[method] ?? null,
      onExit: (code) => {
        // One that never came up leaves nothing behind.
        if (this.#link) this.#leave(code);
      },
      log: this.#options.log,
    };
  }

  #leave(code: number | null): void {
    this.#link = null;
    this.#starting = null;
    this.#conversations.forgetAll();
    this.#endTurn();
    this.#account.programIsGone();
    this.#options.onEvent({ kind: 'exit', code });
  }

  #hear(method: string, params: UnknownRecord, program: string): void {
    const news = turnNews(method, params);
    if (news) {
      const design = this.workingOn;
      if (news.kind === 'done') this.#endTurn();
      if (design !== null) this.#options.onEvent({ ...news, design });
    } else if (method === 'turn/started') this.#begun(text(record(params.turn).id));
    else if (method === 'account/login/completed') this.#account.finish(params);
    else if (method === 'account/updated') void this.#tellAccount();
    else if (method === 'mcpServer/startupStatus/updated') this.#checkTools(params, program);
    else if (method === 'error') {
      const message = text(record(params.error).message) || text(params.message);
      this.#options.onEvent({ kind: 'error', message: message || 'Codex reported an error.' });
    }
  }

  /** A program that doesn't get to the design's tools is too old for them: the next start takes another one. */
  #checkTools({ name, status, error }: UnknownRecord, program: string): void {
    if (name !== 'vantelle' || status !== 'failed') return;
    this.#options.log(`${program} can't use the design's tools: ${text(error)}`);
    this.#options.programs.ruleOut(program);
    this.#link?.end();
  }

  #begun(id: string): void {
    if (!this.#turn) return;
    this.#turn.id = id || this.#turn.id;
    if (this.#turn.stopping) this.#interrupt(this.#turn);
  }

  #interrupt({ thread, id }: Turn): void {
    if (thread && id) this.#link?.request('turn/interrupt', { threadId: thread, turnId: id }).catch(() => {});
  }

  #endTurn(): void {
    clearTimeout(this.#turn?.stopping ?? undefined);
    this.#turn = null;
  }

  async #tellAccount(): Promise<void> {
    if (!this.#link) return;
    const account = await this.#account.read(this.#link).catch(() => this.#account.current);
    this.#options.onEvent({ kind: 'account', account });
  }
}
