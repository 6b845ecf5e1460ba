import { moveBy, pageFrame, wayTo } from '../page/arrange.ts';
import type { Alignment, SceneCanvas, SceneObject } from '../contracts.ts';
import type { Command } from './invoker.ts';

export type StackOrder = 'bring_to_front' | 'bring_forward' | 'bring_backward' | 'send_to_back';

/** Moves what is selected in the stack; several objects keep their order among each other. */
export class OrderCommand implements Command {
  private readonly canvas: SceneCanvas;
  private readonly type: StackOrder;

  constructor(canvas: SceneCanvas, type: StackOrder) {
    this.canvas = canvas;
    this.type = type;
  }

  execute(): void {
    const { canvas } = this;
    const selected = new Set(canvas.getActiveObjects());
    const upwards = canvas.getObjects().filter((object) => selected.has(object));
    const downwards = upwards.toReversed();
    const steps: Record<StackOrder, () => void> = {
      bring_to_front: () => upwards.forEach((object) => canvas.bringObjectToFront(object)),
      send_to_back: () => downwards.forEach((object) => canvas.sendObjectToBack(object)),
      bring_forward: () => downwards.forEach((object) => this.step(object, 1, selected)),
      bring_backward: () => upwards.forEach((object) => this.step(object, -1, selected)),
    };
    steps[this.type]?.();
    canvas.requestRenderAll();
  }

  /** One place up or down, unless another selected object is there: it is at the end of the stack already. */
  private step(object: SceneObject, way: 1 | -1, selected: ReadonlySet<SceneObject>): void {
    const objects = this.canvas.getObjects();
    const place = objects.indexOf(object) + way;
    const neighbour = objects[place];
    if (neighbour && !selected.has(neighbour)) this.canvas.moveObjectTo(object, place);
  }
}

/** Turns what is selected to an angle, about its middle. */
export class RotateCommand implements Command {
  private readonly canvas: SceneCanvas;
  private readonly degrees: number;

  constructor(canvas: SceneCanvas, degrees: number) {
    this.canvas = canvas;
    this.degrees = degrees;
  }

  execute(): void {
    const active = this.canvas.getActiveObject();
    if (!active) return;
    withTiles(active, () => active.rotate(this.degrees));
    active.setCoords();
    this.canvas.requestRenderAll();
  }
}

/** Moves what is selected to an edge or to the middle of the page. The caller announces the change. */
export class AlignToPageCommand implements Command {
  private readonly canvas: SceneCanvas;
  private readonly type: Alignment;

  constructor(canvas: SceneCanvas, type: Alignment) {
    this.canvas = canvas;
    this.type = type;
  }

  execute(): void {
    const active = this.canvas.getActiveObject();
    if (!active) return;
    active.setCoords();
    const page = pageFrame(this.canvas);
    withTiles(active, () => moveBy(active, wayTo(this.type, active.getBoundingRect(), page)));
    this.canvas.requestRenderAll();
  }
}

/** Changes an object and lets tiles follow. */
function withTiles(object: SceneObject, change: () => void): void {
  object.imagePatternBeforeUpdateMinions(object);
  change();
  object.imagePatternUpdateMinions(object);
}
