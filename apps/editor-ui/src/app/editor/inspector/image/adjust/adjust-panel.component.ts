import { Component, computed, inject } from '@angular/core';
import type { Amounts } from '../../../../state/bridge/adjustments.ts';
import { CanvasBridge } from '../../../../state/bridge/canvas-bridge.ts';
import { Icon } from '../../../../ui/icon.component.ts';
import { ModelValue } from '../../../../ui/model-value.ts';
import { Slider } from '../../../../ui/slider.component.ts';
import { ADJUST_GROUPS, isChanged } from './adjust-sliders.table.ts';
import { BlendPicture } from './blend-picture.component.ts';
import { ColourOverlay } from './colour-overlay.component.ts';
import { PictureOutline } from './picture-outline.component.ts';

/** Light, colours and sharpness of a picture, and what can be laid over it. */
@Component({
  selector: 'pellu-adjustments',
  imports: [BlendPicture, ColourOverlay, Icon, ModelValue, PictureOutline, Slider],
  templateUrl: './adjust-panel.component.html',
  styleUrls: ['../../shared/panel.css', './adjust-panel.component.css'],
})
export class AdjustPanel {
  protected readonly bridge = inject(CanvasBridge);
  protected readonly groups = ADJUST_GROUPS;
  protected readonly isChanged = isChanged;
  protected readonly now = computed(() => this.bridge.selection()?.adjustments);
  protected readonly isAdjusted = computed(() => {
    const now = this.now();
    return !!now && (now.outline.on || ADJUST_GROUPS.some((group) => isChanged(now, group)));
  });

  protected set(key: keyof Amounts, value: number, commit: boolean): void {
    this.bridge.setAdjustments({ [key]: value }, commit);
  }
}
