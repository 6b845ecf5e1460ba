import type { SceneCanvas } from '../src/contracts.ts';

/** The page as a browser draws its SVG, on a surface of the page's size. */
export async function drawnSvg(canvas: SceneCanvas): Promise<CanvasRenderingContext2D> {
  const picture = new Image();
  picture.src = `data:image/svg+xml,${encodeURIComponent(canvas.toSVG())}`;
  await picture.decode();
  const surface = document.createElement('canvas');
  surface.width = canvas.width;
  surface.height = canvas.height;
  const context = surface.getContext('2d', { willReadFrequently: true })!;
  context.drawImage(picture, 0, 0);
  return context;
}

/** The share of a drawing's pixels, in per cent, that differ clearly from another's; anti-aliased edges hardly count. */
export function difference(one: CanvasRenderingContext2D, other: CanvasRenderingContext2D): number {
  const { width, height } = one.canvas;
  const [a, b] = [one, other].map((context) => context.getImageData(0, 0, width, height).data);
  let differing = 0;
  for (let at = 0; at < a!.length; at += 4) {
    const distance = [0, 1, 2, 3].map((channel) => Math.abs(a![at + channel]! - b![at + channel]!));
    if (Math.max(...distance) > 100) differing++;
  }
  return (400 * differing) / a!.length;
}
