/*
 * Backs the panel of a chosen mockup. What is chosen comes from Adjusting, and its product is
 * looked up by id among the mockups that the studio loads. The two dialogs only return a choice;
 * the change itself is then handed to MockupDesigns or MockupElements, so closing a dialog without
 * choosing leaves the element alone.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject } from '@angular/core';
import { isPrintedBare, MOCKUP_SCALE_MAX, MOCKUP_SCALE_MIN } from '@vantelle/design-format/mockup/element';
import { DESIGN_CHOOSER, MockupStudio } from '../../../../mockups/index.ts';
import { ColorField } from '../../../../../controls/colour/color-field.component.ts';
import { Dialogs } from '../../../../../controls/floating/dialogs/dialogs.ts';
import { Icon } from '../../../../../controls/icons/icon.component.ts';
import { Slider } from '../../../../../controls/fields/slider.component.ts';
import { Adjusting } from '../../../mockups/adjusting.ts';
import { MockupDesigns } from '../../../mockups/mockup-designs.ts';
import { MockupElements } from '../../../mockups/mockup-elements.ts';

/**
 * The dialog's code is imported only when this function is called.
 */
const SWAP = async () => (await import('../../../mockups/swap.dialog.ts')).SwapDialog;

/** What a mockup shows: its design and where that lies, its product and the product's colour. */
@Component({
  selector: 'pellu-mockup-panel',
  imports: [ColorField, Icon, NgTemplateOutlet, Slider],
  templateUrl: './mockup-panel.component.html',
  styleUrls: ['../../shared/panel.css', './mockup-panel.component.css'],
})
export class MockupPanel {
  protected readonly elements = inject(MockupElements);
  protected readonly designs = inject(MockupDesigns);
  protected readonly studio = inject(MockupStudio);
  protected readonly adjusting = inject(Adjusting);
  readonly #dialogs = inject(Dialogs);
  protected readonly limits = { min: MOCKUP_SCALE_MIN, max: MOCKUP_SCALE_MAX };
  protected readonly chosen = this.adjusting.chosen;
  /**
   * Undefined until the studio's list holds the product, so readers have to cope with a mockup
   * that is chosen but not yet known.
   */
  protected readonly mockup = computed(() =>
    this.studio.mockups().find(({ id }) => id === this.chosen()?.data.mockup),
  );
  /** What most people want first on a shirt comes first. */
  protected readonly isBare = computed(() => !!this.mockup() && isPrintedBare(this.mockup()!));
  /**
   * True only for scale 1 at x 0, y 0; a scale of 1.2 or a shift of any size makes it false. It
   * may be read only while something is chosen, as it throws otherwise.
   */
  protected readonly isAsStored = computed(() => {
    const { scale, x, y } = this.chosen()!.data.place;
    return scale === 1 && x === 0 && y === 0;
  });
  constructor() {
    // Not waited for: the panel shows at once, and `mockup` fills in when the list arrives.
    void this.studio.load();
  }

  protected async choose(id: string): Promise<void> {
    const heading = `Choose the design for ${this.mockup()?.name ?? 'the mockup'}`;
    const chosen = await this.#dialogs.open(DESIGN_CHOOSER, heading);
    if (chosen) await this.designs.choose(id, chosen);
  }

  /**
   * `id` is the element and `now` its present product. Picking the same product again is dropped
   * here, so it causes no change.
   */
  protected async swap(id: string, now: string): Promise<void> {
    const mockup = await this.#dialogs.open(SWAP, now);
    if (mockup && mockup.id !== now) await this.elements.change(id, { mockup: mockup.id });
  }
}
