/*
 * Supplies the outline controls with the strokes and the stroke pattern of the selected element,
 * and lets the first outline be painted with a chosen picture. The signals all derive from the
 * page's selection, while changes go through the injected services. Only picking a picture has a
 * state of its own, which spans the wait for the choice and for the painting.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { isPicture } from '@vantelle/canvas-engine/looks/picture-effects';
import { smallCopy } from '@vantelle/host-bridge';
import { PickImage } from '../../../../../shared/files/index.ts';
import { OpenPage } from '../../../page/open-page.ts';
import { Outlines } from '../../../page/effects/outlines.ts';
import { ElementEffects } from '../../../page/effects/element-effects.ts';
import { strokeGrowth } from '../../../page/paint/effect-presets.ts';
import { ColorField } from '../../../../../controls/colour/color-field.component.ts';
import { ModelValue } from '../../../../../controls/fields/model-value.ts';
import { Slider } from '../../../../../controls/fields/slider.component.ts';
import { fineUnit } from './fine-unit.ts';
import { LayerHead } from './layer-head.component.ts';

/** The outlines of the chosen element, the one nearest to it first. */
@Component({
  selector: 'pellu-strokes',
  imports: [ColorField, LayerHead, ModelValue, Slider],
  templateUrl: './strokes.component.html',
  styleUrl: './effects.css',
})
export class Strokes {
  readonly #pick = inject(PickImage);
  protected readonly page = inject(OpenPage);
  protected readonly outlines = inject(Outlines);
  protected readonly elementEffects = inject(ElementEffects);
  protected readonly fine = fineUnit(strokeGrowth);
  protected readonly canPick = this.#pick.available;
  protected readonly picking = signal(false);
  protected readonly small = smallCopy;
  readonly #effects = computed(() => this.page.selection()?.effects);
  /**
   * Undefined without a selection and also when the list of strokes is empty.
   */
  protected readonly first = computed(() => this.#effects()?.strokes[0]);
  protected readonly pattern = computed(() => this.#effects()?.strokePattern);
  /** The outlines below the first one, with their place in the list. */
  protected readonly more = computed(() =>
    (this.#effects()?.strokes ?? []).map((stroke, index) => ({ stroke, index })).slice(1),
  );
  /**
   * Reading the selection first, though its value is dropped, makes this compute anew whenever the
   * selection changes, whatever activeObject() tracks by itself.
   */
  protected readonly isPicture = computed(() => {
    this.page.selection();
    return isPicture(this.page.activeObject());
  });

  /** Paints the first outline with a picture that the person chooses. */
  protected async pickPattern(): Promise<void> {
    // One choice at a time: a second call during the wait ends here.
    if (this.picking()) return;
    this.picking.set(true);
    try {
      const picture = await this.page.whenHere(this.#pick.choose(), (picked) => picked);
      if (picture) await this.outlines.setStrokePattern(picture.url);
    } finally {
      // Also reached when choosing or painting fails, as the flag would otherwise block each later
      // pick.
      this.picking.set(false);
    }
  }
}
