import { effect, inject, Injectable, Injector, type ProviderToken } from '@angular/core';
import type { ToolAnswer, ToolCall } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../host/platform.ts';
import { OpenWorks } from '../open-work/open-works.ts';
import { WindowState, type View } from '../window/window-state.ts';

/** What AI assistants can do with the documents of a view. */
export interface ToolSet {
  /** Refuses with a whole sentence for the assistant, before anything has changed. */
  run(call: ToolCall): ToolAnswer | Promise<ToolAnswer>;
  /** The person asks the chat for something about what they see now. */
  asked?(): void;
}

type Load = () => Promise<ProviderToken<ToolSet>>;

/** How long the line about an assistant's change stays. */
const READING_MS = 6000;

/** Hands the tool calls of AI assistants to whatever document is open, one after the other. */
@Injectable({ providedIn: 'root' })
export class ToolCalls {
  readonly #works = inject(OpenWorks);
  readonly #state = inject(WindowState);
  readonly #injector = inject(Injector);
  readonly #sets = new Map<View, Load>();
  /** The names of the documents that were worked on, by their ids. */
  readonly #names = new Map<string, string>();
  #last: Promise<unknown> = Promise.resolve();

  constructor() {
    effect(() => {
      const id = this.#works.current()?.openId();
      const name = this.#works.currentName();
      if (id && name) this.#names.set(id, name);
    });
    inject(PLATFORM_BRIDGE).ai?.onCall?.((call) => this.#inTurn(call));
  }

  /** A view that holds open documents says what assistants can do with them. */
  offer(view: View, load: Load): void {
    this.#sets.set(view, load);
  }

  offers = (view: View): boolean => this.#sets.has(view);

  /** The person asks the chat for something: its calls are about what they see now, wherever they go meanwhile. */
  async personAsks(): Promise<void> {
    const view = this.#works.current()?.view;
    const tools = view && (await this.#sets.get(view)?.());
    if (tools) this.#injector.get(tools).asked?.();
  }

  /** Tells the person for a moment what an assistant did, such as “moved an element”. */
  tell(client: string, did: string, wayBack = 'Undo takes it back'): void {
    const isError = this.#state.statusTone() === 'error' && this.#state.status();
    if (!client || isError) return;
    this.#state.sayFor(READING_MS, `${client} ${did} · ${wayBack}`);
  }

  #inTurn(call: ToolCall): Promise<ToolAnswer> {
    const answer = this.#last.then(() => this.#run(call));
    this.#last = answer.catch(() => {});
    return answer;
  }

  async #run(call: ToolCall): Promise<ToolAnswer> {
    const view = this.#works.current()?.view;
    const tools = view && (await this.#sets.get(view)?.());
    const place = this.#works.current();
    // The person has gone on while the tools were loaded.
    if (place?.view !== view) return this.#run(call);
    const id = place?.openId();
    if (!id || !tools)
      throw new Error(
        'No design is open in Vantelle. Ask the person to open the design they want to change.',
      );
    if (call.design && call.design !== id) throw new Error(this.#goneFrom(call.design));
    return this.#injector.get(tools).run(call);
  }

  #goneFrom(id: string): string {
    const name = this.#names.get(id);
    return `The person has gone to another design. Ask them to open ${name ? `“${name}”` : 'yours'} again.`;
  }
}
