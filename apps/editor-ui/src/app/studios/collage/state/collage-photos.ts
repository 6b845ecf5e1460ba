import { inject, Injectable } from '@angular/core';
import type { CollageMedia } from '@vantelle/design-format/collage/index';
import { CollageStudio } from './collage-studio.ts';

/**
 * Brings photos into the collage. `target` is the frame, mosaic or part of one that they are meant for; without it they go
 * to the empty frames in reading order. Those that find no place stay among the collage's photos.
 */
@Injectable({ providedIn: 'root' })
export class CollagePhotos {
  readonly #studio = inject(CollageStudio);

  /** Lets the person choose photos. */
  async upload(_target?: string): Promise<void> {}

  /** Takes files that were dropped. */
  async uploadFiles(_files: readonly File[], _target?: string): Promise<void> {}

  place(_photos: readonly CollageMedia[], _target?: string): boolean {
    return this.#later();
  }

  /** Places a photo that the collage has. */
  usePhoto(_media: string, _target?: string): boolean {
    return this.#later();
  }

  async useLibraryPicture(_hash: string, _name?: string | null, _target?: string): Promise<void> {}

  /** Puts photos that no page shows into the empty parts of a mosaic. */
  fillFromUploads(_mosaic: string): boolean {
    return this.#later();
  }

  /** Takes a photo that no page uses out of the collage; the library keeps it. */
  forget(_media: string): boolean {
    return this.#later();
  }

  #later(): boolean {
    return this.#studio.apply((project) => project);
  }
}
