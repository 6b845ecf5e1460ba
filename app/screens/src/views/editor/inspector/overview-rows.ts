import { computed, inject, Injectable, Injector } from '@angular/core';
import { FoldedSections } from '../../../controls/panels/folded-sections.ts';
import type { Services } from '../../../services/host/services.ts';
import { OpenPage } from '../page/open-page.ts';
import { FocusPanel } from './focus-panel.ts';
import type { InspectorPanel } from './inspector-panel.ts';

/** One thing that can be changed about what is chosen, with what is set now. */
export interface OverviewRow {
  panel: InspectorPanel;
  value: string;
  font: string | undefined;
  note: string | null | undefined;
  inUse: boolean;
}

const isSameRow = (one: OverviewRow, other: OverviewRow | undefined): boolean =>
  (Object.keys(one) as (keyof OverviewRow)[]).every((key) => one[key] === other?.[key]);

/** Names the group of a panel that stands in the column. Pictures and texts have panels of the same name. */
export const foldKey = ({ subject, key }: InspectorPanel): string => `${subject}-${key}`;

/** Open until somebody folds it: what people change first, but for the long list of fonts. */
const isUsuallyFolded = ({ group, key }: InspectorPanel): boolean => group > 0 || key === 'font';

/** All that can be changed about what is chosen. */
@Injectable({ providedIn: 'root' })
export class OverviewRows {
  readonly #page = inject(OpenPage);
  readonly #focus = inject(FocusPanel);
  readonly #folds = inject(FoldedSections);
  readonly #injector = inject(Injector);
  readonly #get: Services = (type) => this.#injector.get(type);

  /** Most steps of a slider change none of them, and then none is shown anew. */
  readonly rows = computed(() => this.#read(), {
    equal: (rows, others) =>
      rows.length === others.length && rows.every((row, index) => isSameRow(row, others[index])),
  });
  /** The panels that fold where they stand in a column. */
  readonly #folding = computed(() => this.rows().flatMap(({ panel }) => (panel.control ? [] : [panel])));
  readonly canFold = computed(() => this.#folding().length > 0);
  readonly areAllFolded = computed(() => this.#folding().every((panel) => this.isFolded(panel)));

  readonly isUsuallyFolded = isUsuallyFolded;

  isFolded(panel: InspectorPanel): boolean {
    return this.#folds.isFolded(foldKey(panel), isUsuallyFolded(panel));
  }

  /** Folds all groups, or opens them when all are folded. */
  foldAll(): void {
    this.#folds.setAll(this.#folding().map(foldKey), !this.areAllFolded());
  }

  #read(): OverviewRow[] {
    const chosen = this.#page.selection();
    if (!chosen) return [];
    const allowed = this.#focus.panels().filter((panel) => this.#focus.allowed(panel));
    return allowed.map((panel) => ({
      panel,
      value: panel.value?.(chosen, this.#get) ?? '',
      font: panel.font?.(chosen),
      note: panel.note?.(chosen),
      inUse: panel.inUse?.(chosen, this.#get) ?? false,
    }));
  }
}
