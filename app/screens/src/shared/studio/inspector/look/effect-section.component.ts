import { Component, computed, inject } from '@angular/core';
import { Slider } from '../../../../controls/fields/slider.component.ts';
import { ColourLine } from '../colour-line.component.ts';
import { NumberLine } from '../number-line.component.ts';
import { ItemEditing, type EffectHabits, type LookChange } from '../item-editing.ts';
import { DashList } from './dash-list.component.ts';

type Effect = Exclude<keyof EffectHabits['fresh'], 'fill'>;

/** What the effects are called in a collage, and in a film. */
const COLLAGE_WORDS = {
  stroke: 'Outline',
  x: 'Across',
  y: 'Down',
  glow: 'Glow',
  gradient: 'From the colour to a second one',
  background: 'Box behind the words',
  padding: 'Room',
};
const FILM_WORDS: typeof COLLAGE_WORDS = {
  stroke: 'Stroke',
  x: 'X',
  y: 'Y',
  glow: 'Outer glow',
  gradient: 'Gradient',
  background: 'Background',
  padding: 'Padding',
};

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
  protected readonly isFilm = this.editing.work === 'video';
  protected readonly words = this.isFilm ? FILM_WORDS : COLLAGE_WORDS;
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
