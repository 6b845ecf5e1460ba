import { Component, computed, inject, signal } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { LookPreviews } from '../../../page/looks/look-preview.ts';
import { TextLooks } from '../../../page/texts/text-looks.ts';
import { EFFECT_PRESETS, type EffectPreset } from '../../../page/letters/text-looks.table.ts';
import { EditorPrefs } from '../../../../../services/preferences/editor-prefs.ts';
import { ColorField } from '../../../../../controls/colour/color-field.component.ts';
import { Slider } from '../../../../../controls/fields/slider.component.ts';
import { FocusPanel } from '../../focus-panel.ts';
import { EffectsFold } from '../../shared/effects/effects-fold.component.ts';
import type { EffectPart } from '../../shared/effects/effects-panel.component.ts';
import { BendPicture } from '../curve/bend-picture.component.ts';
import { TransformationPanel } from '../curve/transformation-panel.component.ts';
import { ARCH, straighten } from '../curve/transformations.table.ts';
import { replacedWords } from './replaced-words.ts';
import type { Ending } from '../../../../../services/open-work/ending.ts';

/** Looks for the letters of a text: ready-made ones, bends, and every layer by itself. */
@Component({
  selector: 'pellu-text-effects',
  imports: [BendPicture, ColorField, EffectsFold, Slider, TransformationPanel],
  templateUrl: './effects.component.html',
  styleUrls: ['../../shared/panel.css', './effects.component.css'],
})
export class TextEffects {
  readonly #prefs = inject(EditorPrefs);
  protected readonly page = inject(OpenPage);
  protected readonly lookPreviews = inject(LookPreviews);
  readonly #textLooks = inject(TextLooks);
  protected readonly focus = inject(FocusPanel);
  protected readonly presets: readonly EffectPreset[] = EFFECT_PRESETS;
  protected readonly layers: readonly EffectPart[] = ['stroke', 'shadow', 'glow'];

  protected readonly applied = computed(() => this.page.selection()?.textEffect);
  protected readonly preset = computed(() => EFFECT_PRESETS.find(({ id }) => id === this.applied()?.id));
  /** The look's colour; null for one without a colour of its own. */
  protected readonly ink = computed(() => this.applied()?.ink ?? null);

  protected readonly canBend = computed(() => {
    const style = this.page.selection()?.textStyle;
    return this.#prefs.visible('transformation') && !!(style?.curved ?? style?.path);
  });
  protected readonly isBent = computed(() => {
    const style = this.page.selection()?.textStyle;
    return !!(style?.curved?.on || style?.path?.on);
  });
  /** The look that is marked; a text that is only bent has none, and isn't without effects either. */
  protected readonly shown = computed(() => this.applied()?.id ?? (this.isBent() ? null : 'none'));
  readonly #bends = signal<boolean | null>(null);
  /** The ways to bend the text show on a bent one, until the person says otherwise. */
  protected readonly showsBends = computed(() => this.canBend() && (this.#bends() ?? this.isBent()));

  /** What the last look has taken away; it holds until anything else is changed. */
  readonly #replaced = signal<{ id: string; step: number; text: string } | null>(null);
  protected readonly replaced = computed(() => {
    const note = this.#replaced();
    const isNow = note?.id === this.page.selection()?.id && note?.step === this.page.historyStep();
    return isNow ? note!.text : null;
  });

  /** A straight text gets an arch at once; on a bent one the ways to bend it are folded. */
  protected async curve(): Promise<void> {
    if (this.isBent()) return this.#bends.set(!this.showsBends());
    this.#bends.set(true);
    await this.page.asOneStep(() => ARCH.enable(this.page));
  }

  /** Whether nobody would see the look: a photo goes on filling letters that are hollow below it. */
  protected isCovered({ id }: EffectPreset): boolean {
    const mask = this.page.selection()?.mask;
    return id === 'hollow' && id !== this.shown() && mask?.role === 'mask' && !!mask.filled && !mask.inverted;
  }

  protected peek(id: string): void {
    this.lookPreviews.preview(() =>
      this.#textLooks.applyEffectPreset(id, undefined, undefined, { live: true }),
    );
  }

  protected async choose({ id, name }: EffectPreset): Promise<void> {
    this.lookPreviews.endPreview();
    const own = id === this.applied()?.id ? [] : this.#textLooks.ownEffects();
    // Without a look, the bend is all that there is to take away.
    if (id === 'none' && !this.applied() && !own.length && this.isBent())
      return this.page.asOneStep(() => straighten(this.page));
    await this.lookPreviews.commit(() => this.#textLooks.applyEffectPreset(id));
    const text = replacedWords(own, id === 'none' ? null : name);
    const chosen = this.page.selection();
    this.#replaced.set(text && chosen ? { id: chosen.id, step: this.page.historyStep(), text } : null);
  }

  /** Refines the look that the text has. */
  protected refine(change: { amount?: number; colour?: string }, how?: Ending): void {
    const { id, amount, colour } = { ...this.applied()!, ...change };
    this.#textLooks.applyEffectPreset(id, amount, colour, how);
  }
}
