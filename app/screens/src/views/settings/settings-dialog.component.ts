import { Component, computed, inject, Injector, signal } from '@angular/core';
import type { Services } from '../../services/host/services.ts';
import { Icon } from '../../controls/icons/icon.component.ts';
import { thisDialog } from '../../controls/floating/dialogs/dialogs.ts';
import { LazyScreen } from '../../controls/timing/lazy-screen.component.ts';
import { Modal } from '../../controls/floating/modal.ts';
import { SETTINGS_PAGES } from './settings-pages.ts';

/** Everything that people set up as they like it. Each control acts at once. */
@Component({
  selector: 'pellu-settings-dialog',
  imports: [Icon, LazyScreen, Modal],
  template: `
    <dialog class="sheet" aria-label="Settings" (pelluModal)="dialog.close()">
      <nav aria-label="Settings">
        <h2>Settings</h2>
        @for (one of pages(); track one.id) {
          <button
            type="button"
            [class.on]="one === page()"
            [attr.aria-pressed]="one === page()"
            (click)="chosen.set(one.id)"
          >
            <pellu-icon [name]="one.icon" />
            {{ one.label }}
          </button>
        }
      </nav>
      <section [attr.aria-label]="page().label">
        <h3>{{ page().label }}</h3>
        <pellu-lazy-screen [load]="page().load" />
        <button type="button" class="button primary done" (click)="dialog.close()">Done</button>
      </section>
    </dialog>
  `,
  styleUrl: './settings-dialog.component.css',
})
export class SettingsDialog {
  readonly dialog = thisDialog();
  readonly #injector = inject(Injector);
  readonly #get: Services = (type) => this.#injector.get(type);
  protected readonly chosen = signal('features');
  protected readonly pages = computed(() =>
    SETTINGS_PAGES.filter(({ offered }) => offered?.(this.#get) ?? true),
  );
  /** A page that is no longer offered gives way to the first. */
  protected readonly page = computed(
    () => this.pages().find(({ id }) => id === this.chosen()) ?? this.pages()[0]!,
  );
}
