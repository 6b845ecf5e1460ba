import { Component, computed, inject, signal } from '@angular/core';
import {
  COLLAGE_MAX_SIDE,
  COLLAGE_MIN_SIDE,
  COLLAGE_SIZES,
  type CollageSize,
  type DressedLayout,
} from '@vantelle/design-format/collage/index';
import { ipcMessage } from '@vantelle/host-bridge';
import { RECENT_DESIGNS_STUDIO, RecentDesigns, type OpensDesigns } from '../../../library/index.ts';
import { Icon } from '../../../ui/icon.component.ts';
import { clamp } from '../../../ui/rounding.ts';
import { NumberLine } from '../../inspector/number-line.component.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import { NewCollages } from '../state/new-collages.ts';
import { LayoutChoice } from './layout-choice.component.ts';

const USES: readonly { use: CollageSize['use']; name: string }[] = [
  { use: 'screen', name: 'For screens' },
  { use: 'print', name: 'For printing' },
];

/** What stands under the name: of papers that are called by it, the pixels. */
const hintOf = ({ name, label, width, height }: CollageSize): string => {
  const [hint = ''] = label.split(' · 300');
  return hint === name ? `${width} × ${height}` : hint;
};

const sizesFor = (use: CollageSize['use']) =>
  Object.entries(COLLAGE_SIZES)
    .filter(([, size]) => size.use === use)
    .map(([id, size]) => ({ id, ...size, hint: hintOf(size) }));

/** How wide a small sheet of these proportions is that is neither taller nor wider than there is room for. */
const sheetWidth = (width: number, height: number): number => Math.min(64, (40 * width) / height);

/** The ways to a collage: a size with a frame or a layout in it, or a recent one. */
@Component({
  selector: 'pellu-collage-start',
  imports: [Icon, LayoutChoice, NumberLine, RecentDesigns],
  templateUrl: './start.component.html',
  styleUrl: './start.component.css',
  providers: [
    {
      provide: RECENT_DESIGNS_STUDIO,
      useFactory: (studio = inject(CollageStudio)): OpensDesigns => ({
        open: (_id, document, restored) => studio.work.open(document, restored),
      }),
    },
  ],
})
export class CollageStart {
  protected readonly studio = inject(CollageStudio);
  readonly #collages = inject(NewCollages);
  protected readonly trouble = signal('');
  protected readonly uses = USES.map(({ use, name }) => ({ name, sizes: sizesFor(use) }));
  protected readonly sheetWidth = sheetWidth;
  protected readonly limits = { min: COLLAGE_MIN_SIDE, max: COLLAGE_MAX_SIDE };
  /** The key of a named size, or "custom". */
  protected readonly size = signal('square');
  protected readonly own = signal({ width: 1600, height: 1200 });
  protected readonly page = computed(() => COLLAGE_SIZES[this.size()] ?? this.own());

  protected setOwn(side: 'width' | 'height', pixels: number): void {
    const held = clamp(Math.round(pixels), COLLAGE_MIN_SIDE, COLLAGE_MAX_SIDE);
    this.own.update((own) => ({ ...own, [side]: held }));
  }

  protected async begin(layout?: DressedLayout): Promise<void> {
    this.trouble.set('');
    await this.#collages
      .begin({ size: this.size(), ...this.own() }, layout)
      .catch((failure) => this.trouble.set(`The collage could not be made: ${ipcMessage(failure)}`));
  }
}
