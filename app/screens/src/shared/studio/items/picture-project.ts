import {
  clipRevealTick,
  emptyProject,
  isVisual,
  seconds,
  type Ticks,
  type VideoProject,
  type VisualClip,
} from '@vantelle/design-format/video/index';
import type { StudioItem } from './studio-item.ts';

/** Light words and dark ones both read on it. */
const BEHIND = '#3b4250';
/** The room round an item, as a share of its size. */
const AIR = 1.2;

/** The clip in the middle of a frame of this shape, or over all of it. */
function framed(clip: VisualClip, ratio: number, side: number): VisualClip & { frame: [number, number] } {
  if (clip.kind === 'video' || clip.kind === 'overlay')
    return { ...clip, x: 0, y: 0, width: side * ratio, height: side, frame: [side * ratio, side] };
  const width = AIR * Math.max(clip.width, clip.height * ratio);
  const height = width / ratio;
  return { ...clip, x: (width - clip.width) / 2, y: (height - clip.height) / 2, frame: [width, height] };
}

/** An item alone in a video of its own, and the moment that shows it best; null for a sound. */
export function pictureProject(item: StudioItem, ratio: number): { project: VideoProject; at: Ticks } | null {
  const blank = {
    ...emptyProject({ id: 'picture', name: '', aspectRatio: '1:1', background: BEHIND }),
    duration: seconds(item.seconds),
    media: item.media ? [item.media] : [],
  };
  const made = item.make(blank, 'picture', 0);
  if (!isVisual(made)) return null;
  const { frame, ...clip } = framed(made, ratio, blank.height);
  const [width, height] = frame;
  const track = { id: 'track', kind: item.track, name: '', locked: false, hidden: false, muted: false };
  const project = { ...blank, width, height, tracks: [{ ...track, volume: 1, clips: [clip] }] };
  const fillsIt = clip.kind === 'video' || clip.kind === 'overlay';
  const shown = fillsIt ? seconds(1) : clipRevealTick(clip);
  return { project, at: Math.min(shown, clip.duration - 1) };
}
