import { computed, inject, Injectable, untracked } from '@angular/core';
import { OpenPage } from '../../page/open-page.ts';
import { PagePictures } from '../../page/pictures/pictures.ts';
import { PictureSources } from '../../page/pictures/picture-sources.ts';
import { activePicture } from '../../page/pictures/pictures.ts';

const LONGEST_SIDE = 132;

/** An address for what a small canvas shows; see-through parts stay so. */
export const addressOf = (canvas: HTMLCanvasElement): string => canvas.toDataURL('image/webp', 0.85);

/** A small copy of the chosen picture without its filters, for the tiles that try looks on it. */
@Injectable({ providedIn: 'root' })
export class PictureCopy {
  readonly #page = inject(OpenPage);
  readonly #pagePictures = inject(PagePictures);
  readonly #sources = inject(PictureSources);

  /** Differs for another picture, another file and another crop; null while no picture is chosen. */
  readonly of = computed(() => {
    const chosen = this.#page.selection();
    const picture = chosen && activePicture(this.#page);
    return (
      picture &&
      [chosen.id, ...Object.values(this.#pagePictures.cropRect() ?? {}), picture.getSrc()].join(' ')
    );
  });
  /** Null when its pixels can't be read. */
  readonly canvas = computed(() =>
    this.of() === null ? null : untracked(() => this.#sources.filterSource(LONGEST_SIDE)),
  );
  readonly address = computed(() => {
    const canvas = this.canvas();
    return canvas && addressOf(canvas);
  });
}
