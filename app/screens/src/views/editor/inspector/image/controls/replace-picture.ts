import { Injectable, inject } from '@angular/core';
import { AsksForPicture } from '../asks-for-picture.ts';
import { PagePictures } from '../../../page/pictures/pictures.ts';

/** Puts a picture that the person chooses in place of the chosen one. */
@Injectable({ providedIn: 'root' })
export class ReplacePicture extends AsksForPicture {
  readonly #pagePictures = inject(PagePictures);
  readonly replace = (): Promise<void> =>
    this.ask(({ url, mime, name }) => this.#pagePictures.replaceImage(url, mime, name));
}
