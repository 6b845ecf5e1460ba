import { Injectable, inject } from '@angular/core';
import { AsksForPicture } from '../asks-for-picture.ts';
import { BlendedPictures } from '../../../page/pictures/blended-pictures.ts';

/** Lays a picture that the person chooses over the chosen one. */
@Injectable({ providedIn: 'root' })
export class ChooseBlend extends AsksForPicture {
  readonly #blendedPictures = inject(BlendedPictures);
  readonly choose = (): Promise<void> => this.ask(({ url }) => this.#blendedPictures.setBlendImage(url));
}
