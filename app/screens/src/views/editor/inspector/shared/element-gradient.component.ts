/*
 * Connects the general gradient editor to the page: the selection's gradient goes in, and previews
 * and commits come out as changes to Gradients. Previews of presets take a detour through
 * LookPreviews, which can end them again.
 */
import { booleanAttribute, Component, computed, inject, input } from '@angular/core';
import { OpenPage } from '../../page/open-page.ts';
import { Gradients } from '../../page/effects/gradients.ts';
import { LookPreviews } from '../../page/looks/look-preview.ts';
import type { GradientChange } from '../../../../controls/colour/colour.ts';
import { GradientFill } from '../../../../controls/colour/gradient/gradient-fill.component.ts';
import type { Ending } from '../../../../services/open-work/ending.ts';

/** The gradient of the chosen element. */
@Component({
  selector: 'pellu-element-gradient',
  imports: [GradientFill],
  template: `
    <pellu-gradient-fill
      [gradient]="gradient()"
      [exact]="exact()"
      (preview)="preview($event)"
      (commit)="set($event)"
    />
  `,
})
export class ElementGradient {
  /**
   * The transform lets a parent write the bare attribute exact to mean true.
   */
  readonly exact = input(false, { transform: booleanAttribute });
  readonly #page = inject(OpenPage);
  readonly #gradients = inject(Gradients);
  readonly #lookPreviews = inject(LookPreviews);
  protected readonly gradient = computed(() => this.#page.selection()?.effects.gradient ?? null);

  /**
   * A preset wins over a patch when a change carries both. Without how, this is the final commit.
   */
  protected set({ patch, preset }: GradientChange, how?: Ending): void {
    if (preset) this.#gradients.setGradientPreset(preset, how);
    else this.#gradients.setGradient(patch, how);
  }

  /**
   * A null change means that the preview is over. Other changes than presets are applied live at
   * once.
   */
  protected preview(change: GradientChange | null): void {
    if (!change) this.#lookPreviews.endPreview();
    else if (change.preset) this.#lookPreviews.preview(() => this.set(change, { live: true }));
    else this.set(change, { live: true });
  }
}
