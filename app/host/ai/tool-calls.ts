import type { AppWindow } from '@vantelle/desktop';
import { record, text, type UnknownRecord } from '@vantelle/design-format/records';
import { OPEN_DOCUMENT, PICTURE_TOOLS, type ToolAnswer, type ToolCall } from '@vantelle/host-bridge';
import { tell, type HostContext } from '../../base/context.ts';
import { addTo } from '../files/add-to-library.ts';
import { asUploaded } from '../files/uploaded-picture.ts';
import { PictureFolders } from './picture-folders.ts';
import { carriesPicture, readPicture } from './read-picture.ts';
import { beyondLimits, emptyCall, givenArguments } from './tool-catalogue/given-arguments.ts';
import { toolNamed } from './tool-catalogue/index.ts';

/** Assistants give up after 60 seconds and would then ask for the same thing once more. */
const PATIENCE_MS = 50_000;

const TAKES_LONG = { error: 'This takes long. Call get_design before you try again.' };
const NO_WINDOW = {
  error: 'The window of Vantelle isn’t ready. Ask the person to open Vantelle, then try again.',
};

/** Who calls a tool, and for how long they wait. */
export interface Caller {
  /** The assistant's name, which the person sees. */
  client: string;
  /** The connection that it calls through, for programs that tell. */
  session?: string;
  /** The document that the call is about; with another one open it is refused. Without it, whichever is open. */
  design?: string;
  patienceMs?: number;
  /** Whether the picture that it names was given to it, so that nobody has to be asked. */
  isGiven?: boolean;
  /** Tells that the call was taken back. */
  signal?: AbortSignal;
}

type Order = Pick<ToolCall, 'client' | 'session' | 'design' | 'until'> & { signal?: AbortSignal };

const NOT_GIVEN = {
  refused: {
    error:
      'The person doesn’t let assistants use pictures from that folder. Use a picture that they chose for this, or one that you made. They can allow it under Settings › AI connection.',
  },
  asked: {
    error:
      'Vantelle is asking the person whether you may use pictures from that folder. Tell them to answer there, then try again.',
  },
};

const told = (failure: unknown): ToolAnswer => ({
  error: failure instanceof Error ? failure.message : String(failure),
});

/** The answer, or once the time is up a sentence that says so. */
async function inTime(answer: Promise<ToolAnswer>, ms: number): Promise<ToolAnswer> {
  const late = Promise.withResolvers<ToolAnswer>();
  const timer = setTimeout(() => late.resolve(TAKES_LONG), ms);
  try {
    return await Promise.race([answer, late.promise]);
  } finally {
    clearTimeout(timer);
  }
}

/** Hands the tool calls of every assistant to the editor window, one after the other. */
export class ToolCalls {
  readonly #host: HostContext;
  readonly folders: PictureFolders;
  #last: Promise<void> = Promise.resolve();
  #asked: { id: number; answer(given: ToolAnswer): void } | null = null;
  #sequence = 0;
  #isHeard = false;
  #watched: AppWindow | null = null;

  constructor(host: HostContext) {
    this.#host = host;
    this.folders = new PictureFolders(host);
    host.desktop.onMessage('ai:ready', () => {
      // A page that was loaded anew knows nothing of what its predecessor was asked.
      this.#windowIsGone();
      this.#isHeard = true;
    });
    host.desktop.onMessage('ai:result', (id, given) => {
      if (this.#asked?.id === id) this.#asked?.answer(record(given));
    });
  }

  /** Carries out a tool. Whatever goes wrong is answered as `{ error }`, a sentence for the assistant. */
  call(tool: string, args: UnknownRecord, caller: Caller): Promise<ToolAnswer> {
    const { client, session = '', design = null, patienceMs = PATIENCE_MS, signal, isGiven } = caller;
    const order = { client, session: session || client, design, until: Date.now() + patienceMs, signal };
    const before = this.#last;
    const answer = inTime(
      before.then(() => this.#carryOut(tool, args, order, isGiven)).catch(told),
      patienceMs,
    );
    this.#last = before.then(() => answer).then(() => {});
    return answer;
  }

  async #carryOut(tool: string, args: UnknownRecord, order: Order, isGiven?: boolean): Promise<ToolAnswer> {
    const definition = toolNamed(tool);
    if (!definition) return { error: `Unknown tool: ${tool}` };
    const given = givenArguments(definition, args);
    const refusal = emptyCall(definition, given) || beyondLimits(definition, given);
    if (refusal) return { error: refusal };
    const answer = await (PICTURE_TOOLS.has(tool) && carriesPicture(given.args)
      ? this.#withPicture(tool, given.args, order, isGiven)
      : this.#ask(tool, given.args, order));
    return answer.error || !given.unknown.length ? answer : { ...answer, ignored: given.unknown };
  }

  /** Stores the picture that an assistant hands over for the open document, which then gets the call. */
  async #withPicture(
    tool: string,
    args: UnknownRecord,
    order: Order,
    isGiven?: boolean,
  ): Promise<ToolAnswer> {
    const { path: _path, data: _data, ...rest } = args;
    const { bytes, mime, name, file } = await readPicture(args);
    const permission = file && !isGiven ? await this.folders.mayUse(file, order.client) : 'given';
    if (permission !== 'given') return NOT_GIVEN[permission];
    const open = await this.#ask(OPEN_DOCUMENT, {}, order);
    if (open.error) return open;
    const design = text(open.id);
    const { content, ext } = await asUploaded(this.#host, bytes, name);
    const { url } = await addTo(this.#host, design, content, { ext, source: 'upload', name });
    return this.#ask(tool, { ...rest, url, mime, name }, { ...order, design });
  }

  #ask(tool: string, args: UnknownRecord, { signal, ...order }: Order): Promise<ToolAnswer> {
    if (signal?.aborted || Date.now() >= order.until) return Promise.resolve(TAKES_LONG);
    if (!this.#isHeard || !this.#usableWindow()) return Promise.resolve(NO_WINDOW);
    const { promise, resolve } = Promise.withResolvers<ToolAnswer>();
    const id = ++this.#sequence;
    this.#asked = { id, answer: resolve };
    tell(this.#host, 'ai:call', { id, tool, args, ...order });
    return promise;
  }

  #usableWindow(): boolean {
    const window = this.#host.mainWindow;
    if (window && window !== this.#watched) {
      this.#watched = window;
      window.onGone(() => this.#windowIsGone());
    }
    return window?.usable ?? false;
  }

  #windowIsGone(): void {
    this.#isHeard = false;
    this.#asked?.answer(NO_WINDOW);
  }
}
