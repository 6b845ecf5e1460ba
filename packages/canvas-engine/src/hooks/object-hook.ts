import { CanvasHelper } from '../canvas-helper.ts';
import { syncClipCopies } from '../groups/clip-copies.ts';
import type { ObjectOperations, PictureOperations, SceneObject } from '../contracts.ts';
import { isText } from '../element-record.ts';
import { fillGradient, makeGradient } from '../looks/fill-gradient.ts';
import { joinFineDashes } from '../paths/fine-dashes.ts';
import { followersOf, updateFollowers } from '../texts/followers.ts';
import { nameEmptyFrames } from '../pictures/frame-words.ts';
import { type GradientLine, gradientLine } from '../maths.ts';
import { keepLongPathsWhileZooming } from '../paths/long-paths.ts';
import { keepMirroring } from '../groups/mirrored-members.ts';
import { chooseBitmaps } from '../speed/object-bitmaps.ts';
import { drawDirectly } from '../speed/object-drawing.ts';
import { measureLongPaths } from '../paths/path-data.ts';
import { drawDots } from '../paths/path-dots.ts';
import {
  BaseFabricObject,
  config,
  Control,
  FabricImage,
  FabricObject,
  filters,
  hasPixels,
  hook,
  IText,
  Line,
  once,
  Textbox,
} from '../scene.ts';

/** Sets the defaults that every object starts with, and gives objects and pictures their operations. */
export class ObjectHook {
  static hook(): void {
    once(FabricObject, '__qtvObjectDefaults', setDefaults);
    Object.assign(FabricObject.prototype, OBJECT_OPERATIONS);
    Object.assign(FabricImage.prototype, PICTURE_OPERATIONS);
  }

  /** The two ends of a gradient at this angle, in a box of this size. */
  static _getOffset(angle: number, width: number, height: number): GradientLine {
    return gradientLine(angle, width, height);
  }
}

function setDefaults(): void {
  // Larger pictures are filtered without the graphics card.
  config.textureSize = 4096;
  config.configure({ NUM_FRACTION_DIGITS: 10 });
  Object.assign(BaseFabricObject.ownDefaults, { strokeUniform: true });
  Object.assign(FabricObject.ownDefaults, { lockScalingFlip: true, cornerStrokeColor: '#b8b8b8' });
  shareControls();
  keepTextsFromStretching();
  // Whether a text is locked is stored, whether it can be edited is not.
  hook(IText.prototype, 'enterEditing', function (own, ...given) {
    if (!this.locked) own.apply(this, given);
  });
  keepMirroring();
  chooseBitmaps();
  measureLongPaths();
  keepLongPathsWhileZooming();
  drawDots();
  joinFineDashes();
  nameEmptyFrames();
  drawDirectly();
  Line.ownDefaults = { padding: 5, perPixelTargetFind: false };
  filters.BlendImage.prototype.calculateMatrix = function () {
    const { scaleX, scaleY, left, top, width, height } = this.image;
    return [1 / scaleX, 0, 0, 0, 1 / scaleY, 0, -left / width, -top / height, 1];
  };
  // Blended with a picture that can't be had, a photo would turn black.
  hook(filters.BlendImage.prototype, 'isNeutralState', function (own) {
    return !hasPixels(this.image.getElement()) || own.call(this);
  });
}

/** One set of handles serves all objects of a class: nine new ones for each object would cost more than the object. */
function shareControls(): void {
  hook(FabricObject, 'createControls', function (own) {
    const { controls } = own.call(this);
    controls.mtr.offsetY = -20;
    return { controls };
  });
  hook(Line, 'createControls', function (own) {
    const { controls } = own.call(this);
    // A flat line that is dragged by its top or bottom handle grows without bound.
    for (const key of ['tl', 'tr', 'bl', 'br', 'mt', 'mb']) controls[key].visible = false;
    return { controls };
  });
  const made = new WeakMap<object, object>();
  for (const kind of [FabricObject, Line, Textbox])
    hook(kind, 'createControls', function (own) {
      const shared = made.get(this) ?? own.call(this);
      made.set(this, shared);
      return shared;
    });
}

/** Pulled at its top or bottom a text is distorted: it has these handles only where a person wants them. */
function keepTextsFromStretching(): void {
  hook(Control.prototype, 'getVisibility', function (own, object: SceneObject, key: string) {
    return isText(object) && ['mt', 'mb'].includes(key)
      ? object.qtvFullControl === true
      : own.call(this, object, key);
  });
}

const OBJECT_OPERATIONS: Partial<ObjectOperations> & ThisType<SceneObject> = {
  lock() {
    this.set({ locked: true, selectable: false, evented: false });
    if (this.qtvElementType === 'text') this.set({ editable: false });
  },
  unlock() {
    this.set({ locked: false, selectable: true, evented: true });
    if (this.qtvElementType === 'text') this.set({ editable: true });
  },
  customerLock() {
    this.set({ customerLocked: true });
  },
  customerUnlock() {
    this.set({ customerLocked: false });
  },
  hide() {
    this.set({ visible: false, hasBorders: false, hasControls: false });
  },
  show() {
    this.set({ visible: true, hasBorders: true, hasControls: true });
  },
  getZIndex() {
    return this.canvas?.getObjects().indexOf(this) ?? -1;
  },
  qtvGetObjectsFlowObject() {
    return followersOf(this);
  },
  qtvUpdateFlowObject() {
    return updateFollowers(this);
  },
  setGradient(property, options) {
    this.set({ [property]: makeGradient(options) });
  },
  qtvUpdateGradient() {
    const gradient = fillGradient(this.qtvStyles, this.width, this.height);
    if (gradient) this.setGradient('fill', gradient);
  },
  qtvUpdateClipPath() {
    if (this.qtvElementType !== 'image') syncClipCopies([this]);
  },
};

const PICTURE_OPERATIONS: PictureOperations & ThisType<FabricImage> = {
  isVideo() {
    return this.qtvMineType?.includes('video') ?? false;
  },
  async replaceSrc({ src, width, height }, callback) {
    if (this.isVideo()) {
      // Other pictures may show the element that this one has now.
      const video = await CanvasHelper.getFirstFrame(src, { id: this.id, width, height });
      this.setElement(video, { width, height });
    } else await this.setSrc(src, { crossOrigin: 'anonymous' });
    this.set({ dirty: true });
    callback?.(this);
  },
};
