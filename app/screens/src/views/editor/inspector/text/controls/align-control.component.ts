import { Component, computed, inject } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { TextStyles } from '../../../page/texts/text-styles.ts';
import { Icon } from '../../../../../controls/icons/icon.component.ts';
import { TEXT_ALIGNS } from '../../../../../controls/words-and-numbers/text-aligns.table.ts';

/** How the lines of the chosen texts stand in their boxes, in its row. */
@Component({
  selector: 'pellu-align-control',
  imports: [Icon],
  template: `
    @for (align of aligns; track align.value) {
      <button
        type="button"
        [attr.data-align]="align.value"
        [title]="align.title"
        [attr.aria-pressed]="align.value === current()"
        (click)="textStyles.setParagraph({ textAlign: align.value })"
      >
        <pellu-icon [name]="align.icon" [size]="14" />
      </button>
    }
  `,
  host: { class: 'segmented', role: 'group', 'aria-label': 'Align' },
  styles: `
    button {
      padding: 0 7px;
    }
  `,
})
export class AlignControl {
  protected readonly page = inject(OpenPage);
  protected readonly textStyles = inject(TextStyles);
  protected readonly aligns = TEXT_ALIGNS;
  /** Null while the texts differ. */
  protected readonly current = computed(() => {
    const chosen = this.page.selection();
    return chosen?.mixed.includes('textAlign') ? null : (chosen?.textStyle?.textAlign ?? null);
  });
}
