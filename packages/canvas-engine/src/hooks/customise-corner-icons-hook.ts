import type { SceneCanvas, SceneObject } from '../contracts.ts';
import { showWithNextFrame } from '../speed/frame-reasons.ts';
import { loadRotationIcon } from '../guides/control-icons.ts';
import {
  accentOf,
  drawHandle,
  drawRotationHandle,
  ROTATION_HANDLE,
  strokeFrame,
  takeAccentColour,
} from '../guides/selection-look.ts';
import { knobPlace } from '../guides/turning-knob.ts';
import { ActiveSelection, Control, FabricObject, hook, once } from '../scene.ts';
import { isOneTemplate } from '../groups/template-part.ts';

/** Gives the selection its frame and handles. */
export class CustomiseCornerIconsHook {
  static hook(canvas: SceneCanvas): void {
    once(FabricObject, '__qtvSelectionLook', () => {
      drawFrames();
      drawHandles();
    });
    takeAccentColour(canvas);
    void loadRotationIcon().then((hasCome) => hasCome && showWithNextFrame(canvas));
  }
}

function drawFrames(): void {
  hook(FabricObject.prototype, '_drawBorders', function (own, ctx, size, style) {
    // A template that was just placed is one thing to the eye.
    if (this.group instanceof ActiveSelection && isOneTemplate(this.group.getObjects() as SceneObject[]))
      return;
    own.call(this, ctx, size, { borderColor: accentOf(this.canvas), ...style });
  });
  hook(FabricObject.prototype, 'strokeBorders', function (_own, ctx, size) {
    strokeFrame(this, ctx, size);
  });
  // The rotation handle stands close enough to need no line that leads to it.
  hook(FabricObject.prototype, 'drawControlsConnectingLines', () => undefined);
}

const isRotation = (control: Control): boolean => control.actionName === 'rotate';

function drawHandles(): void {
  // While an object is moved, its handles would only hide what it is moved to.
  hook(FabricObject.prototype, 'drawControls', function (own, ...given) {
    if (!this.isMoving) own.apply(this, given);
  });
  hook(Control.prototype, 'render', function (_own, ctx, left, top, _style, object) {
    (isRotation(this) ? drawRotationHandle : drawHandle)(ctx, [left, top], object);
  });
  hook(Control.prototype, 'positionHandler', function (own, size, matrix, object, control) {
    const find = () => own.call(this, size, matrix, object, control);
    return isRotation(this) ? knobPlace(this, object as SceneObject, size.y, find) : find();
  });
  hook(Control.prototype, 'calcCornerCoords', function (own, angle, size, ...given) {
    return own.call(this, angle, isRotation(this) ? Math.max(size, ROTATION_HANDLE) : size, ...given);
  });
}
