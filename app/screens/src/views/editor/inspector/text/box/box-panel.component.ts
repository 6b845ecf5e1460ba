import { Component, computed, inject } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { LookPreviews } from '../../../page/looks/look-preview.ts';
import { TextBoxes } from '../../../page/texts/text-boxes.ts';
import { TEXT_BOX_PRESETS } from '../../../page/letters/text-looks.table.ts';
import { ColorField } from '../../../../../controls/colour/color-field.component.ts';
import { Slider } from '../../../../../controls/fields/slider.component.ts';
import { BOX_SLIDERS } from './box-sliders.table.ts';
import type { Ending } from '../../../../../services/open-work/ending.ts';

/** What lies behind a text: a marker, or a box. */
@Component({
  selector: 'pellu-text-box',
  imports: [ColorField, Slider],
  template: `
    <div class="tiles" (pointerleave)="lookPreviews.endPreview()">
      @for (one of presets; track one.id) {
        <button
          type="button"
          [attr.data-box]="one.id"
          [title]="one.hint"
          [attr.aria-pressed]="one.id === background()?.preset"
          (pointerenter)="peek(one.id)"
          (click)="choose(one.id)"
        >
          <i>
            <b
              [style.background]="one.highlight ? '#ffe066' : (one.box?.color ?? null)"
              [style.padding]="padding(one.box)"
              [style.border-radius.em]="one.box?.radius ?? 0"
              [style.outline]="one.box?.border ? '1px solid ' + one.box!.borderColor : null"
              [class.on-colour]="one.highlight || one.box?.color"
              >Text</b
            >
          </i>
          {{ one.name }}
        </button>
      }
    </div>
    @if (background()?.highlight; as colour) {
      <div class="line">
        Highlight colour
        <pellu-color-field
          [compact]="true"
          [value]="colour"
          (preview)="textBoxes.setHighlight($event, { live: true })"
          (commit)="textBoxes.setHighlight($event)"
        />
      </div>
    }
    @if (background()?.box; as box) {
      <div class="line">
        Colour
        <pellu-color-field
          [compact]="true"
          [value]="box.color || null"
          (preview)="textBoxes.setTextBox({ color: $event }, { live: true })"
          (commit)="textBoxes.setTextBox({ color: $event })"
        />
      </div>
      @for (slider of sliders; track slider.key) {
        <pellu-slider
          unit="%"
          [label]="slider.label"
          [max]="slider.max"
          [step]="0.01"
          [scale]="100"
          [value]="box[slider.key]"
          (preview)="set(slider.key, $event, { live: true })"
          (commit)="set(slider.key, $event)"
        />
      }
      @if (box.border) {
        <div class="line">
          Border colour
          <pellu-color-field
            [compact]="true"
            [showPalette]="false"
            [value]="box.borderColor"
            (preview)="textBoxes.setTextBox({ borderColor: $event }, { live: true })"
            (commit)="textBoxes.setTextBox({ borderColor: $event })"
          />
        </div>
      }
    }
  `,
  styleUrl: '../../shared/panel.css',
  styles: `
    b {
      font-weight: 600;
      line-height: 1.2;
    }
    .on-colour {
      color: #222222;
    }
  `,
})
export class TextBoxPanel {
  protected readonly page = inject(OpenPage);
  protected readonly lookPreviews = inject(LookPreviews);
  protected readonly textBoxes = inject(TextBoxes);
  protected readonly presets = TEXT_BOX_PRESETS;
  protected readonly sliders = BOX_SLIDERS;
  protected readonly background = computed(() => this.page.selection()?.background);

  protected readonly padding = (box?: { padX?: number; padY?: number }): string =>
    `${box?.padY ?? 0}em ${Math.min(0.8, box?.padX ?? 0)}em`;

  protected peek(id: string): void {
    this.lookPreviews.preview(() => this.textBoxes.applyTextBoxPreset(id, { live: true }));
  }

  protected set(key: (typeof BOX_SLIDERS)[number]['key'], value: number, how?: Ending): void {
    this.textBoxes.setTextBox({ [key]: value }, how);
  }

  protected choose(id: string): void {
    void this.lookPreviews.commit(() => this.textBoxes.applyTextBoxPreset(id));
  }
}
