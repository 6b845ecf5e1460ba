import type { TrackKind } from '@vantelle/design-format/video/index';

/** The kinds of track from front to back, with the name of a new one. */
export const TRACK_NAMES = {
  text: 'Text',
  overlay: 'Overlay',
  graphic: 'Graphics',
  gif: 'GIFs',
  image: 'Photos',
  video: 'Footage',
  audio: 'Music',
  sfx: 'Sound effects',
} as const satisfies Record<TrackKind, string>;

export const STACK = Object.keys(TRACK_NAMES) as readonly TrackKind[];
