import type { CornerReading } from '../../../page/elements/selection-parts.ts';

export interface CornerPreset {
  id: string;
  name: string;
  /** Of the largest radius that the box can have. */
  share: number;
}

export const CORNERS: readonly CornerPreset[] = [
  { id: 'sharp', name: 'Sharp', share: 0 },
  { id: 'soft', name: 'Soft', share: 0.15 },
  { id: 'round', name: 'Round', share: 0.4 },
  { id: 'pill', name: 'Full', share: 1 },
];

/** The name of the corners that a box has; its own are called by none of the others. */
export function cornerName(corners: CornerReading | null | undefined): string {
  if (!corners) return CORNERS[0]!.name;
  const { radius, max } = corners;
  return CORNERS.find(({ share }) => Math.abs(radius - share * max) <= 1)?.name ?? 'Your own';
}
