/*
 * Builds clips, tracks and whole projects for tests, complete enough that a test has to name only
 * what matters to it. Clips go into a track and tracks into a project. `more` is spread last
 * wherever it is taken, so it overrides each default, even the id and the times.
 */
import type { OverlayClip, PictureClip, ShapeClip, SoundClip, TextClip, VideoClip } from './clip-types.ts';
import { emptyProject } from './project.ts';
import type { TrackKind, VideoProject, VideoTrack } from './types.ts';

/**
 * In the middle of a picture of 1080 by 1920: 90 + 900 + 90 across and 860 + 200 + 860 down.
 */
const BOX = { x: 90, y: 860, width: 900, height: 200, rotation: 0, opacity: 1 };
/**
 * `m` is the id of the medium that `video` puts into its project, so the two have to change
 * together.
 */
const PLAYED = { media: 'm', trimIn: 0, speed: 1, volume: 1 };

type Times = readonly [start: number, duration: number];

export const text = (id: string, [start, duration]: Times, more: Partial<TextClip> = {}): TextClip => ({
  kind: 'text',
  id,
  start,
  duration,
  ...BOX,
  text: 'Fresh bread',
  font: 'poppins-800',
  weight: 800,
  size: 80,
  color: '#ffffff',
  align: 'center',
  letterSpacing: 0,
  lineHeight: 1.1,
  ...more,
});

export const shape = (id: string, [start, duration]: Times, more: Partial<ShapeClip> = {}): ShapeClip => ({
  kind: 'shape',
  id,
  start,
  duration,
  ...BOX,
  shape: 'rect',
  fill: '#ff0000',
  ...more,
});

export const picture = (
  id: string,
  [start, duration]: Times,
  more: Partial<PictureClip> = {},
): PictureClip => ({
  kind: 'video',
  id,
  start,
  duration,
  ...BOX,
  ...PLAYED,
  fit: 'cover',
  ...more,
});

export const overlay = (id: string, [start, duration]: Times): OverlayClip => ({
  kind: 'overlay',
  id,
  start,
  duration,
  ...BOX,
  overlay: 'dust',
});

export const sound = (id: string, [start, duration]: Times, more: Partial<SoundClip> = {}): SoundClip => ({
  kind: 'audio',
  id,
  start,
  duration,
  ...PLAYED,
  ...more,
});

/**
 * The id comes from the kind, as in "text track": two tracks of one kind need their own ids
 * through `more`.
 */
export const track = (
  kind: TrackKind,
  clips: VideoClip[],
  more: Partial<Omit<VideoTrack, 'clips'>> = {},
): VideoTrack => ({
  id: `${kind} track`,
  kind,
  name: kind,
  locked: false,
  hidden: false,
  muted: false,
  volume: 1,
  clips,
  ...more,
});

/** A video of 20 seconds with these tracks, and a medium `m` of 10 seconds. */
export const video = (tracks: VideoTrack[], more: Partial<VideoProject> = {}): VideoProject => ({
  ...emptyProject({ id: 'd', name: 'Bakery' }),
  media: [{ id: 'm', kind: 'video', source: 'library', ref: 'assets/m.mp4', duration: 1200 }],
  tracks,
  ...more,
});

/** Ids that count up: "new 1", "new 2" … */
export const counting = (): (() => string) => {
  // Each call of `counting` has a counter of its own, so every test can start at "new 1".
  let made = 0;
  return () => `new ${++made}`;
};
