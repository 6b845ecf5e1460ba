import type { Box } from '@vantelle/design-format/video/index';

export type Edge = 'left' | 'right' | 'middle-x' | 'top' | 'bottom' | 'middle-y' | 'centre';
type Size = Pick<Box, 'width' | 'height'>;

/** The place of a box of this size at an edge of the video, before it is turned. */
export function alignedTo({ width, height }: Size, edge: Edge, video: Size): { x?: number; y?: number } {
  const across = Math.round((video.width - width) / 2);
  const down = Math.round((video.height - height) / 2);
  return {
    left: { x: 0 },
    right: { x: Math.round(video.width - width) },
    'middle-x': { x: across },
    top: { y: 0 },
    bottom: { y: Math.round(video.height - height) },
    'middle-y': { y: down },
    centre: { x: across, y: down },
  }[edge];
}

/** An angle as clips keep it: above -180 and up to 180 degrees. */
export function turned(degrees: number): number {
  const angle = ((Math.round(degrees) % 360) + 360) % 360;
  return angle > 180 ? angle - 360 : angle;
}

/** Another width or height for a box that keeps its middle; the other side follows when the proportions hold. */
export function sized(box: Box, typed: Partial<Size>, keepsRatio: boolean): Box {
  const ask = {
    width: Math.max(1, typed.width ?? box.width),
    height: Math.max(1, typed.height ?? box.height),
  };
  if (keepsRatio && typed.width !== undefined)
    ask.height = Math.max(1, Math.round((box.height * ask.width) / box.width));
  if (keepsRatio && typed.height !== undefined)
    ask.width = Math.max(1, Math.round((box.width * ask.height) / box.height));
  return {
    ...ask,
    x: Math.round(box.x + (box.width - ask.width) / 2),
    y: Math.round(box.y + (box.height - ask.height) / 2),
  };
}
