import { booleanAttribute, Component, computed, inject, input } from '@angular/core';
import { CanvasBridge } from '../../page/canvas-bridge.ts';
import { Gradients } from '../../page/operations/gradients.ts';
import { LookPreviews } from '../../page/operations/look-preview.ts';
import type { GradientEdit } from '../../../../controls/colour.ts';
import { GradientFill } from '../../../../controls/gradient/gradient-fill.component.ts';

/** The gradient of the chosen element. */
@Component({
  selector: 'pellu-element-gradient',
  imports: [GradientFill],
  template: `
    <pellu-gradient-fill
      [gradient]="gradient()"
      [exact]="exact()"
      (edit)="set($event)"
      (tryOn)="tryOn($event)"
    />
  `,
})
export class ElementGradient {
  readonly exact = input(false, { transform: booleanAttribute });
  readonly #bridge = inject(CanvasBridge);
  readonly #gradients = inject(Gradients);
  readonly #lookPreviews = inject(LookPreviews);
  protected readonly gradient = computed(() => this.#bridge.selection()?.effects.gradient ?? null);

  protected set({ patch, commit, preset }: GradientEdit): void {
    if (preset) this.#gradients.setGradientPreset(preset, commit);
    else this.#gradients.setGradient(patch, commit);
  }

  protected tryOn(edit: GradientEdit | null): void {
    if (edit) this.#lookPreviews.previewLook(() => this.set(edit));
    else this.#lookPreviews.endPreview();
  }
}
