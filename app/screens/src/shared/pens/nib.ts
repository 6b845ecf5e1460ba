import { smoothPath, type StrokePath } from '@vantelle/design-format/ink/path-text';
import { midway, type Place, type StrokePoint } from '@vantelle/design-format/ink/points';
import { PressedLine } from '@vantelle/design-format/ink/pressure';
import { TexturedLine, type Texture } from '@vantelle/design-format/ink/texture';

/**
 * Draws a line while it grows. Only its end is drawn anew with each point, so that a line of ten minutes is drawn as
 * fast as a short one.
 */
export interface Nib {
  /** Draws with lines this wide; 0 fills. */
  readonly lineWidth: number;
  add(point: StrokePoint): void;
  /** What has become final since the last call; null for nothing. */
  settle(): Path2D | null;
  /** The rest, up to the pointer, which may lie a little farther than the last point. */
  end(loose: StrokePoint | null): Path2D;
  /** The whole line, once the pen has been lifted. */
  path(): StrokePath;
}

/** Adds a piece of the smooth line through points, from the middle before the second to the middle after the last but one. */
function smoothPiece(path: Path2D, points: readonly Place[], isStart: boolean, isEnd: boolean): void {
  const [first, second = first] = points;
  if (!first || !second) return;
  const start = isStart ? first : midway(first, second);
  path.moveTo(start.x, start.y);
  points.slice(1, -1).forEach((point, index) => {
    const to = midway(point, points[index + 2]!);
    path.quadraticCurveTo(point.x, point.y, to.x, to.y);
  });
  const last = points.at(-1)!;
  // Round ends make a dot of no length at all.
  if (isEnd) path.lineTo(last.x + (last === first ? 0.01 : 0), last.y);
}

class PlainNib implements Nib {
  readonly lineWidth: number;
  readonly #points: StrokePoint[] = [];
  #from = 0;

  constructor(width: number) {
    this.lineWidth = width;
  }

  add(point: StrokePoint): void {
    this.#points.push(point);
  }

  settle(): Path2D | null {
    if (this.#points.length - this.#from < 3) return null;
    const path = new Path2D();
    smoothPiece(path, this.#points.slice(this.#from), this.#from === 0, false);
    this.#from = this.#points.length - 2;
    return path;
  }

  end(loose: StrokePoint | null): Path2D {
    const path = new Path2D();
    const points = [...this.#points.slice(this.#from), ...(loose ? [loose] : [])];
    smoothPiece(path, points, this.#from === 0, true);
    return path;
  }

  path(): StrokePath {
    return { path: smoothPath(this.#points), width: this.lineWidth, filled: false };
  }
}

class TexturedNib implements Nib {
  readonly #line: TexturedLine;
  #from = 0;

  constructor(width: number, texture: Texture, seed: number) {
    this.#line = new TexturedLine(width, texture, seed);
  }

  get lineWidth(): number {
    return this.#line.lineWidth;
  }

  add(point: StrokePoint): void {
    this.#line.add(point);
  }

  settle(): Path2D | null {
    const count = this.#line.settled - this.#from;
    if (count < 3) return null;
    const path = new Path2D();
    for (const strand of this.#line.strands(this.#from))
      smoothPiece(path, strand.slice(0, count), this.#from === 0, false);
    this.#from += count - 2;
    return path;
  }

  end(): Path2D {
    const path = new Path2D();
    for (const strand of this.#line.strands(this.#from)) smoothPiece(path, strand, this.#from === 0, true);
    return path;
  }

  path(): StrokePath {
    return this.#line.path();
  }
}

const outlined = (places: readonly Place[]): Path2D => {
  const path = new Path2D();
  for (const { x, y } of places) path.lineTo(x, y);
  path.closePath();
  return path;
};

/** So many even points make a piece: where two overlap, both soften its edge, and the line looks thicker than it will be. */
const PRESSED_PIECE = 24;

class PressedNib implements Nib {
  readonly lineWidth = 0;
  readonly #line: PressedLine;
  #from = 0;

  constructor(width: number) {
    this.#line = new PressedLine(width);
  }

  add(point: StrokePoint): void {
    this.#line.add(point);
  }

  settle(): Path2D | null {
    const to = this.#line.settled;
    if (to - this.#from < PRESSED_PIECE) return null;
    const path = outlined(this.#line.outline(this.#from, to));
    // The pieces overlap: between two that only touch, the page would shine through.
    this.#from = to - 2;
    return path;
  }

  end(): Path2D {
    return outlined(this.#line.outline(this.#from));
  }

  path(): StrokePath {
    return this.#line.path();
  }
}

/** The nib that draws a line as it will stand on the page. */
export function makeNib(width: number, looks: { texture?: Texture; pressed: boolean; seed: number }): Nib {
  if (looks.texture) return new TexturedNib(width, looks.texture, looks.seed);
  return looks.pressed ? new PressedNib(width) : new PlainNib(width);
}
