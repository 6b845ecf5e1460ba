import { boxInGroup, moveBy, pageFrame, wayTo } from '../../page/arrange.ts';
import type { Alignment, SceneCanvas, SceneObject } from '../../contracts.ts';
import { Group } from '../../scene.ts';
import { addOperations } from './add-operations.ts';

/** A mask and what it cuts out, where the selection holds one of them. */
export interface ClipPair {
  /** 1 when there is such a pair. */
  status: 0 | 1;
  shape: SceneObject | null;
  image: SceneObject | null;
  activeObjects: SceneObject[];
}

const NO_PAIR: ClipPair = { status: 0, shape: null, image: null, activeObjects: [] };

/** Lines selected objects up with each other or with the page. */
export class AlignObjectsActiveHook {
  static hook(): void {
    addOperations({
      setAlignObjectsActive(alignTo, type) {
        if (!this.getActiveObject()) return;
        if (alignTo === 'items') AlignObjectsActiveHook.alignObjectsWithItems(this, type);
        else AlignObjectsActiveHook.alignObjectsWithPage(this, type);
      },
    });
  }

  /** Lines the members of the selection up with the selection's box. */
  static alignObjectsWithItems(canvas: SceneCanvas, type: Alignment): void {
    const selection = canvas.getActiveObject();
    if (!(selection instanceof Group)) return;
    const { width, height } = selection;
    const frame = { left: -width / 2, top: -height / 2, width, height };
    for (const member of selection.getObjects()) {
      member.imagePatternBeforeUpdateMinions(member);
      moveBy(member, wayTo(type, boxInGroup(member), frame));
      member.imagePatternUpdateMinions(member);
    }
    selection.set({ dirty: true });
    selection.setCoords();
    canvas.requestRenderAll();
    canvas.fire('qtv_after_align_objects', {});
  }

  /** Moves the selection to an edge or the centre of the page; a picture and its mask go together. */
  static alignObjectsWithPage(canvas: SceneCanvas, type: Alignment): void {
    const active = canvas.getActiveObject();
    if (!active) return;
    const { shape, image } = AlignObjectsActiveHook.getAlignClipPathData(canvas, active);
    const way = wayTo(type, (shape ?? active).getBoundingRect(), pageFrame(canvas));
    const apart = [shape, image].filter((object) => object && object !== active && object.group !== active);
    for (const object of [active, ...(apart as SceneObject[])]) moveBy(object, way);
    shape?.qtvUpdateClipPath();
    canvas.requestRenderAll();
  }

  /** The mask and the picture that the selection stands for. */
  static getAlignClipPathData(canvas: SceneCanvas, active: SceneObject): ClipPair {
    const members = active.isType('activeSelection') ? (active as Group).getObjects() : [active];
    const [first, second] = members;
    if (!first || members.length > 2) return NO_PAIR;
    if (second) {
      const masks = members.map((member) => (member.clipPath as SceneObject | undefined)?.id);
      return members.some((member) => member.id && masks.includes(member.id))
        ? { status: 1, shape: first, image: second, activeObjects: members }
        : NO_PAIR;
    }
    return pairOf(canvas, first);
  }
}

function pairOf(canvas: SceneCanvas, object: SceneObject): ClipPair {
  if (object.qtvElementType === 'image') {
    const mask = object.clipPath as SceneObject | undefined;
    if (!mask) return NO_PAIR;
    return {
      status: 1,
      shape: mask.id ? canvas.getItem(mask.id) : null,
      image: object,
      activeObjects: [object],
    };
  }
  const image = canvas
    .getObjects()
    .find(
      ({ qtvElementType, clipPath }) =>
        object.id && qtvElementType === 'image' && (clipPath as SceneObject | undefined)?.id === object.id,
    );
  return image ? { status: 1, shape: object, image, activeObjects: [object] } : NO_PAIR;
}
