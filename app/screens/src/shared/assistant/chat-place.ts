import { inject, Injectable, signal } from '@angular/core';
import { ToolCalls } from '../../services/tool-calls/tool-calls.ts';
import { WindowState, type View } from '../../services/window/window-state.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import type { SideGuest } from '../side-bar/side-bar.component.ts';

const CHAT: SideGuest = {
  label: 'ChatGPT',
  load: async () => (await import('./chat-panel.component.ts')).ChatPanel,
};

/** Whether the chat stands beside the open document. It takes the place of the side bar's panel. */
@Injectable({ providedIn: 'root' })
export class ChatPlace {
  readonly #state = inject(WindowState);
  readonly #tools = inject(ToolCalls);
  readonly #offered = Boolean(inject(PLATFORM_BRIDGE).chat?.send);
  readonly isOpen = signal(false);
  /** The person has just opened it, and goes on by writing. */
  isWanted = false;

  toggle(): void {
    this.isOpen.update((isOpen) => !isOpen);
    this.isWanted = this.isOpen();
  }

  /** Whether an assistant can do anything with what the window shows. */
  isOffered = (): boolean => this.#offered && this.#tools.offers(this.#state.view());

  /** What the side bar of a view shows in place of its panel: the editor stays behind the other views. */
  guestOf = (view: View): SideGuest | null =>
    this.isOpen() && this.isOffered() && this.#state.view() === view ? CHAT : null;
}
