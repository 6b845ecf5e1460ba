/*
 * Loads the studio that belongs to the window's current view and shows its screen, with the head
 * and the design notice above it while a document is open. The view selects a row, the resource
 * loads that row's parts, and the parts name the service that holds the work. One effect goes back
 * to the editor when a document opened over it is closed; the other connects the studio's
 * assistant and shortcuts.
 */
import { NgComponentOutlet } from '@angular/common';
import { Component, computed, effect, inject, Injector, resource } from '@angular/core';
import { DOCUMENT_KINDS } from '@vantelle/design-format';
import { WORK_KEYS } from '../../services/open-work/work-keys.ts';
import { ToolCalls } from '../../services/tool-calls/tool-calls.ts';
import { WindowState } from '../../services/window/window-state.ts';
import { REGION_KEYS } from '../../services/shortcuts/region-keys.ts';
import { ShortcutService } from '../../services/shortcuts/shortcut.service.ts';
import type { Services } from '../../services/host/services.ts';
import { ProjectDesigns } from './project-designs.component.ts';
import { StudioHead } from './studio-head.component.ts';
import { STUDIOS } from './studios.ts';

/** The studio that the window shows: its own screen, under a head while a document is open. */
@Component({
  selector: 'pellu-studio-frame',
  imports: [NgComponentOutlet, ProjectDesigns, StudioHead],
  template: `
    @if (parts.hasValue()) {
      @let shown = parts.value();
      @if (work(); as work) {
        @if (work.designId()) {
          <div>
            <pellu-studio-head data-region [work]="work" [kind]="shown.kind" [parts]="shown" />
            @if (shown.pictures; as pictures) {
              <pellu-project-designs [work]="work" [pictures]="pictures" />
            }
          </div>
        }
      }
      <ng-container [ngComponentOutlet]="shown.screen" />
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template: auto minmax(0, 1fr) / minmax(0, 1fr);
    }
  `,
})
export class StudioFrame {
  readonly #state = inject(WindowState);
  readonly #injector = inject(Injector);
  readonly #shortcuts = inject(ShortcutService);
  readonly #calls = inject(ToolCalls);
  /**
   * Undefined for a view without a studio. The resource then stays idle, `parts` has no value and
   * the template renders nothing.
   */
  readonly #row = computed(() =>
    STUDIOS.find(({ kind }) => DOCUMENT_KINDS[kind].studio === this.#state.view()),
  );

  protected readonly parts = resource({
    params: () => this.#row(),
    // The kind travels with the parts, so the head and the shortcuts use the kind that was loaded
    // even if the view has moved on meanwhile.
    loader: async ({ params: { kind, load } }) => ({ kind, ...(await load()) }),
  });
  /**
   * False until the parts are loaded, because the service to ask for is one of them.
   */
  protected readonly work = computed(
    () => this.parts.hasValue() && this.#injector.get(this.parts.value().studio).work,
  );

  constructor() {
    effect(() => {
      const work = this.work();
      // The check of `work` comes before the one for null, so a studio that is still loading isn't
      // mistaken for one whose document was closed.
      if (this.#state.isOver() && work && work.designId() === null) this.#state.show('editor');
    });
    effect((onCleanup) => {
      if (!this.parts.hasValue()) return;
      const { kind, keys = [], take, assistant } = this.parts.value();
      if (assistant) this.#calls.offer(DOCUMENT_KINDS[kind].studio, assistant);
      const get: Services = (type) => this.#injector.get(type);
      const detach = this.#shortcuts.attach({
        isShown: () => this.#state.view() === DOCUMENT_KINDS[kind].studio,
        commands: [...WORK_KEYS, ...keys, ...REGION_KEYS],
        take: (event) => take?.(event, get) ?? null,
      });
      // Runs before the effect repeats and when the frame is destroyed; without it the commands of
      // a former studio would stay attached.
      onCleanup(detach);
    });
  }
}
