import { Component, computed, inject, input } from '@angular/core';
import type { ChatPicture } from '@vantelle/host-bridge';
import { Icon } from '../../controls/icons/icon.component.ts';
import { Chats } from './chats.ts';
import { folded, type Lines } from './conversation.ts';

/** What was said and done about a design. */
@Component({
  selector: 'pellu-chat-lines',
  imports: [Icon],
  templateUrl: './chat-lines.component.html',
  styleUrl: './chat-lines.component.css',
})
export class ChatLines {
  readonly design = input.required<string>();
  readonly lines = input.required<Lines>();
  readonly isWorking = input(false);
  protected readonly chats = inject(Chats);
  protected readonly rows = computed(() => folded(this.lines()));

  protected labelOf({ added, placed }: ChatPicture): string {
    if (added) return 'On the page';
    return placed ? 'Add another copy' : 'Put on the page';
  }
}
