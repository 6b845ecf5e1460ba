import { Component, computed, inject } from '@angular/core';
import { WindowState } from '../shell/index.ts';
import { LazyScreen } from '../ui/lazy-screen.component.ts';
import { HOME_VIEWS } from './home-views.ts';
import { HomeSideBar } from './home-side-bar.component.ts';

/** What the window shows outside the editor: the places on the left, and the screen of the one chosen. */
@Component({
  selector: 'pellu-home',
  imports: [HomeSideBar, LazyScreen],
  template: `
    <pellu-home-side-bar />
    <main>
      @if (state.status() && state.statusTone() !== 'error') {
        <p class="status" role="status" [title]="state.status()">{{ state.status() }}</p>
      }
      @if (view(); as view) {
        <pellu-lazy-screen [load]="view.load" />
      }
    </main>
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: 220px minmax(0, 1fr);
      background: var(--panel);
    }
    main {
      position: relative;
      display: grid;
      min-height: 0;
      overflow: auto;
    }
    .status {
      position: absolute;
      z-index: 1;
      right: var(--space-5);
      top: var(--space-4);
      color: var(--muted);
    }
  `,
})
export class Home {
  protected readonly state = inject(WindowState);
  protected readonly view = computed(() => HOME_VIEWS.find(({ view }) => view === this.state.view()));
}
