import { Component, computed, effect, inject, untracked } from '@angular/core';
import type { ListedMockup } from '@vantelle/design-format/mockup/types';
import { DESIGN_CHOOSER, fit, MockupPicture, MockupStudio } from '../../../mockups/index.ts';
import { MOCKUP_DRAG_TYPE } from '../../../../services/media/drag-kinds.ts';
import { ChipRow } from '../../../../controls/lists/chip-row.ts';
import { ColorField } from '../../../../controls/colour/color-field.component.ts';
import { Dialogs } from '../../../../controls/floating/dialogs/dialogs.ts';
import { EdgeScroll } from '../../../../controls/lists/edge-scroll.ts';
import { FilterChips } from '../../../../controls/lists/filter-chips.component.ts';
import { FindBar } from '../../../../controls/lists/find-bar.component.ts';
import { Icon } from '../../../../controls/icons/icon.component.ts';
import { DesignStore } from '../../../../services/open-work/design-store.ts';
import { WindowState } from '../../../../services/window/window-state.ts';
import { MockupDesigns } from '../../mockups/mockup-designs.ts';
import { MockupFinder } from '../../mockups/mockup-finder.ts';

const PREVIEW_SIDE = 176;

/** Products with the chosen design on them; a press or a drag puts one on the page. */
@Component({
  selector: 'pellu-mockups-panel',
  imports: [ChipRow, ColorField, EdgeScroll, FilterChips, FindBar, Icon, MockupPicture],
  templateUrl: './mockups-panel.component.html',
  styleUrl: './mockups-panel.component.css',
})
export class MockupsPanel {
  protected readonly studio = inject(MockupStudio);
  protected readonly designs = inject(MockupDesigns);
  readonly #dialogs = inject(Dialogs);
  protected readonly finder = new MockupFinder(this.studio.mockups);
  protected readonly takesColour = computed(() => this.finder.shown().some(({ recolor }) => recolor));
  /** Files are saved, and told of, among the mockups of the home. */
  protected readonly said = computed(
    () => this.studio.busy() || (this.studio.file() ? '' : this.studio.note()),
  );
  protected readonly preview = computed(() => {
    const design = this.studio.design();
    return design && fit(design, design, PREVIEW_SIDE).toDataURL();
  });
  readonly #window = inject(WindowState);
  readonly #store = inject(DesignStore);
  /** The open design; null while the home covers the editor, which keeps this panel. */
  readonly #inSight = computed(() =>
    this.#window.view() === 'editor' ? (this.#store.document()?.id ?? '') : null,
  );

  constructor() {
    void this.studio.load();
    void this.designs.followPage();
    // The chosen design may have been changed while another one was open.
    effect(() => {
      if (this.#inSight() !== null) untracked(() => void this.studio.freshen());
    });
  }

  protected async choose(): Promise<void> {
    const chosen = await this.#dialogs.open(DESIGN_CHOOSER);
    if (chosen) await this.studio.use(chosen);
  }

  protected carry({ dataTransfer }: DragEvent, { id }: ListedMockup): void {
    dataTransfer?.setData(MOCKUP_DRAG_TYPE, id);
  }
}
