import type { SceneObject } from '../contracts.ts';
import { Textbox, type TSVGReviver } from '../scene.ts';
import { setChanged } from '../texts/set-changed.ts';
import { withoutHandles, withTiles } from './tiles.ts';

const TextTile = withoutHandles(Textbox);

/** What changes a text's look but not its size. */
const LOOK_KEYS = [
  'fill',
  'stroke',
  'paintFirst',
  'strokeLineJoin',
  'textAlign',
  'fontStyle',
  'fontWeight',
  'underline',
  'linethrough',
  'strokeWidth',
];

/** A text that repeats itself over the page. Texts are slow to measure, so few of its tiles are objects. */
export class TextboxPattern extends withTiles(Textbox, 200) {
  static override type = 'textboxPattern';

  override makeTile(look: Record<string, unknown>): SceneObject {
    return new TextTile(this.text, look);
  }

  protected override forwarded(): readonly string[] {
    return [...super.forwarded(), ...LOOK_KEYS];
  }

  override _set(key: string, value: unknown): this {
    super._set(key, value);
    if (key === 'strokeWidth') this.setCoordsObjects();
    return this;
  }

  override initDimensions(): void {
    super.initDimensions();
    if (this.initialized) this.initDimensionsOfObjects();
  }

  /** Hands what gives the text its size on to the tiles and places them for the new size. */
  initDimensionsOfObjects(): void {
    const { text, lineHeight, charSpacing, fontSize, fontFamily, width } = this;
    for (const tile of this.tiles())
      setChanged(tile, { text, lineHeight, charSpacing, fontSize, fontFamily, width });
    this.setCoordsObjects();
  }

  /** A long text may be scaled down further than a short one. */
  override reCreateObjects(target?: SceneObject): void {
    this.minScaleLimit = Math.round(Math.min(0.1, 1 / Math.max(this.width, this.height)) * 100) / 100;
    super.reCreateObjects(target);
  }

  /** A step of the class's own, so that a link goes round the whole and not round each tile. */
  override toSVG(reviver?: TSVGReviver): string {
    return super.toSVG(reviver);
  }
}
