import { setPathData } from '@vantelle/canvas-engine';
import type { Path } from '@vantelle/canvas-engine/scene';
import type { BridgeGroup } from '../bridge-groups.ts';
import type { CanvasBridge } from '../canvas-bridge.ts';
import { curveShapeData, type CurveShape } from '../curve-shape.ts';

/** Curves that were placed point by point. */
export interface CurveShaping {
  /** Gives a curve another shape; what stays the same of it stays where it was on the page. */
  setCurveShape(curve: Path, shape: CurveShape, commit?: boolean): void;
}

declare module '../canvas-bridge.ts' {
  interface CanvasBridge extends CurveShaping {}
}

const operations: CurveShaping & ThisType<CanvasBridge> = {
  setCurveShape(curve, shape, commit = true) {
    setPathData(curve, curveShapeData(shape));
    this.afterStyle(curve, commit);
  },
};

export const curveShaping: BridgeGroup = { install: (bridge) => Object.assign(bridge, operations) };
