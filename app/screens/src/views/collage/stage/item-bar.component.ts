/*
 * Keeps a toolbar beside the chosen items and tells its template what they are. The choice is
 * narrowed to a frame, a part or a mosaic, with null where it doesn't fit. The place is computed
 * from the items' boxes, the stage's scale and the bar's own measured size, and it goes to null,
 * which adds the away class, during a drag or while text is typed.
 */
import { Component, computed, DestroyRef, ElementRef, inject, signal } from '@angular/core';
import type { Size } from '@vantelle/design-format';
import { isFrame, isLocked, isMosaic, isTile, itemBox, itemOf } from '@vantelle/design-format/collage/index';
import { EscapeCloses } from '../../../controls/floating/escape-stack.ts';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { isSameSize, roundAll } from '../../../shared/studio/stage/turned-box.ts';
import { isOneGroup } from '../state/choosing.ts';
import { CollageEdits } from '../state/collage-edits.ts';
import { CollagePhotos } from '../state/collage-photos.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import { barPlace } from './bar-place.ts';
import { canTurn } from './pick-item.ts';
import { StageMarks } from './stage-marks.ts';
import { StageView } from './stage-view.ts';

/** The usual things to do with what is chosen, close to it. */
@Component({
  selector: 'pellu-item-bar',
  imports: [EscapeCloses, Icon],
  templateUrl: './item-bar.component.html',
  styleUrl: './item-bar.component.css',
  host: {
    class: 'toolbar floating',
    role: 'toolbar',
    'aria-label': 'What is chosen',
    '[class.away]': '!place()',
    '[style.left.px]': 'place()?.x',
    '[style.top.px]': 'place()?.y',
  },
})
export class ItemBar {
  protected readonly studio = inject(CollageStudio);
  protected readonly edits = inject(CollageEdits);
  protected readonly photos = inject(CollagePhotos);
  readonly #view = inject(StageView);
  readonly #marks = inject(StageMarks);
  /**
   * Zero until the observer first reports. Comparing by size keeps an equal measurement from
   * computing the place again.
   */
  readonly #size = signal<Size>({ width: 0, height: 0 }, { equal: isSameSize });

  protected readonly only = this.studio.only;
  protected readonly frame = computed(() => {
    const item = this.only() ?? undefined;
    return isFrame(item) ? item : null;
  });
  protected readonly part = computed(() => {
    const item = this.only() ?? undefined;
    return isTile(item) ? item : null;
  });
  protected readonly mosaic = computed(() => {
    const item = this.only() ?? undefined;
    return isMosaic(item) ? item : null;
  });
  protected readonly several = computed(() => this.studio.selected().length > 1);
  protected readonly isGroup = computed(() => isOneGroup(this.studio.selected()));
  protected readonly isFull = computed(() => this.edits.mosaicFull(this.mosaic()?.id ?? ''));
  /**
   * Gives the item itself rather than true, so a template can test it and use it at once.
   */
  protected readonly locked = computed(() => {
    const project = this.studio.project();
    const item = this.only();
    return project && item && isLocked(project, item) ? item : null;
  });

  /** Null while there is nothing to serve, or something moves. */
  protected readonly place = computed(() => {
    const project = this.studio.project();
    const chosen = this.#served();
    if (!project || !chosen.length || this.#marks.isDragging() || this.studio.typing()) return null;
    // Several items are served as one box round them all.
    const { x, y, width, height } = roundAll(chosen.map((item) => itemBox(project, item)));
    const corner = this.#view.corner();
    // perPx is collage pixels for one pixel of the screen, so its inverse scales boxes to the
    // screen. With perPx 2 and the corner at 30, an item at x 100 stands at 30 + 100 × 0.5 = 80.
    const scale = 1 / this.#view.perPx();
    const of = {
      x: corner.x + x * scale,
      y: corner.y + y * scale,
      width: width * scale,
      height: height * scale,
    };
    const only = this.only();
    // The turning handle needs room under the bar. For an item at y 60 and a bar 40 high, 60 - 14
    // - 40 = 6 still fits above; the handle takes 22 more, which gives -16, and the bar goes
    // below.
    const turns = only !== null && canTurn(only) && !this.locked() && !this.studio.editing();
    return barPlace(of, this.#size(), this.#view.inner(), turns);
  });

  constructor() {
    const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
    // The bar's size changes with its buttons, so it is observed instead of measured once. The
    // offset sizes include padding and border, which barPlace has to count.
    const sizes = new ResizeObserver(() =>
      this.#size.set({ width: nativeElement.offsetWidth, height: nativeElement.offsetHeight }),
    );
    sizes.observe(nativeElement);
    inject(DestroyRef).onDestroy(() => sizes.disconnect());
  }

  /** The frame whose photo is moved is served also when something else is chosen. */
  #served() {
    const project = this.studio.project();
    const editing = this.studio.editing();
    // When the edited item is no longer in the project this is undefined, and the bar goes back to
    // what is chosen.
    const edited = project && editing !== null ? itemOf(project, editing) : undefined;
    return edited ? [edited] : this.studio.selected();
  }

  /** A part is locked with its mosaic. */
  protected unlock(): void {
    const part = this.part();
    // Needs a single chosen item, since only() is taken as not null. For a part, its mosaic's id
    // is added: clearing the part alone would leave it locked through the mosaic.
    const ids = [this.only()!.id, ...(part ? [part.tile.of] : [])];
    this.edits.patchMany(ids, () => ({ locked: undefined }));
  }
}
