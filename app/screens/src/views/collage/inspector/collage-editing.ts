import { computed, inject, Injectable } from '@angular/core';
import { withFields } from '@vantelle/design-format';
import {
  isFrame,
  isMosaic,
  isTile,
  pageFonts,
  pageProjects,
  type FramePhoto,
} from '@vantelle/design-format/collage/index';
import type { Ending } from '../../../services/open-work/ending.ts';
import {
  ItemEditing,
  type EffectHabits,
  type TextChange,
} from '../../../shared/studio/inspector/item-editing.ts';
import { CollageEdits } from '../state/collage-edits.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import type { ItemPatch } from '../state/collage-types.ts';

type PhotoChange = { [Field in keyof FramePhoto]?: FramePhoto[Field] | undefined };

/** For a short side of 1080; the outline of a shape begins as wide on every page. */
const habitsOf = (unit: number, isShape: boolean): EffectHabits => ({
  fresh: {
    fill: '#f4a261',
    stroke: { color: '#ffffff', width: isShape ? 6 : Math.round(4 * unit) },
    shadow: { color: '#00000066', blur: 10 * unit, x: 0, y: 4 * unit },
    glow: { color: '#ffd166', blur: Math.round(18 * unit) },
    gradient: { color: '#ff8fab', angle: 90 },
    background: { color: '#ffffff', padding: 16 * unit, radius: 8 * unit },
  },
  most: {
    stroke: Math.round(60 * unit),
    shadow: Math.round(40 * unit),
    glow: Math.round(60 * unit),
    background: Math.round(60 * unit),
  },
});

/** How the inspector's sections read and change the one item that is chosen. */
@Injectable({ providedIn: 'root' })
export class CollageEditing extends ItemEditing<ItemPatch> {
  readonly #studio = inject(CollageStudio);
  readonly #edits = inject(CollageEdits);
  readonly item = this.#studio.only;
  readonly text = computed(() => {
    const item = this.item();
    return item?.kind === 'text' ? item : null;
  });
  readonly shape = computed(() => {
    const item = this.item();
    return item?.kind === 'shape' ? item : null;
  });
  readonly frame = computed(() => {
    const item = this.item() ?? undefined;
    return isFrame(item) ? item : null;
  });
  readonly part = computed(() => {
    const item = this.item() ?? undefined;
    return isTile(item) ? item : null;
  });
  readonly mosaic = computed(() => {
    const item = this.item() ?? undefined;
    return isMosaic(item) ? item : null;
  });
  readonly work = 'collage';
  readonly habits = computed(() => habitsOf(this.#studio.unit(), this.shape() !== null));
  readonly newText = this.#studio.newText;
  readonly fontsInUse = computed(() => {
    const project = this.#studio.project();
    return project ? pageProjects(project).flatMap(([, page]) => pageFonts(page)) : [];
  });

  override typeInPlace(id: string): void {
    this.#studio.typing.set(id);
  }

  set(change: ItemPatch): boolean {
    return this.#change(change);
  }

  preview(change: ItemPatch): void {
    this.#change(change, { live: true });
  }

  override commit(change: ItemPatch): void {
    this.set(change);
  }

  settle(): void {
    this.#studio.work.settle();
  }

  /** Changes the photo of the chosen frame; one that has come into it meanwhile takes the change. */
  setPhoto(change: PhotoChange, how?: Ending): void {
    this.#edits.patchMany(
      [this.item()?.id ?? ''],
      (item) => (isFrame(item) && item.image ? { image: withFields(item.image, change) } : null),
      how,
    );
  }

  async fontReady(_id: string, { font }: TextChange): Promise<void> {
    if (font) await this.#studio.engine()?.fontsReady([font]);
  }

  async isStillHere(wait: Promise<unknown>): Promise<boolean> {
    const page = this.#studio.pageId();
    return (await this.#studio.work.whenHere(wait, () => this.#studio.pageId() === page)) ?? false;
  }

  setText(id: string, change: TextChange): void {
    this.#edits.setText(id, change);
  }

  #change(change: ItemPatch, how?: Ending): boolean {
    const item = this.item();
    if (!item) return false;
    return item.kind === 'text'
      ? this.#edits.setText(item.id, change as TextChange, how)
      : this.#edits.patch(item.id, change, how);
  }
}
