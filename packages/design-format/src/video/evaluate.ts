import { applyEmphasis } from './apply-emphasis.ts';
import { apply } from './apply-motion.ts';
import type { Box, PictureClip, SoundClip, VideoClip, VisualClip } from './clip-types.ts';
import { clamp01 } from './maths.ts';
import type { ClipLayer, ClipSound, Moment } from './moment-types.ts';
import type { ClipMotion } from './motion-types.ts';
import { clipEnd, isVisual } from './ticks.ts';
import { applyTransition } from './transition.ts';
import type { VideoProject, VideoTrack } from './types.ts';

/** Whether a clip shows or sounds at a tick. */
export const covers = (clip: VideoClip, tick: number): boolean => clip.start <= tick && tick < clipEnd(clip);

/** How far the fades let a clip through, from 0 to 1. */
function faded(clip: VideoClip, tick: number): number {
  const { fadeIn = 0, fadeOut = 0 } = clip;
  const local = tick - clip.start;
  const left = clipEnd(clip) - tick;
  return (local < fadeIn ? local / fadeIn : 1) * (left < fadeOut ? left / fadeOut : 1);
}

/** How much of a clip is there so many ticks after its start, by the way it comes in. */
const arrived = ({ delay, duration }: ClipMotion, local: number): number =>
  duration > 0 ? clamp01((local - delay) / duration) : Number(local >= delay);

/** The same so many ticks before its end, by the way it goes out. */
const stillThere = ({ delay, duration }: ClipMotion, left: number): number =>
  duration > 0 ? clamp01((left - delay) / duration) : 1;

/** These draw a text unit by unit, also once it is there. */
const SPELLED: readonly string[] = ['typewriter', 'letter', 'word'];

const restingLayer = (trackId: string, clip: VisualClip, local: number): ClipLayer => ({
  clip,
  trackId,
  local,
  opacity: clip.opacity,
  dx: 0,
  dy: 0,
  scale: 1,
  rotation: 0,
  tracking: 0,
  wipe: 1,
  wipeFrom: 'left',
  blur: 0,
  glow: 0,
  reveal: null,
  mask: null,
  mediaTime: clip.kind === 'video' || clip.kind === 'gif' ? clip.trimIn + local * clip.speed : 0,
});

/** What a clip shows at a tick that it covers. */
export function layerAt(project: VideoProject, trackId: string, clip: VisualClip, tick: number): ClipLayer {
  const local = tick - clip.start;
  const layer = restingLayer(trackId, clip, local);
  layer.opacity *= faded(clip, tick);
  if (clip.transition) applyTransition(layer, clip.transition, local, project);
  const here = clip.in ? arrived(clip.in, local) : 1;
  if (clip.in && (here < 1 || SPELLED.includes(clip.in.preset))) apply(layer, clip.in, here, true, project);
  if (clip.emphasis) applyEmphasis(layer, clip, local, project);
  const left = clip.out ? stillThere(clip.out, clipEnd(clip) - tick) : 1;
  if (clip.out && left < 1) apply(layer, clip.out, left, false, project);
  return layer;
}

const isPicture = (clip: VideoClip): clip is PictureClip => isVisual(clip) && 'media' in clip;

const surrounds = (one: Box, other: Box): boolean =>
  one.x <= other.x &&
  one.y <= other.y &&
  one.x + one.width >= other.x + other.width &&
  one.y + one.height >= other.y + other.height;

/** What a picture arrives over where nothing lies behind it: those that end as it begins. Footage plays on. */
function leftBehind(project: VideoProject, clip: VisualClip, tick: number): ClipLayer[] {
  const since = tick - clip.start;
  if (!isPicture(clip) || !clip.transition || since >= clip.transition.duration) return [];
  const others = project.tracks
    .toReversed()
    .flatMap(({ id, hidden, clips }) => (hidden ? [] : clips.map((other) => ({ id, other }))))
    .flatMap(({ id, other }) => (isPicture(other) && other !== clip ? [{ id, other }] : []));
  const isBehind = (other: PictureClip): boolean =>
    covers(other, tick) && surrounds(other, clip) && !(other.transition && other.start === clip.start);
  if (others.some(({ other }) => isBehind(other))) return [];
  return others
    .filter(({ other }) => clipEnd(other) === clip.start)
    .map(({ id, other }) => layerAt(project, id, other, clip.start))
    .map((layer) => ({ ...layer, mediaTime: layer.mediaTime + since * (layer.clip as PictureClip).speed }));
}

/** How loud a clip is at a tick, as the mix has it. */
export const volumeAt = (clip: PictureClip | SoundClip, trackVolume: number, tick: number): number =>
  clip.volume * trackVolume * faded(clip, tick);

function soundAt({ id, volume }: VideoTrack, clip: VideoClip, tick: number): ClipSound | null {
  if (clip.kind !== 'audio' && clip.kind !== 'video') return null;
  const level = volumeAt(clip, volume, tick);
  const mediaTime = clip.trimIn + (tick - clip.start) * clip.speed;
  return level > 0 ? { clip, trackId: id, volume: level, mediaTime } : null;
}

/** What a video shows and sounds at a tick, which needn't be whole. */
export function momentAt(project: VideoProject, tick: number): Moment {
  const moment: Moment = { layers: [], sounds: [] };
  for (const track of project.tracks.toReversed()) {
    if (track.hidden) continue;
    for (const clip of track.clips) {
      if (!covers(clip, tick)) continue;
      if (isVisual(clip)) {
        const shown = new Set(moment.layers.map((layer) => layer.clip));
        const behind = leftBehind(project, clip, tick).filter((layer) => !shown.has(layer.clip));
        moment.layers.push(...behind, layerAt(project, track.id, clip, tick));
      }
      const sound = track.muted ? null : soundAt(track, clip, tick);
      if (sound) moment.sounds.push(sound);
    }
  }
  return moment;
}
