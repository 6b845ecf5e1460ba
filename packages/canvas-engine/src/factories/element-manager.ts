import type { SceneCanvas, SceneObject } from '../contracts.ts';
import type { ElementFactory } from './element-factory.ts';
import type { ElementOptions } from './element-options.ts';
import { Group } from './group.ts';
import { Image } from './image.ts';
import { Shape } from './shape.ts';
import { TextBox } from './text-box.ts';

const FACTORIES = { textbox: TextBox, image: Image, shape: Shape, group: Group } satisfies Record<
  string,
  new (canvas: SceneCanvas) => ElementFactory
>;

export type ElementKind = keyof typeof FACTORIES;

/** Adds new elements of every kind. */
export class ElementManager {
  private readonly canvas: SceneCanvas;

  constructor(canvas: SceneCanvas) {
    this.canvas = canvas;
  }

  /** Makes an element that is on no canvas yet, for callers who may not want it any more when it is ready. */
  async make(kind: ElementKind, options: ElementOptions): Promise<SceneObject | undefined> {
    return this.factory(kind)?.make(options);
  }

  /** Makes an element and puts it on the page; rejects when its file can't be had. */
  async add(kind: ElementKind, options: ElementOptions): Promise<SceneObject | undefined> {
    const factory = this.factory(kind);
    if (!factory) return undefined;
    const element = await factory.add(options);
    this.raisePrintArea();
    return element;
  }

  private factory(kind: ElementKind): ElementFactory | undefined {
    return Object.hasOwn(FACTORIES, kind) ? new FACTORIES[kind](this.canvas) : undefined;
  }

  /** Some designs carry the outline of what will be printed: it stays above everything. */
  private raisePrintArea(): void {
    const outline = this.canvas.getItem('printAreaRect');
    if (!outline) return;
    this.canvas.bringObjectToFront(outline);
    this.canvas.renderAll();
  }
}
