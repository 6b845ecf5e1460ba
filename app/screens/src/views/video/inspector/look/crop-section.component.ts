/*
 * Edits how a picture fills its box and which part of it shows. The crop is kept as shares of the
 * picture and typed in percent; `cropOf` supplies a box when none is stored, and `withPercent`
 * returns the whole next crop, or undefined when nothing is cut off.
 */
import { Component, computed, inject } from '@angular/core';
import { MEDIA_FRAME_DEFAULTS, type Box, type PictureClip } from '@vantelle/design-format/video/index';
import { ModelValue } from '../../../../controls/fields/model-value.ts';
import { NumberLine } from '../../../../shared/studio/inspector/number-line.component.ts';
import { ResetButton } from '../../../../shared/studio/inspector/reset-button.component.ts';
import { ClipEditing } from '../clip-editing.ts';
import { cropOf, isCropped, withPercent } from './crop.ts';

/**
 * These limits mirror the least share of 5 % in `crop.ts`: a place stops at 95 so that a size of 5
 * still fits behind it.
 */
const FIELDS: readonly { field: keyof Box; label: string; min: number; max: number }[] = [
  { field: 'x', label: 'From the left', min: 0, max: 95 },
  { field: 'y', label: 'From the top', min: 0, max: 95 },
  { field: 'width', label: 'Width', min: 5, max: 100 },
  { field: 'height', label: 'Height', min: 5, max: 100 },
];

/** Which part of a picture shows. */
@Component({
  selector: 'pellu-video-crop-section',
  imports: [ModelValue, NumberLine, ResetButton],
  template: `
    @if (clip(); as clip) {
      <label class="field">
        <span>Fit</span>
        <select
          #fit
          data-field="fit"
          [pelluValue]="clip.fit"
          (change)="editing.set({ fit: fitOf(fit.value) })"
        >
          <option value="cover">Fill the box</option>
          <option value="contain">Show it all</option>
        </select>
      </label>
      <div class="block">
        @for (one of fields; track one.field) {
          <pellu-vnum
            unit="%"
            [label]="one.label"
            [name]="'crop-' + one.field"
            [value]="cropOf(clip)[one.field] * 100"
            [min]="one.min"
            [max]="one.max"
            (preview)="editing.preview({ crop: withPercent(cropOf(clip), one.field, $event) })"
            (commit)="editing.commit({ crop: withPercent(cropOf(clip), one.field, $event) })"
          />
        }
      </div>
      <button pelluReset label="Crop" [shown]="isCropped(clip)" (click)="reset()"></button>
    }
  `,
  styleUrl: '../../../../shared/studio/inspector/section.css',
})
export class CropSection {
  protected readonly editing = inject(ClipEditing);
  protected readonly fields = FIELDS;
  protected readonly cropOf = cropOf;
  protected readonly isCropped = isCropped;
  /**
   * Typing 20 for the left of an uncropped picture gives x 0.2 and narrows the width from 1 to
   * 0.8.
   */
  protected readonly withPercent = withPercent;
  /**
   * Clips without a `fit` give null and leave the section empty.
   */
  protected readonly clip = computed(() => {
    const clip = this.editing.clip();
    return clip && 'fit' in clip ? clip : null;
  });
  /**
   * Turns the plain string of the select into a valid fit; whatever isn't 'contain' becomes
   * 'cover'.
   */
  protected readonly fitOf = (value: string): PictureClip['fit'] => (value === 'contain' ? value : 'cover');

  protected reset(): void {
    // `isCropped` looks at both fields, so both go back. A missing crop reads as the default, but
    // `fit` is compared directly and has to be written out.
    this.editing.set({ crop: undefined, fit: MEDIA_FRAME_DEFAULTS.fit });
  }
}
