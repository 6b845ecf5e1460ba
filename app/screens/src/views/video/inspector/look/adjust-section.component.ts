/*
 * Shows a slider per effect and writes back only the effects that differ from their defaults.
 * Stored effects are laid over the defaults for reading, and `having` goes the other way, reducing
 * the full set to a sparse patch. Preview and commit build their patch in the same way, so both
 * describe the same clip.
 */
import { Component, computed, inject } from '@angular/core';
import { CLIP_EFFECT_DEFAULTS, isVisual, type ClipEffects } from '@vantelle/design-format/video/index';
import { Slider } from '../../../../controls/fields/slider.component.ts';
import { ResetButton } from '../../../../shared/studio/inspector/reset-button.component.ts';
import { ClipEditing } from '../clip-editing.ts';

type Effect = keyof ClipEffects;

/** The sliders show hundredths; blur is in pixels. */
const ROWS: readonly { id: Effect; name: string; min: number; max: number; unit: string; parts: number }[] = [
  { id: 'brightness', name: 'Brightness', min: 0, max: 200, unit: '%', parts: 100 },
  { id: 'contrast', name: 'Contrast', min: 0, max: 200, unit: '%', parts: 100 },
  { id: 'saturation', name: 'Saturation', min: 0, max: 200, unit: '%', parts: 100 },
  { id: 'blur', name: 'Blur', min: 0, max: 60, unit: 'px', parts: 1 },
];

/** Light and colours of a clip. */
@Component({
  selector: 'pellu-video-adjust-section',
  imports: [ResetButton, Slider],
  template: `
    @for (row of rows; track row.id) {
      <pellu-slider
        [attr.data-field]="row.id"
        [label]="row.name"
        [unit]="row.unit"
        [min]="row.min"
        [max]="row.max"
        [value]="round(effects()[row.id] * row.parts)"
        (preview)="editing.preview({ effects: having(row.id, $event / row.parts) })"
        (commit)="editing.commit({ effects: having(row.id, $event / row.parts) })"
      />
    }
    <button
      pelluReset
      label="Adjust"
      [shown]="isChanged()"
      (click)="editing.set({ effects: undefined })"
    ></button>
  `,
  styleUrl: '../../../../shared/studio/inspector/section.css',
})
export class AdjustSection {
  protected readonly editing = inject(ClipEditing);
  protected readonly rows = ROWS;
  /**
   * Handed to the template, which can't reach `Math`. Rounding is needed because 0.29 * 100 gives
   * 28.999999999999996.
   */
  protected readonly round = Math.round;
  protected readonly effects = computed((): Required<ClipEffects> => {
    const clip = this.editing.clip();
    // Spreading null adds nothing, so with no clip, or one that isn't visual, the sliders read the
    // defaults.
    return { ...CLIP_EFFECT_DEFAULTS, ...(clip && isVisual(clip) ? clip.effects : null) };
  });
  protected readonly isChanged = computed(() => this.having() !== undefined);

  /** The effects with one of them changed; undefined when none is left that does anything. */
  protected having(id?: Effect, value = 0): ClipEffects | undefined {
    // Without an id nothing is replaced and `value` goes unused, which is how `isChanged` asks
    // about the clip as it stands.
    const all = { ...this.effects(), ...(id && { [id]: value }) };
    // A slider moved back to its default drops its key here; once the last key is gone, the whole
    // field is cleared.
    const set = Object.entries(all).filter(([key, now]) => now !== CLIP_EFFECT_DEFAULTS[key as Effect]);
    return set.length ? Object.fromEntries(set) : undefined;
  }
}
