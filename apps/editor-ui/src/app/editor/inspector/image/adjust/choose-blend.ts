import { Injectable } from '@angular/core';
import { AsksForPicture } from '../asks-for-picture.ts';

/** Lays a picture that the person chooses over the chosen one. */
@Injectable({ providedIn: 'root' })
export class ChooseBlend extends AsksForPicture {
  readonly choose = (): Promise<void> => this.ask(({ url }) => this.bridge.setBlendImage(url));
}
