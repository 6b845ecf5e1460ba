import { inject, Injectable, Injector, signal } from '@angular/core';
import { Board, TOOL_PLACE, type Drag } from '../board/index.ts';
import type { CanvasTool, ToolRow } from './canvas-tool.ts';

/** The one tool that is in hand. Escape puts it down, before it lets go of what is chosen on the page. */
@Injectable({ providedIn: 'root' })
export class ToolInHand {
  /** What can be taken into the hand. The workspace brings it, since tools make way for others. */
  tools: readonly ToolRow[] = [];

  readonly #board = inject(Board);
  readonly #injector = inject(Injector);
  readonly #name = signal<string | null>(null);
  #tool: CanvasTool | null = null;
  /** Counts what was taken and put down. */
  #turn = 0;
  /** Ends when the tool in hand is let go, such as at the end of a stroke. */
  #press: PromiseWithResolvers<void> | null = null;
  /** What was taken last. */
  #wanted: object | null = null;

  /** The name of the tool in hand, in `CANVAS_TOOLS`; null for none. */
  readonly name = this.#name.asReadonly();

  constructor() {
    this.#board.presses.add((event) => this.#hear(event), TOOL_PLACE);
  }

  /** Takes a tool into the hand in place of the present one, which ends its stroke first. */
  async take(name: string, given?: unknown): Promise<void> {
    const row = this.tools.find((one) => one.name === name);
    if (!row) throw new Error(`The board has no tool “${name}”.`);
    const wanted = (this.#wanted = {});
    if (this.#press) await this.#press.promise;
    if (wanted !== this.#wanted) return;
    this.putDown();
    const turn = this.#turn;
    this.#name.set(name);
    const token = await row.load().catch((failure) => {
      if (turn === this.#turn) this.putDown();
      throw failure;
    });
    // The person may have gone on to something else while it was loading.
    if (turn !== this.#turn) return;
    const tool = this.#injector.get(token);
    this.#tool = tool;
    this.#board.cursor.set(tool.cursor ?? '');
    tool.enter?.(given);
  }

  putDown(): void {
    const tool = this.#tool;
    this.#turn++;
    this.#tool = null;
    this.#wanted = null;
    this.#letGo();
    this.#name.set(null);
    this.#board.cursor.set('');
    tool?.leave?.();
  }

  /** A tool that is put down during a press hears no more of it. */
  #hear(event: PointerEvent): Drag | null {
    const turn = this.#turn;
    const drag = this.#tool?.press?.(event);
    if (!drag) return null;
    if (turn === this.#turn) this.#press = Promise.withResolvers();
    return {
      move: (moved) => turn === this.#turn && drag.move?.(moved),
      end: (ended) => {
        if (turn !== this.#turn) return;
        drag.end?.(ended);
        this.#letGo();
      },
    };
  }

  #letGo(): void {
    this.#press?.resolve();
    this.#press = null;
  }

  /** What a key does while a tool is in hand; null when the commands have it. */
  key(event: KeyboardEvent): (() => unknown) | null {
    const taken = this.#tool?.key?.(event);
    if (taken) return taken;
    return event.key === 'Escape' && this.#name() !== null ? () => this.putDown() : null;
  }
}
