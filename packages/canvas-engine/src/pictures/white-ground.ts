/** Lays white under a drawing for a JPEG, which would be black where the drawing can be seen through. */
export function layOnWhite(surface: HTMLCanvasElement): void {
  const context = surface.getContext('2d');
  if (!context) throw new Error('no drawing context');
  context.resetTransform();
  context.globalCompositeOperation = 'destination-over';
  context.fillStyle = '#ffffff';
  context.fillRect(0, 0, surface.width, surface.height);
}
