export { difference } from '../../packages/canvas-engine/testing/svg.ts';

/** An SVG text as the browser draws it, on a surface of this size. */
export async function drawnText(
  svg: string,
  { width, height }: { width: number; height: number },
): Promise<CanvasRenderingContext2D> {
  const picture = new Image();
  picture.src = `data:image/svg+xml,${encodeURIComponent(svg)}`;
  await picture.decode();
  const surface = document.createElement('canvas');
  Object.assign(surface, { width, height });
  const context = surface.getContext('2d', { willReadFrequently: true })!;
  context.drawImage(picture, 0, 0, width, height);
  return context;
}
