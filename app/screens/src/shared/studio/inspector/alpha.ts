/** Colours as projects keep them: "#rrggbb", or "#rrggbbaa" when something shows through. */
export const plainOf = (colour: string): string => colour.slice(0, 7);

export const alphaOf = (colour: string): number =>
  colour.length === 9 ? Math.round((parseInt(colour.slice(7), 16) / 255) * 100) / 100 : 1;

export function withAlpha(colour: string, alpha: number): string {
  const byte = Math.round(Math.min(1, Math.max(0, alpha)) * 255);
  return plainOf(colour) + (byte === 255 ? '' : byte.toString(16).padStart(2, '0'));
}

/** A new colour that lets through as much as the one before. */
export const keepAlpha = (colour: string, before: string): string => withAlpha(colour, alphaOf(before));
