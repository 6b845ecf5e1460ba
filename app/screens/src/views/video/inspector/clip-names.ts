import { isDrawing, type ClipKind, type VideoClip } from '@vantelle/design-format/video/index';

const NAMES: Readonly<Record<ClipKind, string>> = {
  video: 'Clip',
  image: 'Photo',
  gif: 'GIF',
  text: 'Text',
  shape: 'Shape',
  overlay: 'Overlay',
  audio: 'Sound',
};

/** What a clip is, in a word. */
export const kindName = (clip: VideoClip): string => (isDrawing(clip) ? 'Drawing' : NAMES[clip.kind]);

/** How a clip can arrive over what is behind it. */
export const TRANSITION_NAMES = {
  fade: 'Fade',
  slide: 'Slide',
  zoom: 'Zoom',
  wipe: 'Wipe',
  blur: 'Blur',
} as const;
