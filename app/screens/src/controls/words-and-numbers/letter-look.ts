let measuring: CanvasRenderingContext2D | undefined;

/** What tells apart how a letter looks in the first of these fonts that has it. */
export function letterLook(letter: string, stack: string): string {
  measuring ??= document.createElement('canvas').getContext('2d')!;
  measuring.font = `100px ${stack}`;
  const measured = measuring.measureText(letter);
  const { width, actualBoundingBoxAscent: up, actualBoundingBoxDescent: down } = measured;
  return [width, up, down, measured.actualBoundingBoxLeft, measured.actualBoundingBoxRight].join();
}
