import type { SceneObject } from '../contracts.ts';
import { mongoObjectId } from '../element-record.ts';
import { pageSize } from '../maths.ts';
import { Line, loadSVGFromURL, util } from '../scene.ts';
import { ElementFactory } from './element-factory.ts';
import type { ElementOptions } from './element-options.ts';

/** Characters of a record that a shape may take: larger drawings make every save slow. */
const LARGEST_RECORD = 200 * 1024;

/** Makes lines, and shapes from SVG files. */
export class Shape extends ElementFactory {
  async make(options: ElementOptions): Promise<SceneObject | undefined> {
    const { src = '' } = options;
    const name = src.split(/[/\\]/).at(-1)!.replace('.svg', '');
    const size = this.fittingSize(options.width ?? 0, options.height ?? 0);
    const shape = name === 'Line' ? this.makeLine(size.width) : await this.makeShape(options, size, name);
    return shape?.set({
      id: mongoObjectId(),
      qtvElementId: options.qtvElementId,
      qtvElementType: 'shape',
      left: options.left ?? 0,
      top: options.top ?? 0,
      perPixelTargetFind: true,
      qtvName: name,
      qtvMineType: options.qtvMineType,
      qtvColors: [],
      qtvShapeSrc: src,
    });
  }

  async add(options: ElementOptions): Promise<SceneObject | undefined> {
    const shape = await this.make(options);
    if (!shape) return undefined;
    this.place(shape, options.isCenter, false);
    this.canvas.qtvDataChanged();
    return shape;
  }

  private makeLine(length: number): SceneObject {
    const colour = this.standOutColour();
    return new Line([0, 0, length, 0], {
      qtvStyles: { strokeChecked: true, strokeValue: 5, strokeColor: colour },
      strokeWidth: 5,
      stroke: colour,
      paintFirst: 'stroke',
    });
  }

  private async makeShape(
    options: ElementOptions,
    size: { width: number; height: number },
    name: string,
  ): Promise<SceneObject | undefined> {
    const { objects, options: view } = await loadSVGFromURL(options.src ?? '');
    const parts = objects.filter((part) => part !== null);
    if (parts.length === 0) throw new Error(`The shape "${name}" holds nothing that can be drawn.`);
    const shape = util.groupSVGElements(parts, view);
    if (JSON.stringify(shape).length > LARGEST_RECORD) {
      window.alert('Large Shape! Please Using It is Photo');
      return undefined;
    }
    const { width = shape.width, height = shape.height } = options;
    return shape.set({
      width,
      height,
      qtvStyles: {},
      strokeWidth: 0,
      fill: this.standOutColour(),
      scaleX: width ? (size.width || width) / width : 1,
      scaleY: height ? (size.height || height) / height : 1,
    });
  }

  /** Large drawings come smaller, in their own proportions. */
  private fittingSize(width: number, height: number): { width: number; height: number } {
    const page = pageSize(this.canvas);
    const limit = page.width < 250 && page.height < 250 ? 50 : 150;
    return width > limit && height > limit
      ? { width: limit, height: (height * limit) / width }
      : { width, height };
  }
}
