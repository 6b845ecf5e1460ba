import { HeldPictureFilter, stretched } from './held-picture.ts';

/** Lays a painted copy over a picture. See-through parts stay so. */
export class Painted extends HeldPictureFilter<'Painted'> {
  static override type = 'Painted';
  static override defaults = { style: '', strength: 1 };
  declare style: string;
  declare strength: number;

  override applyTo2d({ imageData }: { imageData: ImageData }): void {
    const copy = this.held();
    if (copy) mix(imageData.data, stretched(copy, imageData), this.strength);
  }
}

/** Moves colours towards others by a share; how much of each pixel shows stays as it is. */
export function mix(data: Uint8ClampedArray, other: Uint8ClampedArray, share: number): void {
  const strength = Math.min(1, Math.max(0, Number(share) || 0));
  for (let i = 0; i < data.length; i += 4)
    for (let channel = i; channel < i + 3; channel++)
      data[channel]! += (other[channel]! - data[channel]!) * strength;
}
