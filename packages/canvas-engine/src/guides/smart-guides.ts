import { pageFrame } from '../page/arrange.ts';
import type { SceneCanvas, SceneObject } from '../contracts.ts';
import { FabricObject, once } from '../scene.ts';
import type { Axis, Box } from './alignment.ts';
import { boxOnPage, moveOnPage, neighboursOf, oncePerDrag } from './neighbours.ts';
import { type SnappedAxes, snappedAxes } from './snapped-axes.ts';
import { type GapMark, spacing } from './spacing.ts';
import { drawGuide, drawLabel, passingGuides } from './top-layer.ts';

/** Screen pixels within which a dragged object is drawn to where gaps are equal. */
const REACH = 6;
/** Half the length of the tick at each end of a gap, in screen pixels. */
const TICK = 4;
/** From an object to the label with its angle, in screen pixels. */
const LABEL_GAP = 14;
/** Degrees to which a turned object snaps, and how near it has to come. */
const SNAP = { snapAngle: 45, snapThreshold: 3 };
/** With Shift it turns in such steps. */
const STEP = { snapAngle: 15, snapThreshold: 8 };
/** What covers this share of the page both ways is its background. */
const BACKGROUND = 0.9;

const spacedWith = oncePerDrag((canvas, target): readonly Box[] => {
  const page = pageFrame(canvas);
  const isBackground = ({ width, height }: Box): boolean =>
    width >= page.width * BACKGROUND && height >= page.height * BACKGROUND;
  return neighboursOf(canvas, target).filter((box) => !isBackground(box));
});

/** Brings a dragged object to where its gaps to others are equal, on the axes that nothing else has taken. */
export function snapToSpacing(canvas: SceneCanvas, target: SceneObject, taken: SnappedAxes): GapMark[] {
  const others = spacedWith(canvas, target);
  const snap = (axis: Axis): GapMark[] => {
    const found = taken[axis] ? null : spacing(boxOnPage(target), others, axis, REACH / canvas.getZoom());
    if (!found) return [];
    moveOnPage(target, axis === 'x' ? found.way : 0, axis === 'y' ? found.way : 0);
    taken[axis] = true;
    return found.marks;
  };
  return [...snap('x'), ...snap('y')];
}

/** A gap with a tick across each of its ends. */
function drawGap(canvas: SceneCanvas, { x1, y1, x2, y2 }: GapMark): void {
  const tick = TICK / canvas.getZoom();
  const [across, down] = y1 === y2 ? [0, tick] : [tick, 0];
  drawGuide(canvas, { x: x1, y: y1 }, { x: x2, y: y2 });
  for (const [x, y] of [
    [x1, y1],
    [x2, y2],
  ] as const)
    drawGuide(canvas, { x: x - across, y: y - down }, { x: x + across, y: y + down });
}

function drawAngle(canvas: SceneCanvas, target: SceneObject): void {
  const { left, top, width, height } = boxOnPage(target);
  const angle = ((Math.round(target.angle) % 360) + 360) % 360;
  drawLabel(canvas, { x: left + width / 2, y: top + height }, LABEL_GAP, `${angle}°`);
}

/** Lets gaps come out equal while something is dragged, and says how far it is turned. Other guides come first. */
export function attachSmartGuides(canvas: SceneCanvas): void {
  once(FabricObject, '__qtvSnapsAngles', () => Object.assign(FabricObject.ownDefaults, SNAP));
  canvas.on('mouse:move:before', ({ e }) => {
    const { action, target } = canvas._currentTransform ?? {};
    if (action !== 'rotate' || !target) return;
    Object.assign(target, (e as MouseEvent).shiftKey ? STEP : SNAP);
  });
  const show = passingGuides(canvas);
  canvas.on('object:moving', (move) => {
    if (!canvas._currentTransform) return;
    const marks = snapToSpacing(canvas, move.target, snappedAxes(move));
    show(marks.map((mark) => () => drawGap(canvas, mark)));
  });
  canvas.on('object:rotating', ({ target }) => show([() => drawAngle(canvas, target)]));
}
