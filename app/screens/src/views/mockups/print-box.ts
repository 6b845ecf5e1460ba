import type { LibraryMockup } from '@vantelle/design-format/mockup/types';

/** The box round the part of a mockup's photo that is printed, in fractions of the photo's width and height. */
export function printBox({ width, height, surface }: Pick<LibraryMockup, 'width' | 'height' | 'surface'>) {
  const points =
    surface.kind === 'quad'
      ? surface.corners
      : [-1, 1].flatMap((side) => {
          const x = surface.cx + side * surface.radius * Math.sin(surface.arc / 2);
          return [
            { x, y: surface.top },
            { x, y: surface.bottom + (surface.ryBottom ?? surface.ry) },
          ];
        });
  const xs = points.map(({ x }) => x / width);
  const ys = points.map(({ y }) => y / height);
  const left = Math.min(...xs);
  const top = Math.min(...ys);
  return { left, top, width: Math.max(...xs) - left, height: Math.max(...ys) - top };
}
