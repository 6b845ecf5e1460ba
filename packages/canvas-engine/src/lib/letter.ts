import { FabricText, holding, Point, type TFiller, type TMat2D, type TSVGReviver, util } from '../scene.ts';
import { livePaint, type Painted, paintOnPart } from './letter-paint.ts';
import type { LetterPlace } from './warps.ts';

/** A letter for those who take a text apart: the properties of a plain text, its fill and outline ready to use. */
export type LetterRecord = Record<string, unknown> & { text: string };

/** What an SVG may hold of a text: its letters, the marks behind them, the lines about them. */
export type SvgPart = 'marks' | 'underline' | 'letters' | 'overline' | 'linethrough';

/** One character of a curved text. It lies in the text's frame, and shows its part of the text's paint. */
export class Letter extends FabricText {
  declare owner: Painted;
  /** The letters before and after it, where these change its form. */
  declare neighbours?: readonly [string | undefined, string | undefined];

  /** The only part of it that is written into an SVG; all of them when none is named. */
  declare written?: SvgPart;

  /** Nobody selects a letter, so it needs no handles. */
  static override createControls(): { controls: Record<string, never> } {
    return { controls: {} };
  }

  /** Its place is that of the character, however thick the outline. */
  override _getTransformedDimensions(options = {}): Point {
    return super._getTransformedDimensions({ strokeWidth: 0, ...options });
  }

  override handleFiller<Paint extends 'fill' | 'stroke'>(
    context: CanvasRenderingContext2D,
    property: `${Paint}Style`,
    filler: TFiller | string,
  ): { offsetX: number; offsetY: number } {
    if (typeof filler === 'string') return super.handleFiller(context, property, filler);
    context[property] = livePaint(context, filler, this.owner, this.calcOwnMatrix());
    return { offsetX: 0, offsetY: 0 };
  }

  override toSVG(reviver?: TSVGReviver): string {
    const { fill, stroke } = this;
    return holding(this, { fill: this.ownPaint(fill), stroke: this.ownPaint(stroke) }, () =>
      super.toSVG(reviver),
    );
  }

  /** A paint of the whole text that the letter can carry by itself. */
  private ownPaint(paint: string | TFiller | null): string | TFiller | null {
    return paintOnPart(paint, this.owner, this.calcOwnMatrix(), this);
  }

  /** Puts the box's top left corner in its place; a slanted letter keeps its foot there. */
  placeAt({ x, y, angle }: LetterPlace, baseline: number): void {
    this.angle = util.radiansToDegrees(angle);
    const slip = Math.tan((this.skewX * Math.PI) / 180) * (baseline - this.height / 2);
    const right = this.width / 2 - slip;
    const down = this.height / 2;
    const cos = Math.cos(angle);
    const sin = Math.sin(angle);
    const centre = new Point(x + right * cos - down * sin, y + right * sin + down * cos);
    this.setPositionByOrigin(centre, 'center', 'center');
  }

  /** The corners of the letter's box in the text's frame. */
  corners(): Point[] {
    const matrix = this.calcOwnMatrix();
    const x = this.width / 2;
    const y = this.height / 2;
    return [new Point(-x, -y), new Point(x, -y), new Point(x, y), new Point(-x, y)].map((corner) =>
      corner.transform(matrix),
    );
  }

  /** Draws in the letter's own frame, on a context in the text's. */
  inPlace(context: CanvasRenderingContext2D, draw: (letter: this) => void): void {
    context.save();
    context.transform(...this.calcOwnMatrix());
    this._setTextStyles(context);
    draw(this);
    context.restore();
  }

  /** The letter as part of a mask, whose members stand in no group. */
  maskSvg(whole: TMat2D): string {
    const matrix = util.multiplyTransformMatrices(whole, this.calcOwnMatrix());
    return this._toSVG()
      .join('')
      .replace(/<(?:text|rect)(?=\s)/g, (name) => `${name} transform="${util.matrixToSVG(matrix)}"`);
  }

  record(): LetterRecord {
    const { x: left, y: top } = this.getRelativeCenterPoint();
    const { text, direction, fontFamily, fontSize, fontWeight, fontStyle, styles, angle, skewX } = this;
    const { strokeWidth, paintFirst, strokeLineJoin, underline, overline, linethrough, textBackgroundColor } =
      this;
    return {
      text,
      direction,
      fontFamily,
      fontSize,
      fontWeight,
      fontStyle,
      styles: structuredClone(styles),
      left,
      top,
      originX: 'center',
      originY: 'center',
      angle,
      skewX,
      fill: this.ownPaint(this.fill),
      stroke: this.ownPaint(this.stroke),
      strokeWidth,
      paintFirst,
      strokeLineJoin,
      underline,
      overline,
      linethrough,
      textBackgroundColor,
    };
  }
}
