import { Component, computed, effect, inject, Injector, untracked } from '@angular/core';
import { ChatPlace } from '../../../shared/assistant/index.ts';
import type { Services } from '../../../services/host/services.ts';
import { SideBar } from '../../../shared/side-bar/side-bar.component.ts';
import { narrow } from '../../../controls/panels/narrow.ts';
import { FocusPanel } from '../inspector/focus-panel.ts';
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

  readonly #focus = inject(FocusPanel);

  constructor() {
    // In a narrow window the side bar has the inspector's place, too: whatever opens there comes into sight.
    effect(() => {
      if (this.#focus.panel() && untracked(narrow)) untracked(() => this.open.open('change'));
    });
  }

  protected show(tab: string | null): void {
    // What nobody sees any more isn't open: its button opens it again.
    if (narrow() && tab !== 'change') this.#focus.back();
    if (tab) this.open.open(tab);
    else this.open.close();
  }
}
