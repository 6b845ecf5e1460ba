import type { SceneObject } from '@vantelle/canvas-engine';
import { isRecord } from '@vantelle/design-format';
import type { Box, MosaicOutline, MosaicSpec } from '@vantelle/design-format/collage/mosaic';
import { ARRANGEMENTS, mosaicCount } from '@vantelle/design-format/collage/mosaic-cells';
import { EMPTY_FRAME } from '@vantelle/design-format/collage/photo-frames';

/** Lengths in page pixels, and the colour of frames without a photo. */
export type CollageLook = {
  spacing: number;
  margin: number;
  radius: number;
  fill: string;
};

/** What the tiles of a mosaic were cut from. */
export interface MosaicMark extends MosaicSpec {
  box: Box;
  /** Where this tile stood when it was cut: what has moved, grown or turned since, the whole mosaic has. */
  at: { x: number; y: number };
}

/** What a frame says of the collage that it belongs to. Each frame says all of it. */
export type CollageMark = CollageLook & {
  /** The same for all frames of one collage. */
  set: string;
  n: number;
  /** The layout that the frames were laid out with, or "mosaic". */
  layout: string;
  /** "rect", "circle", "mosaic", or the shape that was chosen for this frame. */
  shape: string;
  mosaic?: MosaicMark;
};

export const MOSAIC = 'mosaic';

const isNumber = (value: unknown): value is number => Number.isFinite(value);
const lengthOf = (value: unknown): number => (isNumber(value) ? Math.max(0, value) : 0);

function readOutline(stored: unknown): MosaicOutline | null {
  if (!isRecord(stored)) return null;
  if (stored.kind === 'shape' && typeof stored.path === 'string') return stored as MosaicOutline;
  if (stored.kind !== 'text' || typeof stored.text !== 'string') return null;
  const weight = isNumber(stored.weight) ? stored.weight : 400;
  return { ...(stored as MosaicOutline & { kind: 'text' }), font: String(stored.font), weight };
}

const isBox = (value: unknown): value is Box =>
  isRecord(value) &&
  [value.x, value.y, value.width, value.height].every(isNumber) &&
  (value.width as number) > 0 &&
  (value.height as number) > 0;

function readMosaic(stored: unknown): MosaicMark | undefined {
  if (!isRecord(stored)) return undefined;
  const { box, at, arrange } = stored;
  const outline = readOutline(stored.outline);
  if (!outline || !isBox(box) || !isRecord(at) || !isNumber(at.x) || !isNumber(at.y)) return undefined;
  return {
    outline,
    box,
    at: { x: at.x, y: at.y },
    rows: mosaicCount(Number(stored.rows)),
    cols: mosaicCount(Number(stored.cols)),
    arrange: ARRANGEMENTS.find((one) => one === arrange) ?? 'grid',
    gap: lengthOf(stored.gap),
    seed: lengthOf(stored.seed),
  };
}

/** Null for an element that is no frame of a collage. */
export function collageMark({ qtvCollage: stored }: Pick<SceneObject, 'qtvCollage'>): CollageMark | null {
  if (!isRecord(stored) || typeof stored.set !== 'string') return null;
  return {
    set: stored.set,
    n: lengthOf(stored.n),
    layout: String(stored.layout),
    shape: String(stored.shape),
    spacing: lengthOf(stored.spacing),
    margin: lengthOf(stored.margin),
    radius: lengthOf(stored.radius),
    fill: typeof stored.fill === 'string' && stored.fill ? stored.fill : EMPTY_FRAME,
    mosaic: readMosaic(stored.mosaic),
  };
}
