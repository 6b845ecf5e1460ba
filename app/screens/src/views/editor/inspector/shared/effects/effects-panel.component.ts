import { Component, computed, inject, input } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { Glow } from './glow.component.ts';
import { GradientLayer } from './gradient-layer.component.ts';
import { Shadows } from './shadows.component.ts';
import { Strokes } from './strokes.component.ts';

export type EffectPart = 'stroke' | 'shadow' | 'glow' | 'gradient';

/** Every layer of looks that the chosen element has, to change one by one: all of them, or `only` some. */
@Component({
  selector: 'pellu-effects',
  imports: [Glow, GradientLayer, Shadows, Strokes],
  template: `
    @if (page.selection()) {
      @if (show('stroke')) {
        <pellu-strokes />
      }
      @if (show('shadow')) {
        <pellu-shadows />
      }
      @if (show('glow')) {
        <pellu-glow />
      }
      @if (show('gradient')) {
        <pellu-gradient-layer />
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-4);
    }
  `,
})
export class EffectsPanel {
  readonly only = input<readonly EffectPart[] | null>(null);
  protected readonly page = inject(OpenPage);
  readonly #shown = computed(() => new Set(this.only()));

  protected show(part: EffectPart): boolean {
    return this.only() === null || this.#shown().has(part);
  }
}
