import type { SceneObject } from '@vantelle/canvas-engine';
import { Point, util } from '@vantelle/canvas-engine/scene';
import type { Size } from '@vantelle/design-format';
import { placedBox } from '@vantelle/design-format/mockup/element';
import { designBox, surfaceOutline, surfacePoint } from '@vantelle/design-format/mockup/surface';
import type {
  AreaBox,
  ListedMockup,
  MockupPlace,
  MockupSurface,
  PhotoPoint,
} from '@vantelle/design-format/mockup/types';

/** Where a design lies on the page, on its product. */
export interface PrintOnPage {
  outline: PhotoPoint[];
  /** Top left, top right, bottom right, bottom left, as they are printed. */
  corners: PhotoPoint[];
  centre: PhotoPoint;
}

/** From the mockup's photo into its element, whose middle is the origin. */
const intoElement =
  ({ width, height }: SceneObject, photo: Size) =>
  ({ x, y }: PhotoPoint): PhotoPoint => ({
    x: (x / photo.width - 0.5) * width,
    y: (y / photo.height - 0.5) * height,
  });

function toPage(element: SceneObject, mockup: ListedMockup): (point: PhotoPoint) => PhotoPoint {
  const matrix = element.calcTransformMatrix();
  const into = intoElement(element, mockup);
  return (point) => {
    const { x, y } = into(point);
    const at = new Point(x, y).transform(matrix);
    return { x: at.x, y: at.y };
  };
}

/** The outline of what can be printed on, in the element's own coordinates. */
export function printArea(element: SceneObject, mockup: ListedMockup): Path2D {
  const outline = new Path2D();
  for (const { x, y } of surfaceOutline(mockup.surface).map(intoElement(element, mockup)))
    outline.lineTo(x, y);
  outline.closePath();
  return outline;
}

/** The same on the page. */
export const areaOnPage = (element: SceneObject, mockup: ListedMockup): PhotoPoint[] =>
  surfaceOutline(mockup.surface).map(toPage(element, mockup));

export function printOnPage(
  element: SceneObject,
  mockup: ListedMockup,
  design: Size,
  place: MockupPlace,
): PrintOnPage {
  const { surface } = mockup;
  const box = placedBox(designBox(mockup, design.width, design.height), place);
  const onPage = toPage(element, mockup);
  const at = (u: number, v: number) => onPage(surfacePoint(surface, box.x + u * box.w, box.y + v * box.h));
  return {
    outline: surfaceOutline(surface, box).map(onPage),
    corners: [at(0, 0), at(1, 0), at(1, 1), at(0, 1)],
    centre: at(0.5, 0.5),
  };
}

/** How large the print area is on the photo: what a drag across it is measured by. */
export function areaSize(surface: MockupSurface): Pick<AreaBox, 'w' | 'h'> {
  if (surface.kind === 'cylinder') {
    const { radius, arc, top, bottom } = surface;
    return { w: Math.max(1, 2 * radius * Math.sin(arc / 2)), h: Math.max(1, bottom - top) };
  }
  const span = (side: 'x' | 'y'): number => {
    const places = surface.corners.map((corner) => corner[side]);
    return Math.max(1, Math.max(...places) - Math.min(...places));
  };
  return { w: span('x'), h: span('y') };
}

/** How far a way on the page moves a design, in print areas. */
export function wayOnPrint(
  element: SceneObject,
  mockup: ListedMockup,
  way: PhotoPoint,
): Pick<MockupPlace, 'x' | 'y'> {
  const [a, b, c, d] = util.invertTransform(element.calcTransformMatrix());
  const { w, h } = areaSize(mockup.surface);
  return {
    x: ((a * way.x + c * way.y) * mockup.width) / element.width / w,
    y: ((b * way.x + d * way.y) * mockup.height) / element.height / h,
  };
}
