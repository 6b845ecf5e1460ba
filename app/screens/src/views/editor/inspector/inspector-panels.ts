import { IMAGE_PANELS } from './image/image-panels.ts';
import type { InspectorPanel } from './inspector-panel.ts';
import { motionRow } from './motion/motion-row.ts';
import { PAGE_PANELS } from './page/page-panels.ts';
import { patternRow } from './pattern/pattern-row.ts';
import { SEVERAL_PANELS } from './several/several-panels.ts';
import { SHAPE_PANELS } from './shape/shape-panels.ts';
import { collageRow } from './shared/collage/collage-row.ts';
import { positionRow } from './shared/position/position-row.ts';
import { TEXT_PANELS } from './text/text-panels.ts';

/**
 * Everything that can be changed about what is chosen, in the overview's order. Each subject keeps its rows in a list of
 * its own, which is joined here. The panel of the page shows whole while nothing is chosen.
 */
export const INSPECTOR_PANELS: readonly InspectorPanel[] = [
  ...PAGE_PANELS,
  ...TEXT_PANELS,
  patternRow('text', 1),
  positionRow('text', 1),
  positionRow('image', 2),
  collageRow('image', 2),
  ...IMAGE_PANELS,
  patternRow('image', 2),
  positionRow('shape', 1),
  collageRow('shape', 1),
  ...SHAPE_PANELS,
  ...SEVERAL_PANELS,
  motionRow('text'),
  motionRow('image'),
  motionRow('shape'),
];
