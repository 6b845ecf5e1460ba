import { oppositeColour } from '../maths.ts';

/** Colours that stand out from a background. */
export class GenerateTheOppositeColor {
  static invertColor(colour: string): string {
    return oppositeColour(colour);
  }

  /** A text of exactly this length: zeros in front, or its last characters. */
  static padZero(text: string, length = 2): string {
    return text.padStart(length, '0').slice(-length);
  }
}
