import type { ObjectOperations, SceneObject } from '../contracts.ts';
import { ImagePattern } from '../lib/image-pattern.ts';
import { TextboxPattern } from '../lib/textbox-pattern.ts';
import { isTiled } from '../lib/tiled.ts';
import {
  Canvas,
  classRegistry,
  FabricImage,
  FabricObject,
  Group,
  hook,
  once,
  type Point,
  Textbox,
} from '../scene.ts';

/** Gives every object the tiling operations, and pages the classes of tiled pictures and texts. */
export class ImagePatternHook {
  static hook(): void {
    once(FabricObject, '__qtvTiles', () => {
      classRegistry.setClass(ImagePattern);
      classRegistry.setClass(TextboxPattern);
      hook(Canvas.prototype, '_pointIsInObjectSelectionArea', findTiledTexts);
    });
    Object.assign(FabricObject.prototype, TILING);
  }
}

/** A tiled text is looked for all over the page, since its tiles are; while it is typed into, only in its own box. */
function findTiledTexts(
  this: Canvas,
  own: (object: SceneObject, point: Point) => boolean,
  object: SceneObject,
  point: Point,
): boolean {
  return (object instanceof TextboxPattern && !object.isEditing) || own.call(this, object, point);
}

/** The tiled objects that move when this one does: itself, or members of a selection. */
const tiledIn = (object: SceneObject) =>
  [object, ...(object instanceof Group ? object.getObjects() : [])].filter(isTiled);

/** A new object of another kind from an object's record, at the same place and size. */
const convert = (
  object: SceneObject,
  Kind: { fromObject(record: object): Promise<SceneObject> },
  changes: object,
): Promise<SceneObject> => Kind.fromObject({ ...structuredClone(object.toObject()), ...changes });

const NEW_LAYOUT = {
  imagePatternAngle: 0,
  imagePatternHorizontalSpacing: 0,
  imagePatternVerticalSpacing: 0,
  imagePatternHorizontalOffset: 0,
  imagePatternVerticalOffset: 0,
};

const TILING: Partial<ObjectOperations> & ThisType<SceneObject> = {
  imagePatternBeforeUpdateMinions(target) {
    for (const tiled of tiledIn(this)) tiled.beforeUpdateMinions(target ?? this);
  },
  imagePatternUpdateMinions(target) {
    for (const tiled of tiledIn(this)) tiled.updateMinions(target ?? this);
  },
  async toImagePattern() {
    if (this.type !== 'image' || this.videoSrc) return undefined;
    return convert(this, ImagePattern, { shadow: null, ...NEW_LAYOUT });
  },
  async toImage() {
    return isTiled(this) && this instanceof ImagePattern
      ? convert(this, FabricImage, { shadow: null })
      : undefined;
  },
  async toTextboxPattern() {
    return this.type === 'textbox' ? convert(this, TextboxPattern, NEW_LAYOUT) : undefined;
  },
  async toTextboxFromPattern() {
    return this instanceof TextboxPattern ? convert(this, Textbox, {}) : undefined;
  },
};
