import { Component, inject, input } from '@angular/core';
import type { BlendedPicture } from '../../../page/pixels/adjustments.ts';
import { OpenPage } from '../../../page/open-page.ts';
import { BlendedPictures } from '../../../page/pictures/blended-pictures.ts';
import { ModelValue } from '../../../../../controls/fields/model-value.ts';
import { Slider } from '../../../../../controls/fields/slider.component.ts';
import { ChooseBlend } from './choose-blend.ts';
import type { Ending } from '../../../../../services/open-work/ending.ts';

/** A second picture over the chosen one: a texture, or what shows through it. */
@Component({
  selector: 'pellu-blend-picture',
  imports: [ModelValue, Slider],
  template: `
    <label class="line">
      Blend with a picture
      <input
        #on
        type="checkbox"
        role="switch"
        [disabled]="picture.busy() || (!picture.available && !blend().on)"
        [pelluValue]="blend().on"
        (change)="on.checked ? picture.choose() : blendedPictures.removeBlendImage()"
      />
    </label>
    @if (blend(); as blend) {
      @if (blend.on) {
        <div class="settings">
          <label class="field">
            <span>Mode</span>
            <select #mode [pelluValue]="blend.mode" (change)="set({ mode: $any(mode.value) })">
              <option value="multiply">Multiply — texture over it</option>
              <option value="mask">Mask — show it through the picture</option>
            </select>
          </label>
          <pellu-slider
            label="Size"
            unit="%"
            [min]="0.1"
            [max]="5"
            [step]="0.01"
            [scale]="100"
            [value]="blend.scale"
            (preview)="set({ scale: $event }, { live: true })"
            (commit)="set({ scale: $event })"
          />
          <pellu-slider
            label="Across"
            [min]="-blend.width"
            [max]="blend.width"
            [value]="blend.left"
            (preview)="set({ left: $event }, { live: true })"
            (commit)="set({ left: $event })"
          />
          <pellu-slider
            label="Down"
            [min]="-blend.height"
            [max]="blend.height"
            [value]="blend.top"
            (preview)="set({ top: $event }, { live: true })"
            (commit)="set({ top: $event })"
          />
          <button
            type="button"
            class="button small"
            [disabled]="picture.busy() || !picture.available"
            (click)="picture.choose()"
          >
            Choose another image
          </button>
        </div>
      }
    }
  `,
  styleUrls: ['../../shared/panel.css', './settings.css'],
})
export class BlendPicture {
  readonly blend = input.required<BlendedPicture>();
  protected readonly page = inject(OpenPage);
  protected readonly blendedPictures = inject(BlendedPictures);
  protected readonly picture = inject(ChooseBlend);

  protected set(change: Parameters<BlendedPictures['setBlendOptions']>[0], how?: Ending): void {
    this.blendedPictures.setBlendOptions(change, how);
  }
}
