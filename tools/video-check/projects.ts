/** The frame that all checked videos share: clips over moving stripes. */
import {
  ASPECT_RATIOS,
  emptyProject,
  seconds,
  type AspectRatio,
  type ClipEmphasis,
  type MediaEntry,
  type TrackKind,
  type VideoClip,
  type VideoProject,
  type VideoTrack,
} from '@vantelle/design-format/video/index';
import * as fixture from '@vantelle/design-format/video/video.fixture';

/**
 * One second to come in, one between and one to go out: 360 ticks, or 90 frames, of which 89 is
 * the last.
 */
export const LENGTH = seconds(3);
/** How long a clip takes to come in and to go out. */
export const MOTION = seconds(1);
/** One picture at 30 a second. */
export const FRAME = 4;

/**
 * Ten minutes, so that the source outlasts any video checked here, also one as long as an
 * overlay's loop.
 */
const generated = (id: string, recipe: NonNullable<MediaEntry['recipe']>): MediaEntry => ({
  id,
  kind: 'video',
  source: 'generated',
  recipe,
  duration: seconds(600),
});
const STRIPES = generated('bg1', { type: 'stripes', colors: ['#14213d', '#2a9d8f'], angle: 30, width: 90 });
const BLOBS = generated('pic', {
  type: 'blobs',
  colors: ['#ffbe0b', '#fb5607', '#ff006e'],
  background: '#3a86ff',
  count: 5,
  seed: 3,
});

export const PULSE: ClipEmphasis = {
  preset: 'pulse',
  intensity: 50,
  cycle: 60,
  repeat: 'fill',
  easing: 'easeInOut',
};

/**
 * The fixture takes the kind and clips first; here the id leads and serves as the name if none is
 * given.
 */
export const track = (id: string, kind: TrackKind, clips: VideoClip[], name = id): VideoTrack =>
  fixture.track(kind, clips, { id, name });

export interface CheckedProject {
  id: string;
  aspectRatio: AspectRatio;
  tracks: VideoTrack[];
  duration?: number;
  /** Whether the stripes lie behind everything. */
  footage?: boolean;
  /**
   * Added to the stripes and blobs, so these ids must not be `bg1` or `pic`.
   */
  media?: readonly MediaEntry[];
}

/**
 * Clips find their media by id, and both generated ones are listed even if unused.
 */
export function checkedProject(wanted: CheckedProject): VideoProject {
  const { id, aspectRatio, tracks, duration = LENGTH, footage = true, media = [] } = wanted;
  const size = ASPECT_RATIOS[aspectRatio];
  const whole = { ...size, x: 0, y: 0, media: 'bg1', volume: 0 };
  // Lasts as long as the video and goes in as the last track, which is the one furthest back.
  // `checkOverlays` relies on that place to take it away.
  const stripes = track('v', 'video', [fixture.picture('d', [0, duration], whole)], 'Footage');
  return {
    ...emptyProject({ id, name: id, aspectRatio, background: '#101014', duration }),
    scenes: [{ id: 's1', name: 'One', start: 0, duration }],
    media: [STRIPES, BLOBS, ...media],
    tracks: footage ? [...tracks, stripes] : tracks,
    exportSettings: { height: 720, fps: 30 },
  };
}
