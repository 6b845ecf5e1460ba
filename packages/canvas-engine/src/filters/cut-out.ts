import { HeldPictureFilter, stretched } from './held-picture.ts';

/** Hides the background of a picture: what its mask, a picture that is stretched over it, leaves clear. */
export class CutOut extends HeldPictureFilter<'CutOut'> {
  static override type = 'CutOut';

  override applyTo2d({ imageData }: { imageData: ImageData }): void {
    const mask = this.held();
    if (!mask) return;
    const { data } = imageData;
    const cover = stretched(mask, imageData, this.image);
    for (let i = 3; i < data.length; i += 4) data[i] = Math.round((data[i]! * cover[i]!) / 255);
  }
}
