import {
  Point,
  util,
  type Path,
  type TBBox,
  type TMat2D,
  type TSimplePathData,
} from '@vantelle/canvas-engine/scene';
import { between, dist, type Place } from '@vantelle/design-format/ink/points';
import { cutLine, lineLength, linesOf, pathOf, type Line, type Rubbed } from './cut-path.ts';

/** The way of the rubber since it was looked at last. */
export interface Sweep {
  from: Place;
  to: Place;
  /** Half its width, in page pixels. */
  reach: number;
}

/** What is left of a cut line and shorter than this share of the reach is a crumb. */
const CRUMB = 0.15;

type Stretch = readonly [Place, Place];

function toStretch(place: Place, [from, to]: Stretch): number {
  const length = dist(from, to) ** 2;
  if (!length) return dist(place, from);
  const share = ((place.x - from.x) * (to.x - from.x) + (place.y - from.y) * (to.y - from.y)) / length;
  return dist(place, between(from, to, Math.min(1, Math.max(0, share))));
}

const side = (a: Place, b: Place, c: Place): number =>
  Math.sign((b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x));

/** The distance of two straight stretches. */
function apart(one: Stretch, other: Stretch): number {
  const crosses =
    side(...one, other[0]) * side(...one, other[1]) < 0 &&
    side(...other, one[0]) * side(...other, one[1]) < 0;
  if (crosses) return 0;
  return Math.min(
    ...one.map((place) => toStretch(place, other)),
    ...other.map((place) => toStretch(place, one)),
  );
}

/** A drawing under the rubber: it is read once a press, and only what is rubbed out of it changes. */
export class RubbedDrawing {
  readonly path: Path;
  /** From the path's own places to those on the page. */
  readonly #matrix: TMat2D;
  readonly #scale: number;
  #lines: readonly Line[];

  constructor(path: Path) {
    this.path = path;
    const { x, y } = path.pathOffset;
    this.#matrix = util.multiplyTransformMatrices(path.calcTransformMatrix(), [1, 0, 0, 1, -x, -y]);
    const [a, b, c, d] = this.#matrix;
    this.#scale = Math.sqrt(Math.abs(a * d - b * c)) || 1;
    this.#lines = linesOf(path.path);
  }

  /** Half the width of its line on the page. */
  get #half(): number {
    return (this.path.strokeWidth / 2) * (this.path.strokeUniform ? 1 : this.#scale);
  }

  #onPage({ x, y }: Place): Place {
    return new Point(x, y).transform(this.#matrix);
  }

  /** Whether the rubber touches its ink anywhere. */
  isTouched({ from, to, reach }: Sweep): boolean {
    const ink = new Path2D(util.joinPath(this.path.path));
    const toPath = util.invertTransform(this.#matrix);
    PROBE.lineWidth = (2 * (reach + this.#half)) / this.#scale;
    const steps = Math.ceil(dist(from, to) / Math.max(1, reach)) || 1;
    return Array.from({ length: steps + 1 }, (_, step) => between(from, to, step / steps)).some((place) => {
      const { x, y } = new Point(place.x, place.y).transform(toPath);
      return PROBE.isPointInStroke(ink, x, y) || (!!this.path.fill && PROBE.isPointInPath(ink, x, y));
    });
  }

  /** Takes away what lies under the rubber, and nothing else. False when that was nothing. */
  rub({ from, to, reach }: Sweep): boolean {
    // Round ends reach over a cut by half the line's width; straight ones end there.
    const isRound = this.path.strokeLineCap === 'round';
    const [end, across] = isRound ? [this.#half, 0] : [0, this.#half];
    const way: Stretch = [from, to];
    const rubbed: Rubbed = (place, ahead) => {
      const here = this.#onPage(place);
      const next = this.#onPage({ x: place.x + ahead.x, y: place.y + ahead.y });
      const length = dist(here, next) || 1;
      const off = { x: (-(next.y - here.y) / length) * across, y: ((next.x - here.x) / length) * across };
      const ink: Stretch = [
        { x: here.x + off.x, y: here.y + off.y },
        { x: here.x - off.x, y: here.y - off.y },
      ];
      return apart(way, ink) <= reach + end;
    };
    const near = this.#boxRound(way, reach + this.#half);
    const cuts = this.#lines.map((line) => cutLine(line, rubbed, (piece) => isInBox(piece, near)));
    if (cuts.every((cut) => cut === null)) return false;
    this.#lines = this.#lines.flatMap(
      (line, index) =>
        cuts[index]?.filter((left) => lineLength(left) * this.#scale > CRUMB * reach) ?? [line],
    );
    return true;
  }

  /** The box, in the path's own places, round what lies within reach of a way on the page. */
  #boxRound([from, to]: Stretch, room: number): TBBox {
    const left = Math.min(from.x, to.x) - room;
    const right = Math.max(from.x, to.x) + room;
    const top = Math.min(from.y, to.y) - room;
    const bottom = Math.max(from.y, to.y) + room;
    const toPath = util.invertTransform(this.#matrix);
    const corners = [left, right].flatMap((x) => [top, bottom].map((y) => new Point(x, y).transform(toPath)));
    return util.makeBoundingBoxFromPoints(corners);
  }

  /** The path of what is left; null when that is nothing. */
  left(): TSimplePathData | null {
    return this.#lines.length ? pathOf(this.#lines) : null;
  }
}

/** A piece never leaves the box round its points. A long drawing has very many, and each asks with every move. */
function isInBox(piece: readonly Place[], { left, top, width, height }: TBBox): boolean {
  let [isLeft, isRight, isAbove, isBelow] = [true, true, true, true];
  for (const { x, y } of piece) {
    isLeft &&= x < left;
    isRight &&= x > left + width;
    isAbove &&= y < top;
    isBelow &&= y > top + height;
  }
  return !(isLeft || isRight || isAbove || isBelow);
}

/** Answers what lies in a path; nothing is drawn with it. */
const PROBE = new OffscreenCanvas(1, 1).getContext('2d')!;
PROBE.lineCap = PROBE.lineJoin = 'round';
