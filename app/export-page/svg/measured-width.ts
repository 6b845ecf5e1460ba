let measuring: CanvasRenderingContext2D | undefined;

/** How wide a canvas draws a text in a CSS font. */
export function measuredWidth(text: string, font: string): number {
  measuring ??= document.createElement('canvas').getContext('2d')!;
  measuring.font = font;
  return measuring.measureText(text).width;
}
