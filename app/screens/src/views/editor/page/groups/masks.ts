import { inject, Injectable } from '@angular/core';
import { copyPlace, isText, type SceneObject } from '@vantelle/canvas-engine';
import { isPicture } from '@vantelle/canvas-engine/looks/picture-effects';
import { FabricImage, type TMat2D } from '@vantelle/canvas-engine/scene';
import type { PagePart } from '../page-part.ts';
import { OpenPage } from '../open-page.ts';
import { optionOf } from '../elements/element-facts.ts';
import { NewElements } from '../new-elements.ts';
import { lineArtOf } from '../elements/line-art-element.ts';
import { applyCrop, cropRect, type PixelBox } from '../pixels/picture-crop.ts';
import { tieAnew } from './paired-pictures.ts';
import {
  croppedLook,
  fillBox,
  maskBox,
  movedLook,
  quartersOff,
  sidesOf,
  turnBox,
} from '../pixels/picture-place.ts';
import { layerKind, type SelectionModel } from '../elements/selection-model.ts';
import { writeQtv } from '../paint/painting.ts';
import type { MaskReading } from '../elements/selection-parts.ts';
import { maskAmong, masksAmong } from '../elements/shown-through.ts';

const kindOf = ({ type, qtvElementType }: SceneObject) => layerKind(type, qtvElementType ?? '');

export function canMask(element: SceneObject): boolean {
  // Nobody sees a picture through a line.
  const isLine = element.type === 'line' || lineArtOf(element) !== null;
  return kindOf(element) === 'text' || (kindOf(element) === 'shape' && !isLine);
}

export const canBeMasked = (element: SceneObject): boolean =>
  kindOf(element) === 'image' && (isPicture(element) || element.type === 'image');

/** The element that a picture shows through. */
const maskOf = (page: OpenPage, picture: SceneObject): SceneObject | null =>
  maskAmong(page.pageElements(), picture) ?? null;

/** The picture that a mask holds. */
export const maskedBy = (page: OpenPage, mask: SceneObject): SceneObject | null =>
  [...masksAmong(page.pageElements())].findLast(([, one]) => one === mask)?.[0] ?? null;

export interface ClipPair {
  image: SceneObject;
  mask: SceneObject;
}

/** The pair that a mask or a picture is part of; null for one that is alone, and for anything else. */
export function clipPair(page: OpenPage, element: SceneObject): ClipPair | null {
  if (canMask(element)) {
    const image = maskedBy(page, element);
    return image && { image, mask: element };
  }
  const mask = canBeMasked(element) ? maskOf(page, element) : null;
  return mask && { image: element, mask };
}

/** The box that a picture fills in its mask: turned with that, but a picture that lies on its side stays so. */
export function boxInMask(mask: SceneObject, picture: SceneObject): TMat2D {
  const box = maskBox(mask);
  return turnBox(box, quartersOff(picture, box));
}

/** Shows a part of a picture's file through its mask; the mask stays as it is. */
export function showThrough(mask: SceneObject, picture: FabricImage, part: PixelBox): void {
  const box = boxInMask(mask, picture);
  const { width, height } = sidesOf(box);
  const scale = Math.min(width / part.width, height / part.height);
  fillBox(picture, box, { x: part.x + part.width / 2, y: part.y + part.height / 2, scale });
  tieAnew(picture);
}

/** Turns a picture by quarters in its mask, which it fills again; false for a picture that moves by itself. */
export function turnInMask(page: OpenPage, picture: SceneObject, quarters: number): boolean {
  const isOpen = page.isolation()?.kind === 'clip';
  const mask = picture instanceof FabricImage && picture.clipPath && !isOpen && maskOf(page, picture);
  if (!mask) return false;
  const from = boxInMask(mask, picture);
  const to = turnBox(from, quarters);
  fillBox(picture, to, movedLook(picture, from, to));
  tieAnew(picture);
  return true;
}

function placeAbove(page: OpenPage, mask: SceneObject, picture: SceneObject): void {
  const canvas = page.canvas!;
  const from = canvas.getObjects().indexOf(picture);
  const base = canvas.getObjects().indexOf(mask);
  canvas.moveObjectTo(picture, from < base ? base : base + 1);
}

/** A picture that has left its mask shows all of its file: it was cut off at the mask's box only. */
function release(page: OpenPage, picture: SceneObject, mask: SceneObject | null): void {
  if (mask) {
    page.canvas!.qtvUnClipPath(picture, mask, false);
    const file = cropRect(picture);
    if (file)
      applyCrop(picture as FabricImage, { x: 0, y: 0, width: file.fullWidth, height: file.fullHeight });
  } else picture.set({ clipPath: undefined });
  picture.set({ perPixelTargetFind: false, dirty: true });
}

/** Pictures that are seen through a text or a shape. A mask holds one picture, which lies right above it. */
@Injectable({ providedIn: 'root' })
export class Masks implements PagePart {
  readonly #page = inject(OpenPage);
  readonly #newElements = inject(NewElements);

  readMask(element: SceneObject): MaskReading | null {
    const others = this.#page.pageElements().filter((other) => other !== element);
    const options = (wanted: (other: SceneObject) => boolean) => others.filter(wanted).map(optionOf);
    if (canMask(element)) {
      const filled = maskedBy(this.#page, element);
      const isFree = (other: SceneObject) => canBeMasked(other) && (!other.clipPath || other === filled);
      const inverted = element.qtvStyles?.clipToInverted === true;
      return {
        role: 'mask',
        filled: filled && optionOf(filled),
        inverted,
        images: options(isFree),
      };
    }
    if (!canBeMasked(element)) return null;
    const mask = maskOf(this.#page, element);
    // Asking each mask for its picture would take long on a crowded page.
    const taken = new Set(masksAmong(others).values());
    const isFree = (other: SceneObject) => canMask(other) && !taken.has(other);
    return { role: 'image', clippedTo: mask && optionOf(mask), masks: options(isFree) };
  }

  /**
   * Fits a picture into a mask, which lets go of the one that it held. What the picture showed in the mask that it comes
   * from, it goes on showing; `from` names that mask when the picture has been taken out of it already.
   */
  async maskImage(maskId: string, imageId: string, from?: SceneObject): Promise<void> {
    const mask = this.#page.find(maskId);
    const picture = this.#page.find(imageId);
    if (!mask || !picture || !canMask(mask) || !canBeMasked(picture)) return;
    // The copy comes later: until then the pair stays as it is, so that nobody reads or saves half of it.
    await this.#page.whenHere(mask.clone(), (copy) => {
      if (this.#page.find(maskId) !== mask || this.#page.find(imageId) !== picture) return;
      this.#page.changeLayers(() => {
        const box = boxInMask(mask, picture);
        const before = from ?? (picture.clipPath && maskOf(this.#page, picture));
        const photo = picture as FabricImage;
        const look = before ? movedLook(photo, boxInMask(before, picture), box) : croppedLook(photo, box);
        const held = maskedBy(this.#page, mask);
        if (held && held !== picture) release(this.#page, held, mask);
        if (picture.clipPath) release(this.#page, picture, maskOf(this.#page, picture));
        this.#page.canvas!.discardActiveObject();
        fillBox(photo, box, look);
        placeAbove(this.#page, mask, picture);
        // Beside a shape's outline nothing of the two is seen, and a press goes to what lies below. Letters are too thin for that.
        const isByOutline = !isText(mask) && !picture.videoSrc;
        mask.set({ perPixelTargetFind: isByOutline });
        const inverted = mask.qtvStyles?.clipToInverted === true;
        // Chosen with others, the mask counted its place from theirs when it was copied.
        copyPlace(mask, copy);
        copy.set({ id: mask.id, absolutePositioned: true, inverted, opacity: 1 });
        picture.set({ clipPath: copy, perPixelTargetFind: isByOutline, dirty: true });
        this.#page.choose([picture]);
      });
    });
  }

  /** Puts a stored picture on the page and into a mask, as one step; rejects with a sentence when it can't be had. */
  fillMask(maskId: string, { url, name, mime }: { url: string; name: string; mime: string }): Promise<void> {
    return this.#page.asOneStep(async () => {
      const before = new Set(this.#page.pageElements());
      await this.#newElements.addImage(url, name, mime);
      const added = this.#page.pageElements().findLast((element) => !before.has(element));
      if (added?.id && this.#page.find(maskId)) await this.maskImage(maskId, added.id);
    });
  }

  /** Takes the picture of a mask, or a picture from its mask; both stay where they are. */
  releaseMask(id: string): void {
    const element = this.#page.find(id);
    if (!element) return;
    const isMask = canMask(element);
    const picture = isMask ? maskedBy(this.#page, element) : element;
    if (!picture || !picture.clipPath) return;
    this.#page.changeLayers(() => {
      release(this.#page, picture, isMask ? element : maskOf(this.#page, picture));
    });
  }

  /** Cuts the mask's form out of the picture in place of all around it. */
  setMaskInverted(maskId: string, on: boolean): void {
    const mask = this.#page.find(maskId);
    if (!mask || !canMask(mask)) return;
    this.#page.change(mask, () => {
      writeQtv(mask, { clipToInverted: on });
      mask.set({ perPixelTargetFind: false, opacity: on ? 0 : 1 });
      const picture = maskedBy(this.#page, mask);
      (picture ?? mask).clipPath?.set({ inverted: on });
      picture?.set({ dirty: true });
    });
  }

  /** Clips a picture to the layer below it, or releases it; answers which, or nothing when neither can be done. */
  async toggleClipBelow(id: string): Promise<'released' | 'clipped' | undefined> {
    const picture = this.#page.find(id);
    if (!picture || !canBeMasked(picture)) return undefined;
    if (picture.clipPath) {
      if (!maskOf(this.#page, picture)) return undefined;
      this.releaseMask(id);
      return 'released';
    }
    const stack = this.#page.pageElements();
    const below = stack[stack.indexOf(picture) - 1];
    if (!below?.id || !canMask(below)) return undefined;
    await this.maskImage(below.id, id);
    return 'clipped';
  }

  read(element: SceneObject): Partial<SelectionModel> {
    return {
      mask: this.#page.answers.ask('mask', element, () => this.readMask(element)),
    };
  }
}
