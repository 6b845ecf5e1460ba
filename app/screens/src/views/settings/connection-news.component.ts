import { Component, input } from '@angular/core';
import type { ConnectionNews } from './connection-news.ts';

/** The line under a connection's controls. */
@Component({
  selector: 'pellu-connection-news',
  template: `
    <p role="status" [class.trouble]="!news().current().isGood">
      @if (news().current().text; as text) {
        {{ news().current().isGood ? '✓' : '✕' }} {{ text }}
      }
    </p>
  `,
})
export class ConnectionNewsLine {
  readonly news = input.required<ConnectionNews>();
}
