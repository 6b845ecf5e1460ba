/*
 * Offers sharing where the host knows links and a design is open, and waits while an export runs.
 * The id goes to the dialog twice: as the source of the link, and as the design to send as a file.
 */
import { Component, inject } from '@angular/core';
import { OpenWorks } from '../../services/open-work/open-works.ts';
import { WindowState } from '../../services/window/window-state.ts';
import { Sharing } from './open-sharing.ts';

/** Shares the open design as a link. */
@Component({
  selector: 'pellu-share-button',
  template: `
    @if (sharing.isOffered && works.currentId(); as id) {
      <button type="button" class="button quiet" [disabled]="state.exporting()" (click)="share(id)">
        Share
      </button>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class ShareButton {
  protected readonly sharing = inject(Sharing);
  protected readonly works = inject(OpenWorks);
  protected readonly state = inject(WindowState);

  protected share(id: string): void {
    const name = this.works.currentName() ?? '';
    void this.sharing.open({ source: { kind: 'design', id }, name, designId: id });
  }
}
