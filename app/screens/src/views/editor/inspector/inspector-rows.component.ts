/*
 * Renders the overview's rows in groups, each row in one of three forms. A row with a control of
 * its own shows it in place, whatever the layout. Otherwise it is a section that folds when all
 * stands in one column, or a button that opens its panel through FocusPanel. What a row says comes
 * ready made from OverviewRows, so this component just arranges and draws. A row without a control
 * must have a panel to load, which the column layout takes for granted.
 */
import { Component, computed, inject } from '@angular/core';
import { OpenPage } from '../page/open-page.ts';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { LazyScreen } from '../../../controls/timing/lazy-screen.component.ts';
import { Section } from '../../../controls/panels/section.component.ts';
import { FocusPanel } from './focus-panel.ts';
import { inColumn } from './in-column.ts';
import { foldKey, OverviewRows } from './overview-rows.ts';
import { stylingNote } from './text/text-words.ts';

/** All that can be changed about what is chosen: rows that tell what is set now, or the controls themselves in one column. */
@Component({
  selector: 'pellu-inspector-rows',
  imports: [Icon, LazyScreen, Section],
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
          } @else if (inColumn()) {
            <pellu-section
              [key]="foldKey(row.panel)"
              [title]="row.panel.title"
              [summary]="row.value"
              [changed]="row.inUse"
              [folded]="overview.isUsuallyFolded(row.panel)"
            >
              <!-- A panel that was never open costs nothing; one that is folded again keeps its state. -->
              @defer (when !overview.isFolded(row.panel)) {
                <pellu-lazy-screen [load]="row.panel.load!" />
              }
            </pellu-section>
          } @else {
            <button
              type="button"
              class="row"
              [attr.data-row]="row.panel.key"
              [attr.title]="row.panel.tip"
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
  readonly #page = inject(OpenPage);
  protected readonly focus = inject(FocusPanel);
  protected readonly overview = inject(OverviewRows);
  /**
   * Templates reach nothing but members of the class, so the two imported functions are held as
   * fields.
   */
  protected readonly inColumn = inColumn;
  protected readonly foldKey = foldKey;

  /**
   * Stays empty while nothing is chosen, and then the line above the rows is not drawn.
   */
  protected readonly styling = computed(() => {
    const chosen = this.#page.selection();
    return chosen && stylingNote(chosen);
  });
  /**
   * Rows are gathered by their panel's group number and the groups sorted by it, while the order
   * within a group stays as it came. Rows a, b and c with the numbers 2, 1 and 2 become [[b], [a,
   * c]], so rows of one group need not be neighbours in the list.
   */
  protected readonly groups = computed(() => {
    const groups = [...Map.groupBy(this.overview.rows(), ({ panel }) => panel.group)];
    // Compared as numbers, since a sort without a comparison would put 10 before 2. It sorts the
    // fresh array made above, so the overview's own rows are untouched.
    return groups.sort(([one], [other]) => one - other).map(([, group]) => group);
  });
}
