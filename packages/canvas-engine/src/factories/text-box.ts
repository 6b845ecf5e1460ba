import { CanvasService } from './canvas-service.ts';
import type { SceneObject } from '../contracts.ts';
import { type ElementRecord, freshIds, mongoObjectId } from '../element-record.ts';
import { Fonts } from '../texts/fonts.ts';
import { pageSize } from '../maths.ts';
import { FabricText, Textbox } from '../scene.ts';
import { ElementFactory } from './element-factory.ts';
import type { ElementOptions } from './element-options.ts';

/** What a new text says until the person types. */
export const PLACEHOLDER = 'Enter text here...';

/** Pages below this width get larger letters and narrower boxes. */
const SMALL_PAGE = 200;

/** Makes new texts, in the middle of the page or where they are asked for. */
export class TextBox extends ElementFactory {
  async make(options: ElementOptions): Promise<SceneObject> {
    const { isCenter, scaleX = 1, scaleY = 1 } = options;
    const fontFamily = options.fontFamily ?? 'Times New Roman';
    await untilDrawable(fontFamily);
    const page = pageSize(this.canvas).width;
    const text = options.text || PLACEHOLDER;
    const fontSize = Math.ceil(page / (page < SMALL_PAGE ? 1.5 : 9));
    const centredWidth = page < SMALL_PAGE ? (page / scaleX) * 0.9 : page * 0.95;
    const colour = CanvasService.getOption('colors').at(-1) ?? this.standOutColour();
    const box = new Textbox(text, {
      id: mongoObjectId(),
      qtvElementId: options.qtvElementId,
      left: options.left ?? 0,
      top: options.top ?? 0,
      scaleX,
      scaleY,
      fontFamily,
      fontSize,
      width: isCenter ? centredWidth : new FabricText(text, { fontFamily, fontSize }).width + 5,
      textAlign: 'center',
      qtvElementType: 'text',
      qtvStyles: { color: colour },
      fill: colour,
      strokeWidth: 0,
      perPixelTargetFind: true,
      qtvSelectionControl: 'turn_off_middle_point',
    });
    box.setControlsVisibility({ mt: false, mb: false });
    return box;
  }

  async add(options: ElementOptions): Promise<SceneObject> {
    const box = await this.make(options);
    this.place(box, options.isCenter);
    this.canvas.qtvDataChanged();
    return box;
  }

  /** Adds a copy of each text, where the text is. */
  async addCopyText(records: readonly ElementRecord[]): Promise<SceneObject[]> {
    this.canvas.setLoading(true);
    try {
      await Fonts.awaitFontsLoaded(records);
      const copies = freshIds(structuredClone([...records]));
      const boxes = await Promise.all(copies.map((record) => Textbox.fromObject(record as never)));
      this.canvas.add(...boxes);
      this.canvas.renderAll();
      this.canvas.qtvDataChanged();
      return boxes;
    } finally {
      this.canvas.setLoading(false);
    }
  }
}

async function untilDrawable(family: string): Promise<void> {
  if (!Fonts.isManagedFont(family) || Fonts.isFontLoaded(family)) return;
  if (await Fonts.insertFontStylesheetLink([family])) await Fonts.isAllFontsLoad([family]);
}
