/*
 * Builds the catalogue of shapes once, when the module loads, with two lists of its own around the
 * groups of the design format. The format's 'Basic' group is dropped, since one of that name is
 * written here. The other groups get their id from their name: "Lines & frames" would become
 * "lines-frames".
 */
import { SHAPE_GROUPS } from '@vantelle/design-format/shapes/built-in-shapes';
import type { StudioGroup } from './studio-item.ts';
import { designShape, outline } from './cutouts.ts';
import { flat, group, shape } from './makers.ts';

/**
 * A missing `dash` spreads nothing, so a solid line has no such key: line(12) gives a null fill
 * and a white stroke of 12.
 */
const line = (width: number, dash?: 'dashed' | 'dotted') => ({
  fill: null,
  stroke: { color: '#ffffff', width, ...(dash && { dash }) },
});

/** Shapes to lay on a video. */
export const STUDIO_SHAPES: readonly StudioGroup[] = [
  group('basic', 'Basic', [
    shape('rect', 'Rectangle', 'rect', { radius: 0 }),
    shape('rounded', 'Rounded', 'rect', { radius: 48 }),
    shape('ellipse', 'Circle', 'ellipse'),
    shape('star', 'Star', 'star', { points: 5, inner: 0.45 }),
    ...['oval', 'square', 'triangle', 'diamond'].map((id) => outline(designShape(id))),
  ]),
  ...SHAPE_GROUPS.filter(({ name }) => name !== 'Basic').map(({ name, shapes }) =>
    group(
      name.toLowerCase().replace(/[^a-z]+/g, '-'),
      name,
      shapes.map((one) => outline(one)),
    ),
  ),
  group('lines', 'Lines & frames', [
    shape('line', 'Line', 'line', line(12)),
    shape('line-dashed', 'Dashed line', 'line', line(12, 'dashed')),
    shape('line-dotted', 'Dotted line', 'line', line(14, 'dotted')),
    shape('frame', 'Frame', 'rect', { radius: 24, ...line(14) }),
    shape('frame-dashed', 'Dashed frame', 'rect', { radius: 24, ...line(10, 'dashed') }),
    shape('ring-frame', 'Round frame', 'ellipse', line(14)),
  ]),
];

export const SHAPE_ITEMS = flat(STUDIO_SHAPES);
