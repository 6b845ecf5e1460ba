import { Component, computed, inject } from '@angular/core';
import type { Amounts } from '../../../page/pixels/adjustments.ts';
import { OpenPage } from '../../../page/open-page.ts';
import { PictureAdjustments } from '../../../page/pictures/picture-adjustments.ts';
import { AdjustGroupView, type AmountChange } from './adjust-group.component.ts';
import { ADJUST_GROUPS, isChanged, type AdjustGroup } from './adjust-groups.table.ts';
import { ModelValue } from '../../../../../controls/fields/model-value.ts';
import { BlendPicture } from './blend-picture.component.ts';
import { ColourOverlay } from './colour-overlay.component.ts';
import { PictureOutline } from './picture-outline.component.ts';
import type { Ending } from '../../../../../services/open-work/ending.ts';

/** Light, colours and sharpness of a picture, and what can be laid over it. */
@Component({
  selector: 'pellu-adjustments',
  imports: [AdjustGroupView, BlendPicture, ColourOverlay, ModelValue, PictureOutline],
  templateUrl: './adjust-panel.component.html',
  styleUrls: ['../../shared/panel.css', './adjust-panel.component.css'],
})
export class AdjustPanel {
  protected readonly page = inject(OpenPage);
  protected readonly pictureAdjustments = inject(PictureAdjustments);
  protected readonly groups = ADJUST_GROUPS;
  protected readonly more: AdjustGroup<never> = { id: 'more', title: 'More', sliders: [] };
  protected readonly now = computed(() => this.page.selection()?.adjustments);
  protected readonly isRecoloured = computed(() => {
    const { sepia = false, tint } = this.now() ?? {};
    return sepia || tint?.on === true;
  });
  protected readonly isAdjusted = computed(() => {
    const now = this.now();
    const isAny = !!now && (now.outline.on || ADJUST_GROUPS.some((group) => isChanged(now, group)));
    return isAny || this.isRecoloured();
  });

  protected set({ key, value }: AmountChange<keyof Amounts>, how?: Ending): void {
    this.pictureAdjustments.setAdjustments({ [key]: value }, how);
  }
}
