import { filters } from '../scene.ts';
import type { StyleId } from '../styles/looks.table.ts';
import type { PixelBuffer } from '../styles/pixels.ts';
import { stretch } from '../styles/stretch.ts';
import { mix } from './painted.ts';

/** A picture in a style: in the size in which it is shown, or in that at which the style was worked out. */
export interface StyledLook {
  of: StyleId;
  pixels: PixelBuffer;
  /** Its pixels stay square when they are enlarged. */
  nearest?: boolean;
}

/** Shows a photo as a drawing, a print and the like. What it looks like is worked out beforehand, in `styled-looks.ts`. */
export class Stylize extends filters.BaseFilter<'Stylize'> {
  static override type = 'Stylize';
  static override defaults = { style: '', strength: 1 };
  declare style: string;
  declare strength: number;
  readonly cpuOnly = true;
  /** Without one, the picture stays as it is. */
  look?: StyledLook;

  override isNeutralState(): boolean {
    return !this.look;
  }

  override applyTo2d({ imageData }: { imageData: ImageData }): void {
    const { pixels, nearest } = this.look!;
    mix(imageData.data, stretch(pixels, imageData, !nearest).data, this.strength);
  }

  override toObject(): { type: 'Stylize' } {
    return { type: this.type, style: this.style, strength: this.strength } as { type: 'Stylize' };
  }
}
