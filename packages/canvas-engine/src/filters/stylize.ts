import { filters } from '../scene.ts';
import type { StyleId } from '../styles/looks.table.ts';
import { stretched } from './held-picture.ts';
import { mix } from './painted.ts';

/** A picture in a style, in the size at which the style is worked out. */
export interface StyledLook {
  of: StyleId;
  canvas: OffscreenCanvas;
  /** Its pixels stay square when they are enlarged. */
  nearest?: boolean;
}

/** Shows a photo as a drawing, a print and the like. What it looks like is worked out beforehand, by `styledLook`. */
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
    const { canvas, nearest } = this.look!;
    mix(imageData.data, stretched(canvas, imageData, {}, !nearest), this.strength);
  }

  override toObject(): { type: 'Stylize' } {
    return { type: this.type, style: this.style, strength: this.strength } as { type: 'Stylize' };
  }
}
