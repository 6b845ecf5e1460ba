/*
 * Shows the settings of the selected overlay clip and writes changes back through ClipEditing.
 * What is shown comes from overlaySettings, which also supplies the defaults of settings the clip
 * leaves open, while an edit sets just the fields it concerns. A field set to undefined falls back
 * to its default; both the reset and the test for changes rest on that.
 */
import { Component, computed, inject } from '@angular/core';
import {
  OVERLAY_FIELDS,
  OVERLAY_NAMES,
  OVERLAY_SHAPES,
  overlaySettings,
  type ClipPatch,
  type OverlayField,
} from '@vantelle/design-format/video/index';
import { ColorField } from '../../../../controls/colour/color-field.component.ts';
import { ModelValue } from '../../../../controls/fields/model-value.ts';
import { Slider } from '../../../../controls/fields/slider.component.ts';
import { ColourLine } from '../../../../shared/studio/inspector/colour-line.component.ts';
import { ResetButton } from '../../../../shared/studio/inspector/reset-button.component.ts';
import { ClipEditing } from '../clip-editing.ts';
import { OVERLAY_NUMBERS, ratiosWith, SHAPE_NAMES, type OverlayNumber } from './overlay-controls.table.ts';

/** What floats, falls or shines over the video. */
@Component({
  selector: 'pellu-video-overlay-panel',
  imports: [ColorField, ColourLine, ModelValue, ResetButton, Slider],
  templateUrl: './overlay-section.component.html',
  styleUrl: '../../../../shared/studio/inspector/section.css',
})
export class OverlaySection {
  protected readonly editing = inject(ClipEditing);
  protected readonly clip = computed(() => this.editing.as('overlay'));
  /**
   * Counts on an overlay being selected, as the computed values below do; they may be read only
   * while clip gives one.
   */
  protected readonly now = computed(() => overlaySettings(this.clip()!));
  protected readonly fields = computed(() => OVERLAY_FIELDS[this.clip()!.overlay]);
  protected readonly name = computed(() => OVERLAY_NAMES[this.clip()!.overlay]);
  protected readonly shapes = computed((): readonly string[] => {
    const { overlay } = this.clip()!;
    return overlay === 'petals' || overlay === 'hearts' ? OVERLAY_SHAPES[overlay] : [];
  });
  /** What can be put back. Another shape is another thing, which has looks of its own. */
  readonly #settings = computed(() => this.fields().filter((field) => field !== 'shape'));
  protected readonly isChanged = computed(() => {
    // The defaults for this very clip, its shape included: rose petals are compared with the
    // colours of rose petals, so choosing a shape alone is no change.
    const usual = overlaySettings({ ...this.clip()!, ...this.#bare() });
    // Compared as text because the palette is an array: two arrays with the same colours are not
    // equal by identity.
    return this.#settings().some((field) => String(this.now()[field]) !== String(usual[field]));
  });
  protected readonly numbers = OVERLAY_NUMBERS;
  protected readonly ratiosWith = ratiosWith;
  protected readonly shapeNames = SHAPE_NAMES;

  /** Another kind of petal has its own colours. */
  protected setShape(shape: string): void {
    // The cast only satisfies the type; any shape on offer can come in.
    this.editing.set({ shape: shape as 'hearts', palette: undefined });
  }

  protected setPalette(at: number, colour: string): void {
    // Makes a copy with one colour replaced, so the shown palette stays untouched. The clip then
    // holds the whole palette, the unchanged colours too.
    this.editing.set({ palette: this.now().palette.with(at, colour) });
  }

  protected setRatio(shown: string): void {
    this.editing.set({ ratio: Number(shown) });
  }

  protected shown(field: OverlayField, { parts }: OverlayNumber): number {
    // Rounding to two decimals hides what multiplication leaves behind: 0.57 times 100 is a hair
    // under 57 and is shown as 57.
    return Math.round(Number(this.now()[field]) * parts * 100) / 100;
  }

  /**
   * The way back from shown: 35 with 100 parts becomes 0.35. It makes the patch without storing
   * it.
   */
  protected readonly patchOf = (field: OverlayField, shown: number, { parts }: OverlayNumber): ClipPatch => ({
    [field]: shown / parts,
  });

  protected reset(): void {
    this.editing.set(this.#bare());
  }

  #bare(): Partial<Record<OverlayField, undefined>> {
    // The keys have to be there with undefined as their value: spread over the clip, they hide its
    // own settings, which an empty object would not.
    return Object.fromEntries(this.#settings().map((field) => [field, undefined]));
  }
}
