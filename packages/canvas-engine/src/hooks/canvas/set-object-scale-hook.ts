import { hook, once, Textbox } from '../../scene.ts';

/** Keeps a text as wide as its widest word while its side is dragged. */
export class SetObjectScaleHook {
  static hook(): void {
    once(Textbox, '__qtvKeepsMinimumWidth', () => {
      hook(Textbox.prototype, 'set', function (this: Textbox, own, key, value) {
        const dragged = this.canvas?._currentTransform;
        const byItsSide = key === 'width' && dragged?.target === this && dragged.action === 'resizing';
        return byItsSide && value < this.getMinWidth() ? this : own.call(this, key, value);
      });
    });
  }
}
