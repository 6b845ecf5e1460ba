import type { SceneObject } from '../contracts.ts';
import type { Letter } from '../lib/letter.ts';
import { ownReach } from '../groups/group-reach.ts';
import { pictureEffects } from '../looks/picture-effects.ts';
import {
  isSeveral,
  looksReach,
  outlineWeight,
  stylePasses,
  withOwnOpacity,
  withProps,
} from '../looks/style-passes.ts';
import { drawAsOne } from '../looks/one-tone.ts';
import { drawTextBox } from '../looks/text-box.ts';
import { BaseFabricObject, FabricObject, FabricText, Group, holding, hook, once } from '../scene.ts';

type Step = (...given: unknown[]) => unknown;

/** Draws boxes, glows, extra shadows and extra outlines below an object. */
export class LayeredStyleHook {
  static hook(): void {
    once(FabricObject, '__qtvLayeredStyle', () => {
      hook(BaseFabricObject.prototype, 'render', drawLayers);
      hook(BaseFabricObject.prototype, 'willDrawShadow', willDrawAround);
      // From beside the page, or out of view, a shadow may still fall on what shows.
      hook(BaseFabricObject.prototype, 'isOnScreen', function (this: SceneObject, own) {
        return !!own.call(this) || (!!this.canvas && this.willDrawShadow());
      });
      hook(Group.prototype, 'shouldCache', cacheWhenMasked);
      // Texts write their own style before the step that all share.
      hook(FabricObject.prototype, '_createBaseSVGMarkup', inOwnOpacity);
      hook(FabricText.prototype, 'getSvgStyles', inOwnOpacity);
      for (const step of ['_render', '_toSVG']) hook(FabricText.prototype, step, withOutlinesApart);
    });
  }
}

function drawLayers(this: SceneObject, own: Step, context: CanvasRenderingContext2D): void {
  if (!isSeveral(this)) return void withOwnOpacity(this, () => own.call(this, context));
  const drawOn = (surface: CanvasRenderingContext2D) => {
    const draw = () => own.call(this, surface);
    drawTextBox(this, surface);
    for (const pass of stylePasses(this)) withProps(this, pass, draw);
    withOwnOpacity(this, draw);
  };
  const { opacity, globalCompositeOperation } = this;
  if (opacity >= 1 || !opacity) return drawOn(context);
  // Seen through one by one, what lies below the object would darken it.
  context.save();
  context.globalCompositeOperation = globalCompositeOperation;
  drawAsOne(
    context,
    opacity,
    (surface) => holding(this, SOLID, () => drawOn(surface)),
    reachOf(this, context),
  );
  context.restore();
}

/** How far an object and its looks paint from its middle; nothing for a group, whose members have looks of their own. */
function reachOf(object: SceneObject, context: CanvasRenderingContext2D) {
  if (object instanceof Group) return undefined;
  context.save();
  object.transform(context);
  const frame = context.getTransform();
  context.restore();
  const { x, y } = ownReach(object);
  const more = looksReach(object);
  return { frame, x: x + more, y: y + more };
}

const SOLID = { opacity: 1, globalCompositeOperation: 'source-over' } as const;

function inOwnOpacity(this: SceneObject, own: Step, ...given: unknown[]): unknown {
  return withOwnOpacity(this, () => own.apply(this, given));
}

/** A letter of a curved text has the weight that the text gives it. */
function withOutlinesApart(this: FabricText & Partial<Letter>, own: Step, ...given: unknown[]): unknown {
  const weight = this.stroke && !this.owner ? outlineWeight(this) : {};
  return holding(this, weight, () => own.apply(this, given));
}

/** A group's bitmap ends at the group's edge. A member that paints around itself tells so, and the group draws without one. */
function willDrawAround(this: SceneObject, own: Step): boolean {
  const isBlurred = !!this.shadow?.blur;
  return !!own.call(this) || isBlurred || isSeveral(this) || !!pictureEffects(this)?.stroke;
}

/** A mask only works on a bitmap. */
function cacheWhenMasked(this: Group, own: Step): boolean {
  this.ownCaching = !!own.call(this) || this.needsItsOwnCache();
  return this.ownCaching;
}
