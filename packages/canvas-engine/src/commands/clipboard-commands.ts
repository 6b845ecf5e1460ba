import type { SceneCanvas, SceneObject } from '../contracts.ts';
import { mongoObjectId } from '../element-record.ts';
import { Point, util } from '../scene.ts';
import type { Command } from './invoker.ts';
import { addCopy, copyOf, moveTo } from './copies.ts';

/** How far right and down of the last copy each further one lands, in page units. */
const STEP = 40;

/** Copies what is selected. */
export class CopyCommand implements Command {
  private readonly canvas: SceneCanvas;

  constructor(canvas: SceneCanvas) {
    this.canvas = canvas;
  }

  async execute(): Promise<SceneObject | undefined> {
    const active = this.canvas.getActiveObject();
    return active && copyOf(active);
  }
}

/** Puts a copy of what was copied a step further right and down, and selects it. */
export class PasteCommand implements Command {
  protected readonly canvas: SceneCanvas;
  protected readonly buffer: SceneObject;

  constructor(canvas: SceneCanvas, buffer: SceneObject) {
    this.canvas = canvas;
    this.buffer = buffer;
  }

  async execute(): Promise<true> {
    const { canvas, buffer } = this;
    const copy = await copyOf(buffer);
    canvas.discardActiveObject();
    addCopy(canvas, copy, this.place());
    buffer.set({ id: mongoObjectId() });
    moveTo(buffer, { left: buffer.left + STEP, top: buffer.top + STEP });
    canvas.setActiveObject(copy);
    canvas.requestRenderAll();
    return true;
  }

  /** Where the copy goes. */
  protected place(): { left: number; top: number } {
    return { left: this.buffer.left + STEP, top: this.buffer.top + STEP };
  }
}

/** Puts the copy where the engine's right-click menu was opened. */
export class PasteHereCommand extends PasteCommand {
  /** Read at once: the menu is gone when the copy is ready. */
  private readonly pointer = document.querySelector('.canvas-menu')?.getAttribute('cursor-position');

  protected override place(): { left: number; top: number } {
    if (!this.pointer) return super.place();
    const pointer = JSON.parse(this.pointer) as { left: number; top: number };
    const { left, top } = this.canvas.upperCanvasEl.getBoundingClientRect();
    const toPage = util.invertTransform(this.canvas.viewportTransform);
    const { x, y } = new Point(pointer.left - left, pointer.top - top).transform(toPage);
    return { left: x, top: y };
  }
}
