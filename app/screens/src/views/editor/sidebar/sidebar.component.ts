import { Component, computed, inject, Injector } from '@angular/core';
import { ChatPlace } from '../../../shared/assistant/index.ts';
import type { Services } from '../../../services/host/services.ts';
import { SideBar } from '../../../shared/side-bar/side-bar.component.ts';
import { narrow } from '../../../controls/narrow.ts';
import { OpenPanel } from './open-panel.ts';

/** Everything that can go onto a page. */
@Component({
  selector: 'pellu-sidebar',
  imports: [SideBar],
  template: `
    <pellu-side-bar
      name="Add to the page"
      [class.below]="narrow()"
      [panels]="offered()"
      [open]="open.tab()"
      [guest]="chat.guestOf('editor')"
      (guestLeft)="chat.isOpen.set(false)"
      (openChange)="show($event)"
    />
  `,
  styles: `
    :host {
      display: flex;
      min-width: 0;
      min-height: 0;
    }
  `,
})
export class Sidebar {
  readonly #injector = inject(Injector);
  readonly #get: Services = (type) => this.#injector.get(type);
  protected readonly narrow = narrow;
  protected readonly open = inject(OpenPanel);
  protected readonly chat = inject(ChatPlace);
  protected readonly offered = computed(() =>
    this.open.panels().filter(({ offered }) => offered?.(this.#get) ?? true),
  );

  protected show(tab: string | null): void {
    if (tab) this.open.open(tab);
    else this.open.close();
  }
}
