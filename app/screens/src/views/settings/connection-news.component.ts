import { Component, input } from '@angular/core';
import { Icon } from '../../controls/icons/icon.component.ts';
import type { ConnectionNews } from './connection-news.ts';

/** The line under a connection's controls. */
@Component({
  selector: 'pellu-connection-news',
  imports: [Icon],
  template: `
    <p role="status" [class.trouble]="!news().current().isGood">
      @if (news().current().text; as text) {
        <pellu-icon [name]="news().current().isGood ? 'check' : 'close'" [size]="14" /> {{ text }}
      }
    </p>
  `,
})
export class ConnectionNewsLine {
  readonly news = input.required<ConnectionNews>();
}
