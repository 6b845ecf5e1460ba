import { keepDrawnBackground } from './speed/background-bitmap.ts';
import { Bleed } from './page/bleed.ts';
import { type Background, CanvasBackground } from './page/canvas-background.ts';
import { CanvasHelper, type SceneRecord } from './canvas-helper.ts';
import { ContextMenu } from './commands/context-menu.ts';
import type { Engine, EngineConfig, SceneCanvas, SceneObject } from './contracts.ts';
import { keepLayersOfChange } from './speed/drag-layers.ts';
import type { ElementRecord } from './element-record.ts';
import { type ElementKind, ElementManager } from './factories/element-manager.ts';
import type { ElementOptions } from './factories/element-options.ts';
import { TextBox } from './factories/text-box.ts';
import { Fonts } from './texts/fonts.ts';
import { AFTER_DRAW_STEPS, CLASS_HOOKS } from './hooks/index.ts';
import { Events } from './keyboard/events.ts';
import { pageSize } from './maths.ts';
import { installPageMargin, sizeWithMargin } from './page/page-margin.ts';
import { Canvas as LibraryCanvas } from './scene.ts';
import { putBack } from './page/put-back.ts';
import { initSeamlessPattern } from './page/seamless-pattern.ts';

/** A page as hosts hand it over. Sizes are in page units. */
export interface PageRecord extends SceneRecord {
  width: number;
  height: number;
  /** Screen pixels for one page unit. */
  zoom: number;
  /** Whether the engine draws its own lines at the bleed. */
  bleed?: boolean;
  bleedValue?: number;
  /** Selected objects are drawn above all others while they are selected. */
  elements_selected_on_top?: boolean;
  type?: string;
}

/** An element that was picked from a catalogue, with the place where the pointer held it. */
export type PickedElement = Omit<ElementOptions, 'left' | 'top' | 'isCenter'> & {
  type: ElementKind;
  offsetX?: number;
  offsetY?: number;
};

/** Where something was let go, in the window. */
type DropPoint = { clientX: number; clientY: number };

/** Draws the pages of a design into one canvas element, and keeps them editable. */
export class Canvas implements Engine {
  canvas: SceneCanvas | undefined;
  canvasData: PageRecord | undefined;
  readonly config: EngineConfig = { enableContextMenu: true };
  readonly contextMenu = new ContextMenu();
  readonly events = new Events();
  readonly canvasBackground = new CanvasBackground();
  readonly bleed = new Bleed();

  /** Teaches the scene library the engine's classes and looks, for the whole window. Calling it again changes nothing. */
  static registerHooks(): void {
    for (const each of CLASS_HOOKS) each.hook();
  }

  setConfig(config: EngineConfig): void {
    Object.assign(this.config, config);
  }

  /** Draws the first page, into the canvas element with this id. */
  async draw(elementId: string, page: PageRecord): Promise<SceneCanvas> {
    this.canvasData = page;
    await Fonts.awaitFontsLoaded(page.objects);
    Canvas.registerHooks();
    const canvas = this.makeCanvas(elementId, page);
    this.setDimensions(page);
    await this.load(page);
    for (const step of AFTER_DRAW_STEPS) step(canvas, this);
    return canvas;
  }

  /** Draws another page into the same canvas. */
  async update(page: PageRecord): Promise<void> {
    this.setPreserveObjectStacking(!page.elements_selected_on_top);
    this.canvasData = page;
    await Fonts.awaitFontsLoaded(page.objects);
    this.setDimensions(page);
    await this.load(page);
  }

  /** Puts a serialised scene back, as undo does. Size and zoom stay, and so do the objects that are as the scene has them. */
  async reloadCanvas(scene: SceneRecord): Promise<void> {
    const canvas = this.getSceneCanvas();
    if (await putBack(canvas, scene)) return;
    await Fonts.awaitFontsLoaded(scene.objects);
    await CanvasHelper.loadFromJSONWithVideos(canvas, scene);
  }

  /** Sizes the canvas and draws it at once: a cleared canvas would flicker until the next frame. */
  setDimensions({ width, height, zoom }: { width: number; height: number; zoom: number }): void {
    const canvas = this.getSceneCanvas();
    Object.assign(canvas, { qtv_canvas_width: width, qtv_canvas_height: height });
    const { pageMargin, shownPart } = this.config;
    if (pageMargin) {
      const part = shownPart?.({ width: width * zoom, height: height * zoom });
      sizeWithMargin(canvas, width, height, zoom, pageMargin, part);
    } else {
      canvas.setDimensions({ width: width * zoom, height: height * zoom });
      canvas.setZoom(zoom);
    }
    canvas.renderAll();
  }

  /** Changes the zoom; the page keeps its size. */
  setZoom(zoom: number): void {
    const { width, height } = pageSize(this.getSceneCanvas());
    this.setDimensions({ width, height, zoom });
  }

  /** Adds an element where it was dropped, or in the middle of the page. */
  addNewElement(data: PickedElement, event?: DropPoint): Promise<SceneObject | undefined> {
    const { type, offsetX = 0, offsetY = 0, ...options } = data;
    return this.elements().add(type, { ...options, ...this.placeOf(event, offsetX, offsetY) });
  }

  /** Adds copies of texts where the texts are. */
  addCopyTextElements(records: ElementRecord[]): Promise<SceneObject[]> {
    return new TextBox(this.getSceneCanvas()).addCopyText(records);
  }

  setBackground(background: Background): Promise<void> {
    return this.canvasBackground.setBackground(this.getSceneCanvas(), background);
  }

  clear(): void {
    this.getSceneCanvas().clear();
  }

  elements(): ElementManager {
    return new ElementManager(this.getSceneCanvas());
  }

  getSceneCanvas(): SceneCanvas {
    if (!this.canvas) throw new Error('The canvas engine has not drawn a page yet.');
    return this.canvas;
  }

  setPreserveObjectStacking(preserve: boolean): void {
    if (this.canvas) this.canvas.preserveObjectStacking = preserve;
  }

  private makeCanvas(elementId: string, page: PageRecord): SceneCanvas {
    const canvas = new LibraryCanvas(elementId, {
      preserveObjectStacking: !page.elements_selected_on_top,
      targetFindTolerance: 10,
      hoverCursor: 'default',
    });
    this.canvas = canvas;
    if (page.type === 'seamless_pattern') initSeamlessPattern(canvas);
    window.quorrinCanvas = canvas;
    window.quorrinEngine = this;
    if (this.config.pageMargin) installPageMargin(canvas);
    keepDrawnBackground(canvas);
    keepLayersOfChange(canvas);
    return canvas;
  }

  private async load(page: PageRecord): Promise<void> {
    const canvas = this.getSceneCanvas();
    const { objects, background, backgroundImage, bleed = false, bleedValue = 0 } = page;
    await CanvasHelper.loadFromJSONWithVideos(canvas, { objects, background, backgroundImage });
    this.bleed.setBleedOptions({ bleed, bleedValue });
    this.bleed.toggle(canvas);
  }

  /** Where a dropped element's top left corner comes to lie. */
  private placeOf(event: DropPoint | undefined, offsetX: number, offsetY: number) {
    if (!event) return { left: 0, top: 0, isCenter: true };
    const canvas = this.getSceneCanvas();
    const { left, top } = canvas.calcOffset();
    const [zoom, , , , shiftX, shiftY] = canvas.viewportTransform;
    return {
      left: (event.clientX - left - offsetX - shiftX) / zoom,
      top: (event.clientY - top - offsetY - shiftY) / zoom,
      isCenter: false,
    };
  }
}
