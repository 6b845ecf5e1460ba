import type { SceneObject } from '@vantelle/canvas-engine';
import { Point } from '@vantelle/canvas-engine/scene';
import { isFrame } from '@vantelle/design-format/collage/photo-frames';
import type { BridgeGroup } from '../bridge-groups.ts';
import type { CanvasBridge } from '../canvas-bridge.ts';
import { dropDraggedPhotos } from '../dragged-photos.ts';
import type { PagePoint } from './adding.ts';
import { freeFrames } from './collages.ts';

/** What a picture that is dropped lands in: an empty frame, or a picture whose place it takes; a mockup prints it. */
export interface DropTarget {
  kind: 'frame' | 'replace';
  id: string;
}

/** Pictures that are dropped on frames, and on what is in them. */
export interface FrameDrops {
  /** `dragged` lies on the page already, above what it is dropped on. */
  dropTarget(point: PagePoint, dragged?: SceneObject): DropTarget | null;
  /** Marks on the page what takes a picture that is dragged over it from elsewhere. */
  showDrop(target: DropTarget | null): void;
  /** One step; false when the picture has to be added to the page as any other. */
  dropInto(target: DropTarget, url: string, name: string, mime: string): Promise<boolean>;
  /** Puts a picture into the empty frame that is chosen, or the next one of the chosen collage; else on the page as any other. */
  placePicture(url: string, name: string, mime: string): Promise<void>;
}

declare module '../canvas-bridge.ts' {
  interface CanvasBridge extends FrameDrops {}
}

const isStill = ({ type, qtvElementType, videoSrc }: SceneObject): boolean =>
  type === 'image' && qtvElementType === 'image' && !videoSrc;

/** What an element under the pointer says of a drop; undefined leaves it to what lies below. */
function targetIn(bridge: CanvasBridge, element: SceneObject, point: Point): DropTarget | null | undefined {
  const replace = ({ id }: SceneObject): DropTarget => ({ kind: 'replace', id: id! });
  if (isFrame(element)) {
    const picture = bridge.maskedBy(element);
    return picture ? replace(picture) : { kind: 'frame', id: element.id! };
  }
  const frame = isStill(element) && element.clipPath ? bridge.clipPair(element)?.mask : undefined;
  // Beside its frame nothing of a picture is seen.
  if (frame && isFrame(frame)) return frame.containsPoint(point) ? replace(element) : undefined;
  if (element.clipPath) return undefined;
  if (element.qtvMockup && bridge.mockupPrints)
    return bridge.mockupPrints.isOver(element, point) ? replace(element) : null;
  return isStill(element) && element === bridge.activeObject() ? replace(element) : null;
}

const operations: Omit<FrameDrops, 'showDrop'> & ThisType<CanvasBridge> = {
  dropTarget({ x, y }, dragged) {
    const point = new Point(x, y);
    for (const element of this.selectable().toReversed()) {
      if (element === dragged) continue;
      const target = element.containsPoint(point) ? targetIn(this, element, point) : undefined;
      if (target !== undefined) return target;
    }
    return null;
  },
  dropInto({ kind, id }, url, name, mime) {
    const mockup = kind === 'replace' ? this.find(id) : null;
    // Drawing takes a while: what is done meanwhile is no part of it.
    if (mockup?.qtvMockup && this.mockupPrints) return this.mockupPrints.use(mockup, url, name);
    return this.asOneStep(async () => {
      const there = this.find(id);
      if (!there) return false;
      if (kind === 'frame') {
        const before = new Set(this.pageElements());
        await this.addImage(url, name, mime);
        const picture = this.activeObject();
        if (picture && !before.has(picture)) await this.maskImage(id, picture.id!);
        // Once it is on its way, nobody has to add it again.
        return true;
      }
      this.chooseElements([there]);
      return this.replaceImage(url, mime, name);
    });
  },
  async placePicture(url, name, mime) {
    const chosen = this.eachTarget().length === 1 ? this.activeObject() : null;
    const isFree = chosen && isFrame(chosen) && !this.maskedBy(chosen);
    const frame = isFree ? chosen.id : freeFrames(this.selection()?.collage)[0];
    if (frame && (await this.dropInto({ kind: 'frame', id: frame }, url, name, mime))) return;
    await this.addImage(url, name, mime);
  },
};

function install(bridge: CanvasBridge): void {
  const show = dropDraggedPhotos(bridge);
  const showDrop = (target: DropTarget | null): void => {
    const element = target && bridge.find(target.id);
    show(element && (bridge.clipPair(element)?.mask ?? element));
  };
  Object.assign(bridge, operations, { showDrop });
}

export const frameDrops: BridgeGroup = { install };
