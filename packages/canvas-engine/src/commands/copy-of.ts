import type { SceneObject } from '../contracts.ts';
import { ActiveSelection, FabricImage, Group } from '../scene.ts';

const picturesIn = (object: SceneObject): FabricImage[] => {
  if (object instanceof FabricImage) return [object];
  return object instanceof Group ? object.getObjects().flatMap(picturesIn) : [];
};

/** A copy of an object or of a whole selection, on no page yet. It has the ids of its source. */
export async function copyOf<Kind extends SceneObject>(source: Kind): Promise<Kind> {
  // A video's record knows its file but not its picture, so the copy shows the element that the source shows.
  const videos = picturesIn(source).map((picture) => picture.videoSrc && picture.getElement());
  const copy = await source.clone();
  picturesIn(copy).forEach((picture, index) => {
    const { width, height } = picture;
    if (videos[index]) picture.setElement(videos[index], { width, height });
  });
  return copy;
}

/** The elements that stand on a page for a copy: itself, or the members of a selection. */
export const elementsOf = (copy: SceneObject): SceneObject[] =>
  copy instanceof ActiveSelection ? copy.getObjects() : [copy];
