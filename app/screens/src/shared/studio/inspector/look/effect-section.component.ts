import { Component, computed, inject } from '@angular/core';
import { Slider } from '../../../../controls/slider.component.ts';
import { ColourLine } from '../colour-line.component.ts';
import { NumberLine } from '../number-line.component.ts';
import { ItemEditing, type EffectHabits, type LookChange } from '../item-editing.ts';
import { DashList } from './dash-list.component.ts';

type Effect = Exclude<keyof EffectHabits['fresh'], 'fill'>;

/** Outline, shadow and the like. */
@Component({
  selector: 'pellu-effect-section',
  imports: [ColourLine, DashList, NumberLine, Slider],
  templateUrl: './effect-section.component.html',
  styleUrl: '../section.css',
})
export class EffectSection {
  protected readonly editing = inject(ItemEditing);
  protected readonly item = computed(() => this.editing.text() ?? this.editing.shape());
  protected readonly most = computed(() => this.editing.habits().most);
  protected readonly text = this.editing.text;
  /** Lines and drawings are strokes themselves. */
  protected readonly takesOutline = computed(() => {
    const item = this.item();
    return item?.kind === 'text' || (item?.kind === 'shape' && !['line', 'drawing'].includes(item.shape));
  });

  protected toggle(effect: Effect): void {
    const isSet = Boolean((this.item() as LookChange)[effect as never]);
    this.editing.set({ [effect]: isSet ? undefined : this.editing.habits().fresh[effect] });
  }
}
