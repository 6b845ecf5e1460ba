import { ALL_SHAPES, type BuiltInShape } from '@vantelle/design-format/shapes/built-in-shapes';
import { motionDefaults, seconds, type ShapeClip } from '@vantelle/design-format/video/index';
import type { StudioItem } from './studio-item.ts';
import { boxIn, shape } from './makers.ts';

type Look = Partial<Omit<ShapeClip, 'kind' | 'id' | 'start'>>;

/** A shape of the design editor. */
export function designShape(id: string): BuiltInShape {
  const found = ALL_SHAPES.find((one) => one.id === id);
  if (!found) throw new Error(`no design shape ${id}`);
  return found;
}

const pathOf = ({ d, evenOdd, faces }: BuiltInShape): Look => ({
  path: d,
  ...(evenOdd && { evenOdd }),
  ...(faces && { faces: [...faces] }),
});

export const outline = (from: BuiltInShape, look: Look = {}): StudioItem =>
  shape(`shape-${from.id}`, from.name, 'path', { ...pathOf(from), ...look }, false);

/** A shape with a white edge and a shadow, as if cut out of paper. */
export function cutout(
  id: string,
  name: string,
  shapeId: string,
  fill: string,
  { long = 1, ...look }: Look & { long?: number } = {},
): StudioItem {
  const path = pathOf(designShape(shapeId));
  return {
    id,
    name,
    track: 'graphic',
    seconds: 2.5,
    make(project, clipId, start) {
      const side = Math.min(project.width, project.height) * 0.28;
      const duration = seconds(2.5);
      return {
        kind: 'shape',
        id: clipId,
        start,
        duration,
        ...boxIn(project, side * long, side, 0.3),
        shape: 'path',
        ...path,
        fill,
        stroke: { color: '#ffffff', width: 6 },
        shadow: { color: '#00000055', blur: 12, x: 0, y: 6 },
        in: motionDefaults('pop', 'in', duration),
        ...look,
      };
    },
  };
}
