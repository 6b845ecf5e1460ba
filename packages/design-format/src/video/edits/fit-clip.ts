import type { VideoClip, VisualClip } from '../clip-types.ts';
import type { ClipMotion } from '../motion-types.ts';
import { sourceLength } from '../check-clip.ts';
import { clamp } from '../maths.ts';
import { isVisual } from '../ticks.ts';
import type { Ticks, VideoProject, VideoTrack } from '../types.ts';
import { shortest } from './clips.ts';

/** What rounding down may have taken from a time. */
export const ROUNDED = 0.999;

/** The ticks of media that a stretch of a clip plays. */
export const sourceTicks = (clip: VideoClip, ticks: number): Ticks =>
  Math.round(ticks * ('speed' in clip ? clip.speed : 1));

/** Whole ticks of media, always downwards: clips that are cut again and again never reach past their media's end. */
export const downTo = (ticks: number): Ticks => Math.max(0, Math.floor(ticks + 1e-6));

function settledMotion(motion: ClipMotion | undefined, room: Ticks): ClipMotion | undefined {
  if (!motion || motion.delay + motion.duration <= room) return motion;
  const delay = Math.min(motion.delay, room);
  return { ...motion, delay, duration: room - delay };
}

/** What of a clip's fades and motions has to be cut for its length. */
function cuts(clip: VideoClip): Partial<VisualClip> {
  const { duration, fadeIn, fadeOut } = clip;
  const comesIn = fadeIn && Math.min(fadeIn, duration);
  const goesOut = fadeOut && Math.min(fadeOut, duration - (comesIn ?? 0));
  const motions = isVisual(clip)
    ? { in: settledMotion(clip.in, duration), out: settledMotion(clip.out, duration) }
    : {};
  const cut = Object.entries({ fadeIn: comesIn, fadeOut: goesOut, ...motions });
  return Object.fromEntries(cut.filter(([field, value]) => value !== clip[field as keyof VideoClip]));
}

/** The clip with its fades, and the ways it comes in and goes out, cut to its length; the clip itself where all fit. */
export function settled<Clip extends VideoClip>(clip: Clip): Clip {
  const cut = cuts(clip);
  return Object.keys(cut).length ? { ...clip, ...cut } : clip;
}

/** Begins the clip earlier in its media where that has less than a frame left, and plays no more than there is. */
export function inMedia(project: VideoProject, clip: VideoClip): VideoClip {
  const length = sourceLength(project, clip);
  if (length === null || !('speed' in clip)) return clip;
  // A single tick plays no more than the shortest media have.
  const speed = Math.min(clip.speed, length + 1);
  const trimIn = Math.min(clip.trimIn, downTo(length - shortest(project) * speed));
  const room = Math.max(1, downTo((length - trimIn) / speed));
  return { ...clip, speed, trimIn, duration: Math.min(clip.duration, room) };
}

/** How long a clip may be before it meets the next one or the end of the video. */
function roomOf({ duration }: VideoProject, { clips }: VideoTrack, { id, start }: VideoClip): Ticks {
  const later = clips.filter((each) => each.id !== id && each.start > start).map((each) => each.start);
  return Math.min(duration, ...later) - start;
}

/** The clip as the rules of a video have it: whole times, nothing played past its media's end, no overlap with the next one. */
export function fitClip(project: VideoProject, track: VideoTrack, clip: VideoClip): VideoClip {
  const start = clamp(Math.round(clip.start), 0, project.duration - 1);
  const asked = Math.max(Math.round(clip.duration), shortest(project));
  const duration = Math.min(asked, roomOf(project, track, { ...clip, start }));
  return settled(inMedia(project, { ...clip, start, duration }));
}
