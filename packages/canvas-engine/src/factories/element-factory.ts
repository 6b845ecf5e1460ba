import type { SceneCanvas, SceneObject } from '../contracts.ts';
import { oppositeColour, pageSize } from '../maths.ts';
import { Point } from '../scene.ts';
import type { ElementOptions } from './element-options.ts';

/** Makes elements of one kind on a canvas. */
export abstract class ElementFactory {
  protected readonly canvas: SceneCanvas;

  constructor(canvas: SceneCanvas) {
    this.canvas = canvas;
  }

  /** Makes an element that is on no canvas yet; nothing when it can't be made from these options. */
  abstract make(options: ElementOptions): Promise<SceneObject | undefined>;

  /** Makes an element and puts it on the page. */
  abstract add(options: ElementOptions): Promise<SceneObject | undefined>;

  /** Puts an object in the middle of the page, whatever the zoom and the margin. */
  protected setCenter(object: SceneObject): void {
    const { width, height } = pageSize(this.canvas);
    object.setPositionByOrigin(new Point(width / 2, height / 2), 'center', 'center');
    object.setCoords();
  }

  /** Adds a new object on top, and draws the page with it. */
  protected place(object: SceneObject, isCenter = false, isActive = true): void {
    this.canvas.discardActiveObject();
    this.canvas.add(object);
    if (isCenter) this.setCenter(object);
    if (isActive) this.canvas.setActiveObject(object);
    this.canvas.renderAll();
  }

  /** A colour that stands out from the page. */
  protected standOutColour(): string {
    const { backgroundColor } = this.canvas;
    return oppositeColour(typeof backgroundColor === 'string' && backgroundColor ? backgroundColor : '#fff');
  }
}
