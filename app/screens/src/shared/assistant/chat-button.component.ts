import { Component, inject } from '@angular/core';
import { ChatPlace } from './chat-place.ts';

/** Opens the chat beside the open document, and closes it. */
@Component({
  selector: 'pellu-chat-button',
  template: `
    @if (place.isOffered()) {
      <button
        type="button"
        class="button quiet"
        title="Ask ChatGPT for changes"
        [attr.aria-pressed]="place.isOpen()"
        (click)="place.toggle()"
      >
        ChatGPT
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
