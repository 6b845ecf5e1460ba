import type { Size } from '@vantelle/design-format';
import type { Place } from '@vantelle/design-format/ink/points';
import { momentAt, type VideoProject, type VisualClip } from '@vantelle/design-format/video/index';
import { holds } from '../../stage/turned-box.ts';

export const fillsVideo = (clip: Size, { width, height }: Size): boolean =>
  clip.width >= width && clip.height >= height;

/** The clip that a press on the picture means: the foremost one there, and a background only where nothing else is. */
export function clipAt(project: VideoProject, ticks: number, point: Place): VisualClip | null {
  const clips = momentAt(project, ticks).layers.map(({ clip }) => clip);
  const there = clips.toReversed().filter((clip) => holds(clip, point));
  return there.find((clip) => !fillsVideo(clip, project)) ?? there[0] ?? null;
}
