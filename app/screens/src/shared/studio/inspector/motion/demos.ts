import type { DrawHost, HostPicture } from '@vantelle/canvas-engine/video/host';
import {
  emphasisDefaults,
  emptyProject,
  motionDefaults,
  seconds,
  type EmphasisPreset,
  type MotionPreset,
  type MotionSide,
  type VideoClip,
  type VideoProject,
} from '@vantelle/design-format/video/index';

export type ClipSide = MotionSide | 'emphasis';

/** An example passes in two seconds: it rests, moves and rests again. */
export const DEMO_SECONDS = 2;
/** How long it rests at first. */
export const BEFORE = 0.4;
const MOTION = 0.9;
/** What an example shows while it stands still: its animation half way. */
export const STILL = BEFORE + 0.55 * MOTION;

const LENGTH = seconds(DEMO_SECONDS);
const TIMES = { id: 'demo', start: 0, duration: LENGTH, rotation: 0, opacity: 1 };
const WORDS: VideoClip = {
  ...TIMES,
  kind: 'text',
  x: 80,
  y: 370,
  width: 1760,
  height: 340,
  text: 'Hello there',
  font: 'demo',
  size: 240,
  weight: 700,
  color: '',
  align: 'center',
  letterSpacing: 0,
  lineHeight: 1.1,
};
const BOX: VideoClip = {
  ...TIMES,
  kind: 'shape',
  shape: 'rect',
  x: 640,
  y: 220,
  width: 640,
  height: 640,
  fill: '',
  radius: 72,
};

const PHOTO: VideoClip = {
  ...TIMES,
  kind: 'image',
  media: 'demo',
  x: 460,
  y: 165,
  width: 1000,
  height: 750,
  fit: 'cover',
  trimIn: 0,
  speed: 1,
  volume: 0,
};
const SUBJECTS = { text: WORDS, photo: PHOTO, other: BOX };
/** What is seen to move: words, a photo, or anything else. */
export type DemoSubject = keyof typeof SUBJECTS;

const emphasised = (preset: EmphasisPreset): Partial<VideoClip> => ({
  emphasis: { ...emphasisDefaults(preset), intensity: 70, cycle: 72 },
});

const moving = (preset: MotionPreset, side: MotionSide): Partial<VideoClip> => ({
  [side]: { ...motionDefaults(preset, side, LENGTH), duration: seconds(MOTION), delay: seconds(BEFORE) },
});

function changeOf(preset: string, side: ClipSide): Partial<VideoClip> {
  if (preset === 'none') return {};
  return side === 'emphasis' ? emphasised(preset as EmphasisPreset) : moving(preset as MotionPreset, side);
}

/** The colours of an example, as styles have them: those of every picture in the window that tells of a motion. */
export type DemoColours = Pick<CSSStyleDeclaration, 'color' | 'accentColor' | 'backgroundColor'>;

/** A small video that shows what an animation does; the animation "none" does nothing. */
export function demoProject(
  preset: string,
  side: ClipSide,
  subject: DemoSubject,
  { color, accentColor: fill, backgroundColor: background }: DemoColours,
): VideoProject {
  const blank = emptyProject({ id: 'demo', name: 'demo', aspectRatio: '16:9' });
  const paint = subject === 'text' ? { color } : subject === 'other' && { fill };
  const clip = { ...SUBJECTS[subject], ...paint, ...changeOf(preset, side) } as VideoClip;
  const track = { id: 'demo', name: 'demo', locked: false, hidden: false, muted: false, volume: 1 };
  const kind = ({ text: 'text', photo: 'image', other: 'graphic' } as const)[subject];
  return {
    ...blank,
    background,
    duration: LENGTH,
    media: [{ id: 'demo', kind: 'image', source: 'library' }],
    tracks: [{ ...track, kind, clips: [clip] }],
  };
}

/** Examples need no files but the photo that they are shown on. */
export const demoHost = (photo: HostPicture | null): DrawHost => ({
  family: () => 'Inter Variable, sans-serif',
  picture: () => photo,
});
