import type { Place } from '@vantelle/design-format/ink/points';
import {
  scaleText,
  type ClipPatch,
  type TextClip,
  type VisualClip,
} from '@vantelle/design-format/video/index';
import { angleTo, sizedBox, type Sizing } from '../../../shared/studio/stage/grips.ts';

/** No side of a clip gets shorter, in project pixels. */
const LEAST = 8;
const TURN_STEP = 15;

export interface ClipSizing extends Pick<Sizing, 'grip' | 'travel' | 'keepsShape'> {
  /** The height that a text's words take; null while that isn't known. */
  textHeight(clip: TextClip): number | null;
}

/** What changes in a clip whose frame is drawn at a grip. The corners of a text size its letters, its sides the lines. */
export function sized(clip: VisualClip, { textHeight, ...sizing }: ClipSizing): ClipPatch {
  const text = clip.kind === 'text' ? clip : null;
  const { box, factor } = sizedBox(clip, {
    ...sizing,
    keepsShape: sizing.keepsShape || text !== null,
    least: LEAST,
    heightFor: (width) => text && textHeight({ ...text, width: Math.round(width) }),
  });
  const [x, y, width, height] = [box.x, box.y, box.width, box.height].map(Math.round) as [
    number,
    number,
    number,
    number,
  ];
  return { x, y, width, height, ...(text && factor !== 1 && scaleText(text, factor)) };
}

/** The rotation that turns a clip's top towards the pointer: whole degrees from −179 to 180, or steps. */
export function turnedTo(middle: Place, pointer: Place, inSteps: boolean): number {
  const angle = angleTo(middle, pointer);
  const stepped = inSteps ? Math.round(angle / TURN_STEP) * TURN_STEP : Math.round(angle);
  return stepped > 180 ? stepped - 360 : stepped;
}
