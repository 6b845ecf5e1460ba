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
  if (strength === 1) return replace(data, other);
  for (let i = 0; i < data.length; i += 4) {
    data[i]! += (other[i]! - data[i]!) * strength;
    data[i + 1]! += (other[i + 1]! - data[i + 1]!) * strength;
    data[i + 2]! += (other[i + 2]! - data[i + 2]!) * strength;
  }
}

/** Most looks are worn at full strength: whole pixels are quicker than their colours one by one. */
function replace(data: Uint8ClampedArray, other: Uint8ClampedArray): void {
  const pixels = new Uint32Array(data.buffer, data.byteOffset, data.length / 4);
  const others = new Uint32Array(other.buffer, other.byteOffset, data.length / 4);
  // The last of a pixel's four bytes, the highest of the number, says how much of it shows.
  for (let i = 0; i < pixels.length; i++) pixels[i] = (pixels[i]! & 0xff000000) | (others[i]! & 0xffffff);
}
