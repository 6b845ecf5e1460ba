import { addOperations } from './add-operations.ts';

/** Cuts objects out along a mask, and releases them. */
export class ClippingMaskHook {
  static hook(): void {
    addOperations({
      async qtvClipPath(object, objectShape) {
        const copy = await objectShape.clone();
        // A mask is found by its whole box: what it masks covers it.
        objectShape.set({ perPixelTargetFind: false });
        copy.set({ absolutePositioned: true });
        object.set({ clipPath: copy });
        this.renderAll();
        this.qtvDataChanged();
      },
      qtvUnClipPath(object, objectShape, shouldRenderAll = true) {
        objectShape.set({ absolutePositioned: false, perPixelTargetFind: true });
        const styles = objectShape.qtvStyles;
        // The mask of an inverted cut-out is hidden by its opacity.
        if (styles?.clipToInverted)
          objectShape.set({ qtvStyles: { ...styles, clipToInverted: false }, opacity: 1 });
        // So may one be that would show through its picture.
        else if (!objectShape.opacity) objectShape.set({ opacity: object.opacity });
        object.set({ clipPath: undefined });
        if (!object.locked) object.set({ selectable: true, evented: true });
        if (!shouldRenderAll) return;
        this.renderAll();
        this.qtvDataChanged();
      },
    });
  }
}
