import { Component, inject, Injector, signal } from '@angular/core';
import { Icon } from '../../../../controls/icons/icon.component.ts';
import { LazyScreen } from '../../../../controls/timing/lazy-screen.component.ts';
import { LevelBack } from '../../../../controls/panels/level-back.component.ts';
import { APP_ROWS, type AppRow } from './app-rows.ts';

/** What can make something for the page. */
@Component({
  selector: 'pellu-apps',
  imports: [Icon, LazyScreen, LevelBack],
  template: `
    @let load = shown()?.load;
    @if (shown(); as app) {
      <pellu-level-back [name]="app.name" backTo="all apps" (back)="shown.set(null)" />
    }
    @if (load) {
      <pellu-lazy-screen [load]="load" />
    } @else {
      @for (app of apps; track app.id) {
        <button type="button" class="card" [attr.data-app]="app.id" (click)="open(app)">
          <pellu-icon [name]="app.icon" [size]="24" />
          <strong>{{ app.name }}</strong>
          <small class="muted">{{ app.about }}</small>
        </button>
      }
      <p class="muted">More apps will appear here.</p>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-2);
    }
    .card {
      display: grid;
      grid-template-columns: auto minmax(0, 1fr);
      gap: 0 var(--space-3);
      align-items: center;
      padding: var(--space-3);
      text-align: left;
    }
    pellu-icon {
      grid-row: span 2;
    }
  `,
})
export class Apps {
  readonly #injector = inject(Injector);
  protected readonly apps = APP_ROWS;
  /** The app whose screen shows. */
  protected readonly shown = signal<AppRow | null>(null);

  protected open(app: AppRow): void {
    if (app.load) this.shown.set(app);
    else app.open?.((type) => this.#injector.get(type));
  }
}
