import { Component, computed, inject, signal } from '@angular/core';
import { OpenPage } from '../../page/open-page.ts';
import { TextStyles } from '../../page/texts/text-styles.ts';
import { Icon } from '../../../../controls/icons/icon.component.ts';
import { PopBox } from '../../../../controls/floating/pop-box.component.ts';
import { SpacingSliders } from '../../inspector/text/spacing/spacing-sliders.component.ts';
import { hasOwnSpacing } from '../../inspector/text/text-words.ts';
import { TEXT_ALIGNS } from '../../../../controls/words-and-numbers/text-aligns.table.ts';
import { TransparencyButton } from '../shared/transparency-button.component.ts';
import { ListButton } from './list-button.component.ts';

/** How the lines of the chosen texts stand, and how much of the texts shows. */
@Component({
  selector: 'pellu-paragraph-buttons',
  imports: [Icon, ListButton, PopBox, SpacingSliders, TransparencyButton],
  template: `
    @if (page.selection()) {
      <button
        type="button"
        class="icon-button beside"
        data-tb="align"
        [class.used]="align().value !== 'left'"
        [title]="align().title + ' — press for the next'"
        (click)="textStyles.setParagraph({ textAlign: next() })"
      >
        <pellu-icon [name]="align().icon" />
      </button>
      <button
        #spacing
        type="button"
        class="icon-button beside"
        data-tb="spacing"
        title="Spacing"
        [class.on]="open()"
        [class.used]="isSpaced()"
        [attr.aria-expanded]="open()"
        (click)="open.set(!open())"
      >
        <pellu-icon name="spacing" />
      </button>
      <pellu-list-button />
      <pellu-transparency-button class="beside" />
      @if (open()) {
        <pellu-pop-box name="Spacing" [anchor]="spacing" (closed)="open.set(false)">
          <pellu-spacing-sliders class="box" />
        </pellu-pop-box>
      }
    }
  `,
  styleUrl: '../shared/bar.css',
  styles: `
    .box {
      width: 246px;
    }
  `,
})
export class ParagraphButtons {
  protected readonly page = inject(OpenPage);
  protected readonly textStyles = inject(TextStyles);
  protected readonly open = signal(false);

  protected readonly isSpaced = computed(() => {
    const chosen = this.page.selection();
    return !!chosen && hasOwnSpacing(chosen);
  });

  /** Texts that differ show the first way, and the next press gives them all the second. */
  protected readonly align = computed(() => {
    const chosen = this.page.selection();
    const value = chosen?.mixed.includes('textAlign') ? 'left' : chosen?.textStyle?.textAlign;
    return TEXT_ALIGNS.find((align) => align.value === value) ?? TEXT_ALIGNS[0]!;
  });
  protected readonly next = computed(
    () => TEXT_ALIGNS[(TEXT_ALIGNS.indexOf(this.align()) + 1) % TEXT_ALIGNS.length]!.value,
  );
}
