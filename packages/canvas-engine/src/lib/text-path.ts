import {
  classRegistry,
  type GraphemeBBox,
  holding,
  hook,
  IText,
  Path,
  Point,
  type TFiller,
  type TMat2D,
  type TPointerEvent,
  type TSVGReviver,
  util,
} from '../scene.ts';
import { edgeAt, placeAt } from '../text-order/edges.ts';
import { orderOf } from '../text-order/line-order.ts';
import { livePaint } from './letter-paint.ts';
import { lengthOf, placeOnPath, type PlaceOnPath, startOnPath } from './place-on-path.ts';
import { keepStoredCentre } from './stored-centre.ts';

/** A character on the path: the place of its middle, and how it is turned there, in radians. */
type Placed = Required<GraphemeBBox>;

/** The line of the letters that sits on the path. */
const BASELINES: Readonly<Record<string, CanvasTextBaseline>> = {
  baseline: 'alphabetic',
  center: 'middle',
  ascender: 'top',
  descender: 'bottom',
};

/** A text of one line that runs along a path. The path is measured from the text's middle. */
export class TextPath extends IText {
  static override type = 'textPath';
  /** How far the letters' base line lies below the path, in parts of the font size. */
  declare private drop: number;
  /** The frame of the character that is being drawn. */
  declare private part: TMat2D;

  static override async fromObject(record: object): Promise<never> {
    return keepStoredCentre((await super.fromObject(record)) as TextPath, record) as never;
  }

  /** Its line follows one path: a line break counts as a blank. */
  override _splitTextIntoLines(text: string): ReturnType<IText['_splitTextIntoLines']> {
    return super._splitTextIntoLines(text.replaceAll('\n', ' '));
  }

  override setPathInfo(): void {
    super.setPathInfo();
    const line = this.path;
    if (!line) return;
    line.pathOffset = new Point(0, 0);
    // On a last piece without length the library would look for a letter's place for ever.
    if (line.segmentsInfo!.length > 1 && !(line.segmentsInfo!.at(-2)!.length > 0.001)) {
      line.path.pop();
      this.setPathInfo();
    } else if (line.path.length === 0) this.path = undefined;
  }

  override initDimensions(): void {
    this.drop = this.path ? this.measureDrop() : 0;
    super.initDimensions();
    if (this.path) this.fitBox(this.path);
  }

  private measureDrop(): number {
    const context = util.createCanvasElement().getContext('2d')!;
    context.font = this._getFontDeclaration({ fontSize: 100 });
    const ascent = (baseline: CanvasTextBaseline) => {
      context.textBaseline = baseline;
      return context.measureText('x').fontBoundingBoxAscent;
    };
    return (ascent('alphabetic') - ascent(BASELINES[this.pathAlign] ?? 'alphabetic')) / 100;
  }

  /** Takes a box about the path's own middle that holds the path and the letters along it. */
  private fitBox({ path, segmentsInfo = [] }: Path): void {
    const length = segmentsInfo.at(-1)?.length ?? 0;
    // The library's own bounds of a curve are up to half as large again.
    const line = Array.from({ length: 33 }, (_, step) =>
      util.getPointOnPath(path, (length * step) / 32, segmentsInfo),
    );
    const letters = this.placed().flatMap((at) => this.cornersOf(at));
    const reach = (axis: 'x' | 'y') =>
      Math.max(...[...line, ...letters].map((point) => Math.abs(point?.[axis] ?? 0)));
    Object.assign(this, { width: 2 * reach('x'), height: 2 * reach('y') });
  }

  private cornersOf({ renderLeft, renderTop, angle, width, height }: Placed): Point[] {
    const bottom = height * this._fontSizeMult * this._fontSizeFraction;
    const top = bottom - height * this._fontSizeMult;
    const cos = Math.cos(angle);
    const sin = Math.sin(angle);
    const frame: TMat2D = [cos, sin, -sin, cos, renderLeft, renderTop];
    return [-width / 2, width / 2].flatMap((x) => [top, bottom].map((y) => new Point(x, y).transform(frame)));
  }

  /** The characters with their places. */
  private placed(): Placed[] {
    this.getLineWidth(0);
    return this.__charBounds[0]!.slice(0, -1) as Placed[];
  }

  /** The library lets a text begin anew at the path's start when it is longer: here that is so for closed paths only. */
  override _measureLine(line: number): ReturnType<IText['_measureLine']> {
    const { path } = this;
    const measured = holding(this, { path: undefined }, () => super._measureLine(line));
    if (path?.segmentsInfo) this.placeAlong(path, line, measured.width);
    return measured;
  }

  private placeAlong(path: Path, line: number, width: number): void {
    const isBackwards = this.pathSide === 'right';
    const boxes = this.__charBounds[line]!.slice(0, -1);
    const drawn = orderOf(this, line)?.drawn.map((at) => boxes[at]!) ?? boxes;
    let at = startOnPath(this, lengthOf(path), width);
    for (const box of isBackwards ? drawn.toReversed() : drawn) {
      this.place(box, placeOnPath(path, at + box.kernedWidth / 2));
      at += box.kernedWidth;
    }
  }

  /** The library lets other lines of the letters sit on the path, but not in SVG: here it is always the base line, moved. */
  private place(character: GraphemeBBox, { x, y, angle: along }: PlaceOnPath): void {
    const angle = along + (this.pathSide === 'right' ? Math.PI : 0);
    const drop = this.drop * character.height;
    Object.assign(character, {
      angle,
      renderLeft: x - Math.sin(angle) * drop,
      renderTop: y + Math.cos(angle) * drop,
    });
  }

  override _setTextStyles(context: CanvasRenderingContext2D, style?: object, forMeasuring?: boolean): void {
    super._setTextStyles(context, style, forMeasuring);
    context.textBaseline = 'alphabetic';
  }

  override _renderChar(...given: Parameters<IText['_renderChar']>): void {
    const { renderLeft, renderTop, angle = 0 } = this.__charBounds[given[2]]![given[3]]!;
    const cos = Math.cos(angle);
    const sin = Math.sin(angle);
    this.part = [cos, sin, -sin, cos, renderLeft ?? 0, renderTop ?? 0];
    super._renderChar(...given);
  }

  /** A gradient or a picture runs through the whole text, not through each letter anew. */
  override handleFiller<Paint extends 'fill' | 'stroke'>(
    context: CanvasRenderingContext2D,
    property: `${Paint}Style`,
    filler: TFiller | string,
  ): { offsetX: number; offsetY: number } {
    if (typeof filler === 'string' || !this.path) return super.handleFiller(context, property, filler);
    context[property] = livePaint(context, filler, this, this.part);
    return { offsetX: 0, offsetY: 0 };
  }

  /** The path itself shows nothing, so it stays out of the file. */
  override toSVG(reviver?: TSVGReviver): string {
    return this._createBaseSVGMarkup(this._toSVG(), { reviver, noStyle: true, withShadow: true });
  }

  /** The library forgets the blank between a turned character's attributes, which breaks the whole file. */
  override _toSVG(): string[] {
    return super._toSVG().map((piece) => piece.replaceAll('"style="', '" style="'));
  }

  override toObject(keys: any[] = []): any {
    const { pathAlign, pathStartOffset, pathSide } = this;
    const record = super.toObject(['minWidth', 'splitByGrapheme', ...keys] as never[]);
    return { ...record, pathAlign, pathStartOffset, pathSide };
  }

  /** Draws in the frame of a character, whose middle is at 0. */
  private onCharacter(context: CanvasRenderingContext2D, at: Placed, draw: () => void): void {
    context.save();
    context.translate(at.renderLeft, at.renderTop);
    context.rotate(at.angle);
    draw();
    context.restore();
  }

  override _renderCursor(...given: Parameters<IText['_renderCursor']>): void {
    const [context, boundaries, index] = given;
    const side = edgeAt(this, 0, index);
    const at = side && this.placed()[side.at];
    if (!this.path || !at) return super._renderCursor(...given);
    const { color, opacity, width, height } = this.getCursorRenderingData(index, boundaries);
    const edge = (side.isRight ? 1 : -1) * (at.kernedWidth / 2);
    this.onCharacter(context, at, () => {
      context.fillStyle = color;
      context.globalAlpha = opacity;
      context.fillRect(edge - width / 2, -height * (1 - this._fontSizeFraction), width, height);
    });
  }

  override _renderSelection(...given: Parameters<IText['_renderSelection']>): void {
    const [context, { selectionStart, selectionEnd }] = given;
    if (!this.path) return super._renderSelection(...given);
    context.fillStyle = this.selectionColor;
    for (const at of this.placed().slice(selectionStart, selectionEnd)) {
      const height = at.height * this._fontSizeMult;
      const top = -height * (1 - this._fontSizeFraction);
      this.onCharacter(context, at, () => context.fillRect(-at.kernedWidth / 2, top, at.kernedWidth, height));
    }
  }

  /** The place in the text nearest to a pointer: before or after the character that it points at. */
  override getSelectionStartFromPointer(event: TPointerEvent): number {
    const letters = this.placed();
    if (!this.path || letters.length === 0) return super.getSelectionStartFromPointer(event);
    const point = this.canvas!.getScenePoint(event).transform(
      util.invertTransform(this.calcTransformMatrix()),
    );
    const distances = letters.map((at) => Math.hypot(point.x - at.renderLeft, point.y - at.renderTop));
    const index = distances.indexOf(Math.min(...distances));
    const { renderLeft, renderTop, angle } = letters[index]!;
    const along = (point.x - renderLeft) * Math.cos(angle) + (point.y - renderTop) * Math.sin(angle);
    return placeAt(this, 0, { at: index, isRight: along > 0 });
  }
}

/** A raised letter moves away from the path. The library moves it up the page in SVG. */
hook(
  TextPath.prototype,
  '_createTextCharSpan',
  function (own, letters: string, { deltaY, ...style }: { deltaY?: number }, left, top, box: Placed) {
    const { renderLeft, renderTop, angle } = box;
    const raised = deltaY && {
      renderLeft: renderLeft - Math.sin(angle) * deltaY,
      renderTop: renderTop + Math.cos(angle) * deltaY,
    };
    return own.call(this, letters, style, left, top, { ...box, ...raised });
  },
);
classRegistry.setClass(TextPath);
