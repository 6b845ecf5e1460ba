import { Component, computed, inject } from '@angular/core';
import { ShortcutService } from '../../../../services/shortcuts/shortcut.service.ts';
import { OpenPage } from '../../page/open-page.ts';
import { Stacking } from '../../page/groups/stacking.ts';
import { Placing } from '../../page/arranging/placing.ts';
import { wholesOf } from '../../page/elements/counted-as-one.ts';
import { Icon } from '../../../../controls/icons/icon.component.ts';
import { GAP_BUTTONS, gapTitle } from '../../inspector/several/gap-buttons.table.ts';
import { ALIGN_BUTTONS } from '../../inspector/shared/page-places.ts';

/** Groups several elements, lines them up and spaces them. */
@Component({
  selector: 'pellu-several-toolbar',
  imports: [Icon],
  template: `
    <span class="count" aria-live="polite">{{ count() }} selected</span>
    <i class="rule"></i>
    <button
      type="button"
      class="word"
      data-tb="group"
      [title]="canGroup() ? groupTitle() : 'What repeats itself as a pattern can\\'t be grouped'"
      [disabled]="!canGroup()"
      (click)="stacking.group()"
    >
      <pellu-icon name="group" />
      <span class="name">Group</span>
    </button>
    <i class="rule"></i>
    <span role="group" aria-label="Line them up">
      @for (button of aligns; track button.edge) {
        <button
          type="button"
          class="icon-button"
          [attr.data-edge]="button.edge"
          [title]="button.several"
          (click)="placing.alignSelected(button.edge)"
        >
          <pellu-icon [name]="button.icon" />
        </button>
      }
    </span>
    <i class="rule"></i>
    <span role="group" aria-label="Equal gaps">
      @for (gap of gaps; track gap.axis) {
        <button
          type="button"
          class="icon-button"
          [attr.data-gap]="gap.axis"
          [title]="gapTitle(gap, count())"
          [disabled]="count() < 3"
          (click)="placing.distributeSelected(gap.axis)"
        >
          <pellu-icon [name]="gap.icon" />
        </button>
      }
    </span>
  `,
  host: { role: 'toolbar', 'aria-label': 'Several elements' },
  styleUrl: '../shared/bar.css',
  styles: `
    .count {
      padding: 0 8px;
      font-weight: 500;
      white-space: nowrap;
    }
    [role='group'] {
      display: flex;
      gap: 2px;
    }
  `,
})
export class SeveralToolbar {
  readonly #keys = inject(ShortcutService);
  protected readonly page = inject(OpenPage);
  protected readonly stacking = inject(Stacking);
  protected readonly placing = inject(Placing);
  protected readonly aligns = ALIGN_BUTTONS;
  protected readonly gaps = GAP_BUTTONS;
  protected readonly gapTitle = gapTitle;
  protected readonly count = computed(() => wholesOf(this.page.chosenLayers()).length);
  protected readonly canGroup = computed(
    () => this.page.chosenLayers().length > 1 && this.stacking.canGroup(),
  );
  protected readonly groupTitle = computed(
    () => `Group them, to move and size as one (${this.#keys.keysFor('group')})`,
  );
}
