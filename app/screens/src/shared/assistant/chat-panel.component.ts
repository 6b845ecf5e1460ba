import { Component, computed, effect, inject } from '@angular/core';
import { OpenWorks } from '../../services/open-work/open-works.ts';
import { WindowState } from '../../services/window/window-state.ts';
import { Icon } from '../../controls/icons/icon.component.ts';
import { ChatAccess } from './chat-access.ts';
import { ChatForm } from './chat-form.component.ts';
import { ChatLines } from './chat-lines.component.ts';
import { ChatPlace } from './chat-place.ts';
import { ChatSetup } from './chat-setup.component.ts';
import { Chats } from './chats.ts';
import { Drafts } from './drafts.ts';

const DESIGN = {
  what: 'ChatGPT works on the design that is open and checks the page after.',
  example: 'For example: change the name to Emma',
  wishes: ['Make the colours warmer', 'Add a line that says thank you', 'Find a drawing that goes with it'],
};

const VIDEO: typeof DESIGN = {
  what: 'ChatGPT works on the video that is open and checks the frame after.',
  example: 'For example: make the first text say Hello',
  wishes: ['Let the texts fade in', 'Make the title larger', 'Show the last text two seconds longer'],
};

/** The chat about the open document. */
@Component({
  selector: 'pellu-chat-panel',
  imports: [ChatForm, ChatLines, ChatSetup, Icon],
  templateUrl: './chat-panel.component.html',
  styleUrl: './chat-panel.component.css',
})
export class ChatPanel {
  readonly #chats = inject(Chats);
  readonly #drafts = inject(Drafts);
  readonly #state = inject(WindowState);
  protected readonly place = inject(ChatPlace);
  protected readonly access = inject(ChatAccess);
  protected readonly design = inject(OpenWorks).currentId;
  protected readonly words = computed(() => (this.#state.view() === 'video' ? VIDEO : DESIGN));
  protected readonly lines = computed(() => this.#chats.linesOf(this.design() ?? ''));
  protected readonly isWorking = computed(() => this.access.workingOn() !== null);
  protected readonly isElsewhere = computed(
    () => this.isWorking() && this.access.workingOn() !== this.design(),
  );
  protected readonly who = computed(() => {
    const account = this.access.account();
    return account && [account.email ?? 'Signed in', account.plan].filter(Boolean).join(' · ');
  });

  constructor() {
    // Much may have changed since it was closed.
    if (this.access.state() !== 'chat') void this.access.check();
    effect(() => {
      const design = this.design();
      if (design) void this.#chats.read(design);
    });
  }

  protected wish(text: string): void {
    this.#drafts.of(this.design()!).update((draft) => ({ ...draft, text }));
  }

  protected startAnew = (): Promise<void> => this.#chats.startAnew(this.design()!);
}
