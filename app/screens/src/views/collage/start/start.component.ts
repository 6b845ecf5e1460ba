import { Component, computed, inject, signal } from '@angular/core';
import {
  COLLAGE_MAX_SIDE,
  COLLAGE_MIN_SIDE,
  COLLAGE_PRINT_DPI,
  COLLAGE_SIZES,
  type CollageSize,
  type DressedLayout,
} from '@vantelle/design-format/collage/index';
import { ipcMessage } from '@vantelle/host-bridge';
import { RecentDesigns } from '../../../shared/recent-designs/recent-designs.component.ts';
import { HomeFind } from '../../../services/window/home-find.ts';
import { pictureKindOf } from '../../../services/media/picture-kind.ts';
import { carriesFiles, takeDrop } from '../../../services/media/drag-kinds.ts';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { PageHead } from '../../../controls/panels/page-head.component.ts';
import { clamp } from '../../../controls/words-and-numbers/rounding.ts';
import { NumberLine } from '../../../shared/studio/inspector/number-line.component.ts';
import { LayoutGallery } from '../layouts/layout-gallery.component.ts';
import { CollagePhotos } from '../state/collage-photos.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import { NewCollages } from '../state/new-collages.ts';

const USES: readonly { use: CollageSize['use']; name: string }[] = [
  { use: 'screen', name: 'For screens' },
  { use: 'print', name: 'For printing' },
];

const millimetres = (pixels: number): number => Math.round((pixels / COLLAGE_PRINT_DPI) * 25.4);

/** What stands under the name: the paper or the shape; of papers that are called by theirs, their sides. */
const hintOf = ({ name, label, width, height }: CollageSize): string => {
  const hint = label.split(/,| · 300/)[0]!;
  return hint === name ? `${millimetres(width)} × ${millimetres(height)} mm` : hint;
};

const sizesFor = (use: CollageSize['use']) =>
  Object.entries(COLLAGE_SIZES)
    .filter(([, size]) => size.use === use)
    .map(([id, size]) => ({
      ...size,
      id,
      name: size.name.replace(/ [\d× ]+$/, ''),
      tip: `${size.label}, ${size.width} × ${size.height} px`,
      hint: hintOf(size),
    }));

/** How wide a small sheet of these proportions is that is neither taller nor wider than there is room for. */
const sheetWidth = (width: number, height: number): number => Math.min(64, (40 * width) / height);

/** The ways to a collage: a size with a frame or a layout in it, or a recent one. */
@Component({
  selector: 'pellu-collage-start',
  imports: [Icon, LayoutGallery, NumberLine, PageHead, RecentDesigns],
  templateUrl: './start.component.html',
  styleUrl: './start.component.css',
  host: { '(dragover)': 'over($event)', '(drop)': 'drop($event)' },
})
export class CollageStart {
  protected readonly studio = inject(CollageStudio);
  protected readonly find = inject(HomeFind);
  readonly #collages = inject(NewCollages);
  readonly #photos = inject(CollagePhotos);
  protected readonly trouble = signal('');
  protected readonly uses = USES.map((use) => ({ ...use, sizes: sizesFor(use.use) }));
  protected readonly use = signal(this.uses[0]!);
  protected readonly sheetWidth = sheetWidth;
  protected readonly limits = { min: COLLAGE_MIN_SIDE, max: COLLAGE_MAX_SIDE };
  /** The key of a named size, or "custom". */
  protected readonly size = signal('square');
  protected readonly own = signal({ width: 1600, height: 1200 });
  protected readonly page = computed(() => COLLAGE_SIZES[this.size()] ?? this.own());

  protected choose(use: (typeof this.uses)[number]): void {
    this.use.set(use);
    this.size.set(use.sizes[0]!.id);
  }

  protected setOwn(side: 'width' | 'height', pixels: number): void {
    const held = clamp(Math.round(pixels), COLLAGE_MIN_SIDE, COLLAGE_MAX_SIDE);
    this.own.update((own) => ({ ...own, [side]: held }));
  }

  protected over(event: DragEvent): void {
    if (carriesFiles(event)) event.preventDefault();
  }

  /** Photos that are dropped here are a collage at once. */
  protected async drop(event: DragEvent): Promise<void> {
    if (!carriesFiles(event)) return;
    event.preventDefault();
    const { files } = takeDrop(event);
    if (!(await Promise.all(files.map(pictureKindOf))).some(Boolean))
      return this.trouble.set('Only pictures can be dropped here: PNG, JPG, WebP, GIF or SVG.');
    await this.begin();
    await this.#photos.beginWith(files);
  }

  protected async begin(layout?: DressedLayout): Promise<void> {
    this.trouble.set('');
    await this.#collages
      .begin({ size: this.size(), ...this.own() }, layout)
      .catch((failure) => this.trouble.set(`The collage could not be made: ${ipcMessage(failure)}`));
  }
}
