import type { FabricImage } from '../scene.ts';

/** The part of a picture's element that fills the picture's box, in the element's own pixels. */
export interface PictureRegion {
  element: CanvasImageSource;
  elementWidth: number;
  elementHeight: number;
  x: number;
  y: number;
  width: number;
  height: number;
}

/** A video is shown whole: the size in its record may be another than that of its file. */
function videoRegion(element: HTMLVideoElement): PictureRegion | undefined {
  const { videoWidth: width, videoHeight: height } = element;
  if (!width || !height) return undefined;
  return { element, elementWidth: width, elementHeight: height, x: 0, y: 0, width, height };
}

/** What a picture shows, whatever its crop and the size of its filtered copy; nothing without pixels. */
export function pictureRegion(picture: FabricImage): PictureRegion | undefined {
  const element = picture.getElement() as HTMLImageElement | HTMLVideoElement | undefined;
  if (element instanceof HTMLVideoElement) return videoRegion(element);
  const elementWidth = element?.naturalWidth || element?.width || 0;
  const elementHeight = element?.naturalHeight || element?.height || 0;
  if (!element || !elementWidth || !elementHeight) return undefined;
  // A resizing filter makes a copy of another size and notes the ratio.
  const across = picture['_filterScalingX'] || 1;
  const down = picture['_filterScalingY'] || 1;
  return {
    element,
    elementWidth,
    elementHeight,
    x: Math.max(0, (picture.cropX || 0) * across),
    y: Math.max(0, (picture.cropY || 0) * down),
    width: Math.min(elementWidth, picture.width * across),
    height: Math.min(elementHeight, picture.height * down),
  };
}

/** Whether a picture shows its whole element, pixel for pixel. */
export const showsAll = (picture: FabricImage, region: PictureRegion): boolean =>
  region.x === 0 &&
  region.y === 0 &&
  region.width === region.elementWidth &&
  region.height === region.elementHeight &&
  region.width === picture.width &&
  region.height === picture.height;
