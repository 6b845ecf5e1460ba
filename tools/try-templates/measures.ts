import type { SceneObject } from '@vantelle/canvas-engine';
import { Group, Point } from '@vantelle/canvas-engine/scene';
import { outlineOf } from '../../app/screens/src/views/editor/page/elements/element-outline.ts';
import { boxCorners } from '../../app/screens/src/views/editor/page/letters/word-room.ts';
import { type Problem, PROBLEMS } from './problems.table.ts';
import { type Quad, quadsOf } from './text-lines.ts';

/** A text as it stands at a moment. */
export interface Standing {
  text: SceneObject & { text: string; fontSize: number; fontFamily: string };
  words: string;
  quads: Quad[];
  size: number;
}

export const standingOf = (text: SceneObject): Standing => ({
  text: text as Standing['text'],
  words: (text as Standing['text']).text,
  quads: quadsOf(text),
  size: (text as Standing['text']).fontSize,
});

const context = new OffscreenCanvas(1, 1).getContext('2d')!;

function pathOf(quads: readonly Quad[]): Path2D {
  const path = new Path2D();
  for (const quad of quads) path.addPath(new Path2D(`M${quad.map(({ x, y }) => `${x} ${y}`).join('L')}Z`));
  return path;
}

/** Places all over what quads hold. */
const placesIn = (quads: readonly Quad[], steps: readonly number[]): Point[] =>
  quads.flatMap(([a, b, c, d]) =>
    steps.flatMap((down) => steps.map((across) => a!.lerp(b!, across).lerp(d!.lerp(c!, across), down))),
  );

/** A shape that has so much in common with words is meant to lie under them. */
const MARKED = 0.5;

const FEW = [0.03, 0.35, 0.65, 0.97];
const MANY = [0.03, 0.2, 0.35, 0.5, 0.65, 0.8, 0.97];

const shareIn = (path: Path2D, places: readonly Point[]): number =>
  places.filter(({ x, y }) => context.isPointInPath(path, x, y)).length / Math.max(1, places.length);

/** How much of the one lies on the other, whichever is more. */
const shared = (one: readonly Quad[], other: readonly Quad[]): number =>
  Math.max(shareIn(pathOf(one), placesIn(other, FEW)), shareIn(pathOf(other), placesIn(one, FEW)));

export const shapesOf = (elements: readonly SceneObject[]): SceneObject[] =>
  elements.flatMap((element) => {
    if (element instanceof Group) return shapesOf(element.getObjects());
    return element.qtvElementType === 'text' ? [] : element;
  });

function pathOfShape(shape: SceneObject): Path2D {
  const path = new Path2D();
  path.addPath(outlineOf(shape), new DOMMatrix(shape.calcTransformMatrix()));
  return path;
}

const isFilled = ({ fill, opacity }: SceneObject): boolean =>
  Boolean(fill) && fill !== 'transparent' && opacity > 0.1;

/** How much of a shape and of words lies on each other. */
function touching(shape: SceneObject, quads: readonly Quad[]): number {
  const path = pathOfShape(shape);
  const inShape = placesIn([boxCorners(shape)], MANY).filter(({ x, y }) => context.isPointInPath(path, x, y));
  return Math.max(shareIn(path, placesIn(quads, FEW)), shareIn(pathOf(quads), inShape));
}

const nameOf = ({ words }: Standing): string => words.replaceAll('\n', ' ').slice(0, 30);

type Find = (
  before: readonly Standing[],
  now: readonly Standing[],
  elements: readonly SceneObject[],
) => Problem[];

const onOtherWords: Find = (before, now) =>
  now.flatMap((one, at) =>
    now.slice(0, at).map((other, index) => ({
      what: 'words',
      much: shared(one.quads, other.quads) - shared(before[at]!.quads, before[index]!.quads),
      who: `${nameOf(before[index]!)} + ${nameOf(before[at]!)}`,
    })),
  );

/** The smallest shape below a text that holds all of it. */
function groundOf({ text, quads }: Standing, elements: readonly SceneObject[]): SceneObject | undefined {
  const sizeOf = (shape: SceneObject): number => shape.getScaledWidth() * shape.getScaledHeight();
  return shapesOf(elements.slice(0, elements.indexOf(text)))
    .filter((shape) => shareIn(pathOfShape(shape), placesIn(quads, FEW)) > 0.97)
    .toSorted((one, other) => sizeOf(one) - sizeOf(other))[0];
}

const beyondGround: Find = (before, now, elements) =>
  now.flatMap((one, at) => {
    const ground = groundOf(before[at]!, elements);
    const much = ground ? 1 - shareIn(pathOfShape(ground), placesIn(one.quads, FEW)) : 0;
    return { what: 'ground', much, who: nameOf(before[at]!) };
  });

const onShapes: Find = (before, now, elements) => {
  const shapes = shapesOf(elements).filter(isFilled);
  return now.map((one, at) => {
    const { quads } = before[at]!;
    const beside = shapes.filter((shape) => shareIn(pathOfShape(shape), placesIn(quads, FEW)) <= 0.97);
    const more = beside.map((shape) => {
      const first = touching(shape, quads);
      // A marker goes on lying under its words.
      return first > MARKED ? 0 : touching(shape, one.quads) - first;
    });
    const much = Math.max(0, ...more);
    return { what: 'marks', much, who: nameOf(before[at]!) };
  });
};

const smaller: Find = (before, now) =>
  now.map((one, at) => ({ what: 'small', much: 1 - one.size / before[at]!.size, who: nameOf(before[at]!) }));

const EDGES = ['left', 'middle', 'right'] as const;

function edgeOf({ quads }: Standing, edge: (typeof EDGES)[number]): number {
  const xs = quads.flatMap((quad) => quad.map(({ x }) => x));
  const [left, right] = [Math.min(...xs), Math.max(...xs)];
  return { left, middle: (left + right) / 2, right }[edge];
}

const spread = (values: readonly number[]): number => Math.max(...values) - Math.min(...values);

/** Lines that stand at one edge, whose words are held somewhere else. Those of one width stand at both, and say nothing. */
const lostColumns =
  (width: number): Find =>
  (before, now) => {
    const upright = before.flatMap(({ text }, at) => (text.type === 'textbox' && !text.angle ? [at] : []));
    const apart = (column: number[], standing: readonly Standing[], edge: (typeof EDGES)[number]): number =>
      spread(column.map((at) => edgeOf(standing[at]!, edge))) / width;
    const widthOf = (at: number): number => edgeOf(before[at]!, 'right') - edgeOf(before[at]!, 'left');
    const isNarrow = (at: number, _: number, column: number[]): boolean =>
      widthOf(at) < 0.97 * Math.max(...column.map(widthOf));
    const columns = EDGES.flatMap((edge) => {
      const groups = Map.groupBy(upright, (at) => Math.round((250 * edgeOf(before[at]!, edge)) / width));
      return [...groups.values()].filter((column) => column.filter(isNarrow).length > 1);
    });
    return columns.map((column) => {
      const held = EDGES.filter((edge) => apart(column, before, edge) < 0.005);
      const much = Math.min(...held.map((edge) => apart(column, now, edge)), 1);
      return {
        what: 'column',
        much: held.length ? much : 0,
        who: column.map((at) => nameOf(before[at]!)).join(', '),
      };
    });
  };

const uneven: Find = (before, now) => {
  const alike = Map.groupBy(
    before.keys(),
    (at) => `${before[at]!.text.fontFamily} ${Math.round(before[at]!.size)}`,
  );
  return [...alike.values()].map((lines) => {
    const sizes = lines.map((at) => now[at]!.size);
    return {
      what: 'uneven',
      much: 1 - Math.min(...sizes) / Math.max(...sizes),
      who: nameOf(before[lines[0]!]!),
    };
  });
};

const beyondPage =
  (width: number, height: number): Find =>
  (before, now) => {
    const page = pathOf([
      [new Point(0, 0), new Point(width, 0), new Point(width, height), new Point(0, height)],
    ]);
    return now.map((one, at) => ({
      what: 'page',
      much: 1 - shareIn(page, placesIn(one.quads, FEW)),
      who: nameOf(before[at]!),
    }));
  };

/** What a person would see that has gone wrong with other words. */
export function problemsBetween(
  before: readonly Standing[],
  now: readonly Standing[],
  elements: readonly SceneObject[],
  page: { width: number; height: number },
): Problem[] {
  const finders = [
    beyondPage(page.width, page.height),
    onOtherWords,
    beyondGround,
    onShapes,
    smaller,
    lostColumns(page.width),
    uneven,
  ];
  return finders
    .flatMap((find) => find(before, now, elements))
    .filter(({ what, much }) => much > PROBLEMS[what].least);
}
