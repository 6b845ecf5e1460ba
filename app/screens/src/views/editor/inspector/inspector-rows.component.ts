import { Component, computed, inject, Injector } from '@angular/core';
import { CanvasBridge } from '../page/canvas-bridge.ts';
import type { Services } from '../../../services/host/services.ts';
import { Icon } from '../../../controls/icon.component.ts';
import { LazyScreen } from '../../../controls/lazy-screen.component.ts';
import { FocusPanel } from './focus-panel.ts';
import type { InspectorPanel } from './inspector-panel.ts';
import { INSPECTOR_PANELS } from './inspector-panels.ts';
import { stylingNote } from './text/text-words.ts';

interface Row {
  panel: InspectorPanel;
  value: string;
  font: string | undefined;
  note: string | null | undefined;
  inUse: boolean;
}

const isSameRow = (one: Row, other: Row | undefined): boolean =>
  (Object.keys(one) as (keyof Row)[]).every((key) => one[key] === other?.[key]);

/** All that can be changed about what is chosen, one row each with what is set now. */
@Component({
  selector: 'pellu-inspector-rows',
  imports: [Icon, LazyScreen],
  template: `
    @if (styling(); as words) {
      <p class="styling" role="status">{{ words }}</p>
    }
    @for (group of groups(); track $index) {
      <div class="group">
        @for (row of group; track row.panel) {
          @if (row.panel.control) {
            <div class="row" [class.in-use]="row.inUse">
              <pellu-icon [name]="row.panel.icon" />
              <span class="name">{{ row.panel.title }}</span>
              <pellu-lazy-screen [load]="row.panel.control" />
            </div>
          } @else {
            <button
              type="button"
              class="row"
              [attr.data-row]="row.panel.key"
              [class.in-use]="row.inUse"
              (click)="focus.open(row.panel.subject, row.panel.key)"
            >
              <pellu-icon [name]="row.panel.icon" />
              <span class="name">{{ row.panel.title }}</span>
              <span class="value" [style.font-family]="row.font">{{ row.value }}</span>
              <pellu-icon name="caret-right" [size]="12" />
            </button>
          }
          @if (row.note) {
            <p>{{ row.note }}</p>
          }
        }
      </div>
    }
  `,
  styleUrl: './inspector-rows.component.css',
})
export class InspectorRows {
  readonly #bridge = inject(CanvasBridge);
  readonly #injector = inject(Injector);
  readonly #get: Services = (type) => this.#injector.get(type);
  protected readonly focus = inject(FocusPanel);

  protected readonly styling = computed(() => {
    const chosen = this.#bridge.selection();
    return chosen && stylingNote(chosen);
  });
  /** Most steps of a slider change none of them, and then none is shown anew. */
  readonly #rows = computed(() => this.#readRows(), {
    equal: (rows, others) =>
      rows.length === others.length && rows.every((row, index) => isSameRow(row, others[index])),
  });
  protected readonly groups = computed(() => {
    const groups = [...Map.groupBy(this.#rows(), ({ panel }) => panel.group)];
    return groups.sort(([one], [other]) => one - other).map(([, group]) => group);
  });

  #readRows(): Row[] {
    const chosen = this.#bridge.selection();
    if (!chosen) return [];
    return INSPECTOR_PANELS.filter((panel) => this.focus.allowed(panel)).map((panel) => ({
      panel,
      value: panel.value?.(chosen, this.#get) ?? '',
      font: panel.font?.(chosen),
      note: panel.note?.(chosen),
      inUse: panel.inUse?.(chosen, this.#get) ?? false,
    }));
  }
}
