import type { SceneObject } from '../contracts.ts';
import { FabricImage, Group, hasPixels, Pattern } from '../scene.ts';

/** A place on the page whose picture couldn't be loaded. */
export interface Gap {
  element: SceneObject;
  file: HTMLImageElement;
  fill(picture: HTMLImageElement): void;
}

const isGone = (file: unknown): file is HTMLImageElement =>
  file instanceof HTMLImageElement && !!file.src && !hasPixels(file);

/** The gaps in an element: in what it shows or is filled with, in its mask and in its members. */
export function gapsIn(element: SceneObject): Gap[] {
  const gaps = [element.clipPath, ...(element instanceof Group ? element.getObjects() : [])].flatMap((part) =>
    part ? gapsIn(part as SceneObject) : [],
  );
  for (const paint of [element.fill, element.stroke])
    if (paint instanceof Pattern && isGone(paint.source))
      gaps.push({ element, file: paint.source, fill: (picture) => (paint.source = picture) });
  const { width, height } = element;
  if (element instanceof FabricImage && isGone(element._originalElement))
    gaps.push({
      element,
      file: element._originalElement,
      fill: (picture) => element.setElement(picture, { width, height }),
    });
  return gaps;
}
