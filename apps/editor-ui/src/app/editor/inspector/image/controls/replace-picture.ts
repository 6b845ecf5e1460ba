import { Injectable } from '@angular/core';
import { AsksForPicture } from '../asks-for-picture.ts';

/** Puts a picture that the person chooses in place of the chosen one. */
@Injectable({ providedIn: 'root' })
export class ReplacePicture extends AsksForPicture {
  readonly replace = (): Promise<void> =>
    this.ask(({ url, mime, name }) => this.bridge.replaceImage(url, mime, name));
}
