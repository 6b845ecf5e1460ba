import { Component, inject } from '@angular/core';
import { Icon } from '../ui/icon.component.ts';
import { ChatPlace } from './chat-place.ts';

/** Opens the chat beside the open document, and closes it. */
@Component({
  selector: 'pellu-chat-button',
  imports: [Icon],
  template: `
    @if (place.isOffered()) {
      <button
        type="button"
        class="icon-button"
        title="ChatGPT — Ask for changes"
        [attr.aria-pressed]="place.isOpen()"
        (click)="place.toggle()"
      >
        <pellu-icon name="chat" [size]="20" />
      </button>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class ChatButton {
  protected readonly place = inject(ChatPlace);
}
