import type { SceneObject } from '@vantelle/canvas-engine';
import { FabricImage } from '@vantelle/canvas-engine/scene';
import type { Restore } from './own-writers.ts';

/** A clip that has not loaded gives an empty frame, which keeps the layout. */
function currentFrame(video: HTMLVideoElement, { width, height }: SceneObject): HTMLCanvasElement {
  const frame = document.createElement('canvas');
  frame.width = Math.max(1, Math.round(width || video.videoWidth));
  frame.height = Math.max(1, Math.round(height || video.videoHeight));
  if (video.videoWidth > 0) frame.getContext('2d')!.drawImage(video, 0, 0, frame.width, frame.height);
  return frame;
}

/** Puts the frame that each video shows now in the video's place. */
export function freezeVideos(objects: readonly SceneObject[]): Restore[] {
  return objects
    .filter((object) => object instanceof FabricImage)
    .filter((picture) => picture.getElement() instanceof HTMLVideoElement)
    .map((picture) => {
      const { _element, _originalElement } = picture;
      const frame = currentFrame(picture.getElement() as HTMLVideoElement, picture);
      Object.assign(picture, { _element: frame, _originalElement: frame });
      return () => void Object.assign(picture, { _element, _originalElement });
    });
}
