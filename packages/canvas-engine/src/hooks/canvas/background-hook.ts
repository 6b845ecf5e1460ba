/*
 * Shifts the background picture against the page frame, or clears the picture or the colour; both
 * work straight on the canvas's own background fields.
 */
import { moveBy, pageFrame, wayTo } from '../../page/arrange.ts';
import type { Alignment, SceneCanvas } from '../../contracts.ts';
import { addOperations } from './add-operations.ts';

/** Moves and removes the page's background. */
export class BackgroundHook {
  static hook(): void {
    addOperations({
      setAlignBackground(type) {
        BackgroundHook.alignBackgroundWithPage(this, type);
      },
      deleteBackground(type) {
        if (type === 'image') this.backgroundImage = undefined;
        else this.backgroundColor = '';
        this.renderAll();
        this.qtvDataChanged();
      },
    });
  }

  static alignBackgroundWithPage(canvas: SceneCanvas, type: Alignment): void {
    const picture = canvas.backgroundImage;
    // A page with only a colour has nothing to shift, so it is left without a redraw.
    if (!picture) return;
    moveBy(picture, wayTo(type, picture.getBoundingRect(), pageFrame(canvas)));
    canvas.requestRenderAll();
  }
}
