import {
  findClip,
  setClipDuration,
  setClipStart,
  type Ticks,
  type VideoProject,
} from '@vantelle/design-format/video/index';

/** Gives a clip another place and length, each as far as there is room. What becomes shorter does so before it moves. */
export function retimed(
  project: VideoProject,
  id: string,
  { start, duration }: { start?: Ticks; duration?: Ticks },
): VideoProject {
  const clip = findClip(project, id)!.clip;
  const shorter =
    duration === undefined ? project : setClipDuration(project, id, Math.min(duration, clip.duration));
  const moved = start === undefined ? shorter : setClipStart(shorter, id, start);
  return duration === undefined ? moved : setClipDuration(moved, id, duration);
}
