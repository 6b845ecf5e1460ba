/*
 * Edits the opacity and the blend mode of a visual clip. Opacity is a share from 0 to 1 in the
 * clip and a percentage on the slider. The list of modes comes from a shared table whose values
 * are first put into the spelling that clips use, so that the select can match the stored mode.
 */
import { Component, computed, inject } from '@angular/core';
import { BLEND_MODES as KEPT, isVisual, type BlendMode } from '@vantelle/design-format/video/index';
import { BLEND_MODES } from '../../../../controls/colour/blend-modes.table.ts';
import { ModelValue } from '../../../../controls/fields/model-value.ts';
import { Slider } from '../../../../controls/fields/slider.component.ts';
import { ClipEditing } from '../clip-editing.ts';

/**
 * The table calls plain drawing 'source-over', clips call it 'normal'; other modes pass unchanged.
 */
const keptAs = (mode: string): string => (mode === 'source-over' ? 'normal' : mode);

/** How much of a clip one sees, and how it mixes with what lies below. */
@Component({
  selector: 'pellu-video-blend-section',
  imports: [ModelValue, Slider],
  template: `
    @if (clip(); as clip) {
      <pellu-slider
        label="Opacity"
        unit="%"
        [min]="0"
        [max]="100"
        [value]="percent(clip.opacity)"
        (preview)="editing.preview({ opacity: $event / 100 })"
        (commit)="editing.commit({ opacity: $event / 100 })"
      />
      <label class="field">
        <span>Blending</span>
        <select #mode data-field="blend" [pelluValue]="clip.blend ?? 'normal'" (change)="blend(mode.value)">
          @for (group of groups; track group.label) {
            <optgroup [label]="group.label">
              @for (one of group.modes; track one.value) {
                <option [value]="one.value">{{ one.label }}</option>
              }
            </optgroup>
          }
        </select>
      </label>
    }
  `,
  styleUrl: '../../../../shared/studio/inspector/section.css',
})
export class BlendSection {
  protected readonly editing = inject(ClipEditing);
  protected readonly clip = computed(() => {
    const clip = this.editing.clip();
    return clip && isVisual(clip) ? clip : null;
  });
  protected readonly percent = (share: number): number => Math.round(share * 100);
  /**
   * Copies the modes rather than changing them in place, as the table is shared with other code.
   */
  protected readonly groups = BLEND_MODES.map(({ label, modes }) => ({
    label,
    modes: modes.map((mode) => ({ ...mode, value: keptAs(mode.value) })),
  }));

  protected blend(mode: string): void {
    // A select yields a plain string, so it is looked up among the modes a clip may keep.
    const known = KEPT.find((one) => one === mode);
    // Plain blending is stored as no value, which the template reads back as 'normal'. A string
    // that isn't in the list clears the field too.
    this.editing.set({ blend: known === 'normal' ? undefined : (known as BlendMode) });
  }
}
