import type { StrokePath } from '@vantelle/design-format/ink/path-text';
import { between, dist, type Place, type StrokePoint } from '@vantelle/design-format/ink/points';
import { recogniseShape, type DrawnShape } from '@vantelle/design-format/ink/shape-recognition';
import type { Texture } from '@vantelle/design-format/ink/texture';
import { InkLayer, paintInk, type InkGround, type InkLooks } from './ink-layer.ts';
import { makeNib, type Nib } from './nib.ts';

/** How far the pen moves before its line gets another point, in screen pixels. */
const SPACING = 1.5;
/** How long the pen rests before its stroke becomes a shape, and how far it may stray meanwhile, in screen pixels. */
const HOLD_MS = 500;
const STRAY = 4;
/** Steps shorter than this, in screen pixels, follow the pointer only partly. */
const STEADY = 6;
/** A line of more points than this is no shape: looking for one would take longer than people wait. */
const MOST_POINTS = 4000;
/** A line of more points than this can be drawn bit by bit, so many points at a time. */
const LONG = 1000;
const BIT = 16;

export interface StrokeLooks extends InkLooks {
  width: number;
  texture?: Texture;
  /** The line follows the pressure of the stylus. */
  pressed: boolean;
  /** Chance that is the same each time the stroke is drawn. */
  seed: number;
  /** The line stays as it was drawn, also when the pen rests. */
  freehand?: true;
}

/** A stroke while it is drawn, from the press to the moment the pen is lifted. */
export class Stroke {
  readonly #ground: InkGround;
  readonly #looks: StrokeLooks;
  readonly #points: StrokePoint[] = [];
  #layer: InkLayer;
  #nib: Nib;
  /** The part of the page that the layer lies over. */
  #view: string;
  /** The pointer, where it is too near the last point to be one. */
  #loose: StrokePoint | null = null;
  #rest: Place | null = null;
  #timer: ReturnType<typeof setTimeout> | undefined;
  #held: DrawnShape | null = null;

  constructor(ground: InkGround, looks: StrokeLooks, start: StrokePoint) {
    this.#ground = ground;
    this.#looks = looks;
    this.#view = this.#viewNow();
    this.#layer = InkLayer.show(ground, looks);
    this.#nib = makeNib(looks.width, looks);
    this.move([start]);
  }

  get #zoom(): number {
    return this.#ground.view[0];
  }

  #viewNow(): string {
    const { view, canvas } = this.#ground;
    return [...view, canvas.width, canvas.height].join();
  }

  /** Takes the pointer's way since the last time, and shows it at once. */
  move(way: readonly StrokePoint[]): void {
    for (const point of way) this.#add(point);
    const at = way.at(-1);
    if (at) this.#watchRest(at);
    if (this.#held) return;
    if (this.#view === this.#viewNow()) this.#show();
    else this.#showAnew();
  }

  #add(point: StrokePoint): void {
    const last = this.#points.at(-1);
    const way = last ? dist(last, point) * this.#zoom : Infinity;
    // An unsteady hand, and pointers that know whole pixels only, would make a ragged line.
    const steady =
      last && way < STEADY ? { ...point, ...between(last, point, Math.max(0.4, way / STEADY)) } : point;
    this.#loose = steady === point ? null : point;
    if (way < SPACING) return;
    this.#points.push(steady);
    this.#nib.add(steady);
  }

  #show(): void {
    this.#layer.draw(this.#nib.settle(), this.#nib.end(this.#loose), this.#nib.lineWidth);
  }

  /** The board was scrolled or zoomed, or a shape turned out to be none: the whole stroke is drawn again. */
  #showAnew(): void {
    this.#layer.remove();
    this.#view = this.#viewNow();
    this.#layer = InkLayer.show(this.#ground, this.#looks);
    this.#nib = makeNib(this.#looks.width, this.#looks);
    for (const point of this.#points) this.#nib.add(point);
    this.#show();
  }

  /** A pen that rests at the end of a stroke makes it the shape that it looks like. */
  #watchRest(at: Place): void {
    if (this.#rest && dist(this.#rest, at) * this.#zoom <= STRAY) return;
    this.#rest = at;
    clearTimeout(this.#timer);
    this.#timer = setTimeout(() => this.#hold(), HOLD_MS);
    if (!this.#held) return;
    this.#held = null;
    this.#showAnew();
  }

  #hold(): void {
    this.#held = this.#looks.freehand ? null : this.shape();
    if (!this.#held) return;
    this.#layer.remove();
    this.#layer = InkLayer.show(this.#ground, this.#looks);
    this.#layer.draw(null, new Path2D(this.#held.d), this.#looks.width);
  }

  /** The shape that the stroke looks like. */
  shape(): DrawnShape | null {
    return this.#points.length > MOST_POINTS ? null : recogniseShape(this.points(), this.#looks.width);
  }

  /** The shape that it became because the pen rested. */
  get held(): DrawnShape | null {
    return this.#held;
  }

  /** Where the pen went. */
  points(): readonly StrokePoint[] {
    return this.#loose ? [...this.#points, this.#loose] : this.#points;
  }

  /** The finished stroke, as it was drawn. */
  path(): StrokePath {
    if (this.#loose) this.#nib.add(this.#loose);
    return this.#nib.path();
  }

  /**
   * The pen was lifted. The ink stays until the finished stroke shows below it; drawing a long one at once would hold
   * the window up, so that `drawLong` gets it in bits.
   */
  end(drawLong: (bits: Iterable<(context: CanvasRenderingContext2D) => void>) => Promise<void>): void {
    clearTimeout(this.#timer);
    const layer = this.#layer;
    if (this.#points.length < LONG) layer.removeWithNextDrawing();
    else void drawLong(this.#bits()).then(() => layer.removeWithNextDrawing());
  }

  /** Draws the whole line once more, bit by bit. */
  *#bits(): Generator<(context: CanvasRenderingContext2D) => void> {
    const nib = makeNib(this.#looks.width, this.#looks);
    const { lineWidth } = nib;
    for (const [index, point] of this.points().entries()) {
      nib.add(point);
      const piece = index % BIT ? null : nib.settle();
      if (piece) yield (context) => paintInk(context, piece, lineWidth, this.#looks);
    }
    yield (context) => paintInk(context, nib.end(null), lineWidth, this.#looks);
  }

  drop(): void {
    clearTimeout(this.#timer);
    this.#layer.remove();
  }
}
