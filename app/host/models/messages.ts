/** The side of the square picture that the background remover takes, in pixels. */
export const SIDE = 1024;

/** How many numbers describe a painterly style. */
export const STYLE_LENGTH = 100;

/** A picture as bytes: red, green and blue of each pixel, row by row. */
export type Request =
  | { id: number; kind?: undefined; rgb: Uint8Array }
  | {
      id: number;
      kind: 'paint';
      rgb: Uint8Array;
      /** The file of the painting model. */
      model: string;
      width: number;
      height: number;
      style: readonly number[];
    };

export type Removed = { mask: Uint8Array; ms: number };
export type Painted = { rgb: Uint8Array; ms: number };

export type Answer = { id: number } & (Removed | Painted | { error: string });
