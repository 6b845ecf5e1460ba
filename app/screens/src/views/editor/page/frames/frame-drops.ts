import { inject, Injectable } from '@angular/core';
import type { SceneCanvas, SceneObject } from '@vantelle/canvas-engine';
import { isPicture } from '@vantelle/canvas-engine/looks/picture-effects';
import { Color, Point } from '@vantelle/canvas-engine/scene';
import { isPhotoFrame } from '@vantelle/design-format/collage/photo-frames';
import type { PagePart } from '../page-part.ts';
import { OpenPage } from '../open-page.ts';
import { Choosing } from '../arranging/choosing.ts';
import { NewElements } from '../new-elements.ts';
import { clipPair, maskedBy, Masks } from '../groups/masks.ts';
import { PagePictures } from '../pictures/pictures.ts';
import { dropDraggedPhotos, type DropTarget } from './dragged-photos.ts';
import type { PagePoint } from '../new-elements.ts';
import { freeFrames } from './collages.ts';

const isStill = ({ type, qtvElementType, videoSrc }: SceneObject): boolean =>
  type === 'image' && qtvElementType === 'image' && !videoSrc;

/** Whether people see what lies below an element, as through a line round a frame or through hollow letters. */
const isClear = (element: SceneObject): boolean =>
  !isPicture(element) &&
  (!element.fill || (typeof element.fill === 'string' && new Color(element.fill).getAlpha() === 0));

/** What an element under the pointer says of a drop; undefined leaves it to what lies below. */
function targetIn(page: OpenPage, element: SceneObject, point: Point): DropTarget | null | undefined {
  const replace = ({ id }: SceneObject): DropTarget => ({ kind: 'replace', id: id! });
  if (isPhotoFrame(element)) {
    const picture = maskedBy(page, element);
    return picture ? replace(picture) : { kind: 'frame', id: element.id! };
  }
  const frame = isStill(element) && element.clipPath ? clipPair(page, element)?.mask : undefined;
  // Beside its frame nothing of a picture is seen.
  if (frame && isPhotoFrame(frame)) return frame.containsPoint(point) ? replace(element) : undefined;
  if (element.clipPath || isClear(element)) return undefined;
  if (element.qtvMockup && page.mockupPrints)
    return page.mockupPrints.isOver(element, point) ? replace(element) : null;
  return isStill(element) && element === page.activeObject() ? replace(element) : null;
}

/** Pictures that are dropped on frames, and on what is in them. */
@Injectable({ providedIn: 'root' })
export class FrameDrops implements PagePart {
  readonly #page = inject(OpenPage);
  #show: (target: SceneObject | null) => void = () => {};
  readonly #choosing = inject(Choosing);
  readonly #newElements = inject(NewElements);
  readonly #masks = inject(Masks);
  readonly #pagePictures = inject(PagePictures);

  attached(canvas: SceneCanvas): void {
    this.#show = dropDraggedPhotos(this.#page, canvas, (point, photo) => this.dropTarget(point, photo));
  }

  /** `dragged` lies on the page already, above what it is dropped on. */
  dropTarget({ x, y }: PagePoint, dragged?: SceneObject): DropTarget | null {
    const point = new Point(x, y);
    for (const element of this.#choosing.selectable().toReversed()) {
      if (element === dragged) continue;
      const target = element.containsPoint(point) ? targetIn(this.#page, element, point) : undefined;
      if (target !== undefined) return target;
    }
    return null;
  }

  /** Marks on the page what takes a picture that is dragged over it from elsewhere. */
  showDrop(target: DropTarget | null): void {
    const element = target && this.#page.find(target.id);
    this.#show(element && (clipPair(this.#page, element)?.mask ?? element));
  }

  /** One step; false when the picture has to be added to the page as any other. */
  dropInto({ kind, id }: DropTarget, url: string, name: string, mime: string): Promise<boolean> {
    const mockup = kind === 'replace' ? this.#page.find(id) : null;
    // Drawing takes a while: what is done meanwhile is no part of it.
    if (mockup?.qtvMockup && this.#page.mockupPrints) return this.#page.mockupPrints.use(mockup, url, name);
    return this.#page.asOneStep(async () => {
      const there = this.#page.find(id);
      if (!there) return false;
      if (kind === 'frame') {
        const before = new Set(this.#page.pageElements());
        await this.#newElements.addImage(url, name, mime);
        const picture = this.#page.activeObject();
        if (picture && !before.has(picture)) await this.#masks.maskImage(id, picture.id!);
        // Once it is on its way, nobody has to add it again.
        return true;
      }
      this.#page.choose([there]);
      return this.#pagePictures.replaceImage(url, mime, name);
    });
  }

  /** Puts a picture into the empty frame that is chosen, or the next one of the chosen collage; else on the page as any other. */
  async placePicture(url: string, name: string, mime: string): Promise<void> {
    const chosen = this.#page.chosen().length === 1 ? this.#page.activeObject() : null;
    const isFree = chosen && isPhotoFrame(chosen) && !maskedBy(this.#page, chosen);
    const frame = isFree ? chosen.id : freeFrames(this.#page.selection()?.collage)[0];
    if (frame && (await this.dropInto({ kind: 'frame', id: frame }, url, name, mime))) return;
    await this.#newElements.addImage(url, name, mime);
  }
}
