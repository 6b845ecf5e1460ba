import type { Size } from '@vantelle/design-format';
import type { Place } from '@vantelle/design-format/ink/points';
import { covers, momentAt, type VideoProject, type VisualClip } from '@vantelle/design-format/video/index';
import { isPlace } from '../state/fill-places.ts';
import { holds } from '../../../shared/studio/stage/turned-box.ts';

export const fillsVideo = (clip: Size, { width, height }: Size): boolean =>
  clip.width >= width && clip.height >= height;

/** What shows at a point of the picture, the foremost first. */
const clipsAt = (project: VideoProject, ticks: number, point: Place): VisualClip[] =>
  momentAt(project, ticks)
    .layers.map(({ clip }) => clip)
    .toReversed()
    .filter((clip) => covers(clip, ticks) && holds(clip, point));

/** The template's place that a file means which is dropped there, also under words. */
export const placeAt = (project: VideoProject, ticks: number, point: Place): VisualClip | undefined =>
  clipsAt(project, ticks, point).find(isPlace);

/** The clip that a press on the picture means: the foremost one there, and a background only where nothing else is. */
export function clipAt(project: VideoProject, ticks: number, point: Place): VisualClip | null {
  const there = clipsAt(project, ticks, point);
  return there.find((clip) => !fillsVideo(clip, project)) ?? there[0] ?? null;
}
