import type { SceneObject } from '@vantelle/canvas-engine';
import { Path, Point, type TMat2D, util } from '@vantelle/canvas-engine/scene';
import type { Size } from '@vantelle/design-format';
import { clamp } from '../../../../controls/words-and-numbers/rounding.ts';

export interface Edges {
  left: number;
  right: number;
  top: number;
  foot: number;
}

/** Words in their place, measured from the top of their first line, where they are held. */
export interface PlacedWords {
  /** Leads from their own units to the page. */
  toPage: TMat2D;
  /** What their letters fill, however far these reach above and below their lines. */
  edges: Edges;
  /** Of their letters. */
  size: number;
  /** They fill several lines and never become wider. */
  isFull: boolean;
  /** How far the words that a person has written since would reach to both sides with letters as large. */
  wanted: Pick<Edges, 'left' | 'right'>;
  /** What those fill now. */
  standing: Edges;
}

/** Words among what stands around them. */
export interface Place {
  /** What others see of them. */
  parts: readonly Part[];
  /** Whether they share what is free beside them with a part. */
  isBeside(part: Part): boolean;
  /** How far they may reach to both sides and down. They have their own room at least. */
  roomAmong(parts: readonly Part[], page: Size): Edges;
}

export type Line = readonly [from: Point, to: Point];

/** Farther than any edge. */
export const ENDLESS = 1e6;
const ANY: Edges = { left: -ENDLESS, right: ENDLESS, top: 0, foot: ENDLESS };
/** What stays free beside words, and below them and before the rim of what they lie on: of the size of their letters. */
const BESIDE = 0.25;
export const RIM = 0.5;
/** What stays free at the edge of the page: of its shorter side. */
const EDGE = 0.04;
/** What has more of its width in common with words stands above or below them. */
const STACKED = 0.25;
/** A curve becomes so many straight lines. */
const STEPS = 8;

export const closed = (corners: readonly Point[]): Line[] =>
  corners.map((corner, at) => [corner, corners[(at + 1) % corners.length]!]);

const moved = (lines: readonly Line[], by: TMat2D): Line[] =>
  lines.map(([from, to]) => [from.transform(by), to.transform(by)]);

/** A place on a line or a curve that is given by its ends and by what bends it between them. */
function along(points: readonly Point[], share: number): Point {
  const between = points.slice(1).map((next, at) => points[at]!.lerp(next, share));
  return between.length ? along(between, share) : points[0]!;
}

/** A drawn path about its middle, in straight lines. */
function linesOfPath({ path, pathOffset }: Path): Line[] {
  let [first, last] = [new Point(), new Point()];
  return path.flatMap(([command, ...numbers]): Line[] => {
    const points = [last];
    for (let at = 0; at < numbers.length; at += 2)
      points.push(new Point(numbers[at]!, numbers[at + 1]!).subtract(pathOffset));
    if (command === 'Z') points.push(first);
    last = points.at(-1)!;
    if (command === 'M') {
      first = last;
      return [];
    }
    const steps = points.length > 2 ? STEPS : 1;
    return Array.from({ length: steps }, (_, at) => [
      along(points, at / steps),
      along(points, (at + 1) / steps),
    ]);
  });
}

function linesOfOval({ width, height }: SceneObject): Line[] {
  const count = 4 * STEPS;
  const corners = Array.from({ length: count }, (_, at) => {
    const angle = (2 * Math.PI * at) / count;
    return new Point((Math.cos(angle) * width) / 2, (Math.sin(angle) * height) / 2);
  });
  return closed(corners);
}

/** The corners of an element's box on the page. */
export function boxCorners(element: SceneObject): Point[] {
  const [x, y] = [element.width / 2, element.height / 2];
  const corners = [new Point(-x, -y), new Point(x, -y), new Point(x, y), new Point(-x, y)];
  return corners.map((corner) => corner.transform(element.calcTransformMatrix()));
}

/** The outline of a shape on the page. */
function outlineOf(shape: SceneObject): Line[] {
  const isOval = shape.type === 'ellipse' || shape.type === 'circle';
  if (!isOval && !(shape instanceof Path)) return closed(boxCorners(shape));
  return moved(shape instanceof Path ? linesOfPath(shape) : linesOfOval(shape), shape.calcTransformMatrix());
}

export const pageCorners = ({ width, height }: Size): Point[] => [
  new Point(0, 0),
  new Point(width, 0),
  new Point(width, height),
  new Point(0, height),
];

/** The room that the page leaves to words. */
function roomOnPage(page: Size, { toPage, edges }: PlacedWords): Edges {
  const rim = (EDGE * Math.min(page.width, page.height)) / Math.hypot(toPage[0], toPage[1]);
  return roomWithin(moved(closed(pageCorners(page)), util.invertTransform(toPage)), edges, rim);
}

function edgesOf(corners: readonly Point[], by: TMat2D): Edges {
  const places = corners.map((corner) => corner.transform(by));
  const [xs, ys] = [places.map(({ x }) => x), places.map(({ y }) => y)];
  return { left: Math.min(...xs), right: Math.max(...xs), top: Math.min(...ys), foot: Math.max(...ys) };
}

/** What stands around words: its corners on the page, and the outline of what words can lie on. */
export interface Part {
  corners: readonly Point[];
  outline?: () => Line[];
  /** Of words that take some of what is free before them: the corners that they would have. */
  wanted?: readonly Point[];
  /** Where the words stand now that a person has written since. */
  standing?: readonly Point[];
}

export const shapePart = (shape: SceneObject): Part => ({
  corners: boxCorners(shape),
  outline: () => outlineOf(shape),
});

function wordsPart({ toPage, edges, wanted, standing }: PlacedWords): Part {
  const cornersOf = ({ left, right, top, foot }: Edges): Point[] =>
    [new Point(left, top), new Point(right, top), new Point(right, foot), new Point(left, foot)].map(
      (corner) => corner.transform(toPage),
    );
  return {
    corners: cornersOf(edges),
    wanted: cornersOf({ ...edges, ...wanted }),
    standing: cornersOf(standing),
  };
}

/** Where a straight line meets an outline first, on both sides of a place. */
function reach(outline: readonly Line[], way: 'x' | 'y', at: number, start: number): [number, number] {
  const across = way === 'x' ? 'y' : 'x';
  const met = outline.flatMap(([from, to]) => {
    const share = (at - from[across]) / (to[across] - from[across]);
    return share >= 0 && share <= 1 ? from[way] + share * (to[way] - from[way]) : [];
  });
  return [
    Math.max(-ENDLESS, ...met.filter((place) => place < start)),
    Math.min(ENDLESS, ...met.filter((place) => place >= start)),
  ];
}

/** The room within an outline: beside words as far as all their lines have it, and below them as far as it stays so wide. */
function roomWithin(outline: readonly Line[], { left, right, top, foot }: Edges, rim: number): Edges {
  const rows = [top, foot].map((row) => reach(outline, 'x', row, (left + right) / 2));
  const from = Math.max(...rows.map(([start]) => start)) + rim;
  const to = Math.min(...rows.map(([, end]) => end)) - rim;
  const columns = [0.02, 0.98].map((share) => from + share * (to - from));
  const feet = columns.map((column) => reach(outline, 'y', column, (top + foot) / 2)[1]);
  return { left: from, right: to, top, foot: Math.min(...feet) - rim };
}

/** Where the part of an outline lies that is between two places across. */
function within(outline: readonly Line[], way: 'x' | 'y', start: number, end: number): number[] {
  const across = way === 'x' ? 'y' : 'x';
  return outline
    .filter((ends) => ends.some((one) => one[across] >= start) && ends.some((one) => one[across] <= end))
    .flatMap(([from, to]) =>
      [from, to].map((one) => {
        const at = Math.min(end, Math.max(start, one[across]));
        if (at === one[across]) return one[way];
        return from[way] + ((at - from[across]) / (to[across] - from[across])) * (to[way] - from[way]);
      }),
    );
}

/** Outlines can have more places than a call takes arguments. */
const least = (places: readonly number[]): number =>
  places.reduce((one, other) => Math.min(one, other), Infinity);

/** What is over and above words takes none of their room. */
type Position = 'under' | 'beside' | 'below' | 'above';

/** A part as it lies to words. */
interface Neighbour {
  position: Position;
  edges: Edges;
  wanted: Edges;
  outline?: Line[];
}

function positionOf({ left, right, top, foot }: Edges, { edges: own, size }: PlacedWords): Position {
  const isInLine = Math.min(foot, own.foot) > Math.max(top, own.top);
  const middle = (own.top + own.foot) / 2;
  const isAcross = left <= own.left + BESIDE * size && right >= own.right - BESIDE * size;
  if (isAcross && top < middle && foot > middle) return 'under';
  const common = Math.min(right, own.right) - Math.max(left, own.left);
  // Lines may reach into each other, and so may letters that stand side by side.
  const isStacked = common > STACKED * Math.min(right - left, own.right - own.left);
  if (isInLine && !isStacked) return 'beside';
  return top + foot > own.top + own.foot ? 'below' : 'above';
}

/** A part as it lies to words. A shape beside them is as near as its outline comes at their height. */
function neighbourOf({ corners, outline, wanted = corners }: Part, words: PlacedWords): Neighbour {
  const toWords = util.invertTransform(words.toPage);
  const edges = edgesOf(corners, toWords);
  const position = positionOf(edges, words);
  if (!outline || position === 'below' || position === 'above')
    return { position, edges, wanted: edgesOf(wanted, toWords) };
  const lines = moved(outline(), toWords);
  if (position === 'under') return { position, edges, wanted: edges, outline: lines };
  const { edges: own, size } = words;
  const near = within(lines, 'x', own.top - BESIDE * size, own.foot + BESIDE * size);
  if (!near.length) return { position: 'below', edges, wanted: edges, outline: lines };
  const beside = { ...edges, left: least(near), right: -least(near.map((place) => -place)) };
  return { position, edges: beside, wanted: beside, outline: lines };
}

/** Where something ends the room below words that has their width. */
function topsOf({ edges, outline }: Neighbour, { left, right, foot }: Edges): number[] {
  if (outline) return [least(within(outline, 'y', left, right).filter((top) => top > foot))];
  return edges.left < right && edges.right > left ? [edges.top] : [];
}

const smaller = (one: Edges, other: Edges): Edges => ({
  left: Math.max(one.left, other.left),
  right: Math.min(one.right, other.right),
  top: one.top,
  foot: Math.min(one.foot, other.foot),
});

/** Of what two texts have together, each has so much if it needs it: a price keeps its size beside a long name. */
const LEAST = 1 / 3;

/**
 * How much of a free length is for words that want so much of it: what others leave, or what makes the letters of both equally small
 * where they want too much. `own` is what the two have already.
 */
export function shareOf(free: number, ours: number, theirs: number, own = { ours: 0, theirs: 0 }): number {
  const all = free + own.ours + own.theirs;
  const wanted = own.ours + ours;
  const share = clamp(wanted / (wanted + own.theirs + theirs), LEAST, 1 - LEAST);
  return Math.max(0, free - theirs, ours && Math.min(free, all * share - own.ours));
}

/** The room that something beside words leaves them. */
function roomBeside({ edges, wanted }: Neighbour, { edges: own, size, wanted: ours }: PlacedWords): Edges {
  const isAfter = edges.left + edges.right > own.left + own.right;
  const [free, ...wishes] = isAfter
    ? ([edges.left - own.right, ours.right - own.right, edges.left - wanted.left] as const)
    : ([own.left - edges.right, own.left - ours.left, wanted.right - edges.right] as const);
  const has = { ours: isAfter ? own.right : -own.left, theirs: edges.right - edges.left };
  const more = shareOf(Math.max(0, free - BESIDE * size), ...wishes, has);
  return { ...ANY, ...(isAfter ? { right: own.right + more } : { left: own.left - more }) };
}

function roomFor(words: PlacedWords, parts: readonly Part[], page: Size): Edges {
  const { edges: own, size, isFull } = words;
  const neighbours = parts.map((part) => neighbourOf(part, words));
  const { under = [], beside = [], below = [] } = Object.groupBy(neighbours, ({ position }) => position);
  const room = [
    roomOnPage(page, words),
    ...under.flatMap(({ outline }) => (outline ? roomWithin(outline, own, RIM * size) : [])),
    ...beside.map((one) => roomBeside(one, words)),
  ].reduce(smaller);
  const left = isFull ? own.left : Math.min(own.left, room.left);
  const right = isFull ? own.right : Math.max(own.right, room.right);
  const feet = [...below, ...beside.filter(({ outline }) => outline)]
    .flatMap((one) => topsOf(one, { ...own, left, right }))
    .map((top) => top - RIM * size);
  return { left, right, top: own.top, foot: Math.max(own.foot, Math.min(room.foot, ...feet)) };
}

/** Words in lines. */
export const placeInLines = (words: PlacedWords): Place => ({
  parts: [wordsPart(words)],
  isBeside: (part) => neighbourOf(part, words).position === 'beside',
  roomAmong: (parts, page) => roomFor(words, parts, page),
});
