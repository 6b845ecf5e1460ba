import { inject, Injectable } from '@angular/core';
import { OpenPage } from '../page/open-page.ts';
import { fit, loadPicture } from '../../mockups/index.ts';

const LONGEST = 2000;
/** Each takes up to 16 MB. */
const MOST_KEPT = 6;

/** The pictures of the designs that mockups on the page show. */
@Injectable({ providedIn: 'root' })
export class DesignPictures {
  readonly #page = inject(OpenPage);
  readonly #kept = new Map<string, Promise<HTMLCanvasElement>>();
  readonly #sizes = new Map<string, { width: number; height: number } | null>();

  /** Rejects when it can't be read, and tries again the next time. */
  at(address: string): Promise<HTMLCanvasElement> {
    return this.keep(address, this.#kept.get(address) ?? this.#read(address));
  }

  keep(address: string, picture: Promise<HTMLCanvasElement>): Promise<HTMLCanvasElement> {
    this.#kept.delete(address);
    this.#kept.set(address, picture);
    picture.catch(() => this.#kept.delete(address));
    if (this.#kept.size > MOST_KEPT) this.#kept.delete(this.#kept.keys().next().value!);
    return picture;
  }

  /** A design's size; null until it is known, when the page is drawn again. */
  sizeOf(address: string): { width: number; height: number } | null {
    const known = this.#sizes.get(address);
    if (known !== undefined) return known;
    this.#sizes.set(address, null);
    this.at(address).then(
      ({ width, height }) => {
        this.#sizes.set(address, { width, height });
        this.#page.canvas?.requestRenderAll();
      },
      () => {},
    );
    return null;
  }

  async #read(address: string): Promise<HTMLCanvasElement> {
    const picture = await loadPicture(address);
    return fit(picture, { width: picture.naturalWidth, height: picture.naturalHeight }, LONGEST);
  }
}
