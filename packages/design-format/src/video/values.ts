// What the fields of a video project may hold, in the order in which it is offered.
import { MIXING_MODES } from '../colours/blend-modes.ts';
import { DOCUMENT_KINDS } from '../documents/document-kinds.ts';
import { PENS, type PenId } from '../ink/pens.table.ts';

/** The schema that this version writes and reads. */
export const VIDEO_SCHEMA = DOCUMENT_KINDS.video.schema;

export const FRAME_RATES = [24, 30, 60] as const;

/** The shapes of a video, with their size in pixels. */
export const ASPECT_RATIOS = {
  '9:16': { width: 1080, height: 1920 },
  '16:9': { width: 1920, height: 1080 },
  '1:1': { width: 1080, height: 1080 },
  '4:5': { width: 1080, height: 1350 },
} as const;

export const TRACK_KINDS = ['video', 'image', 'gif', 'text', 'graphic', 'overlay', 'audio', 'sfx'] as const;

export const EASINGS = ['linear', 'easeIn', 'easeOut', 'easeInOut', 'back', 'bounce', 'elastic'] as const;

export const SIDES = ['left', 'right', 'up', 'down'] as const;

/** Every way to come in and go out. Choosers list them by `MOTION_CHOICES`. */
export const ANIMATION_PRESETS = [
  ...(['fade', 'slide', 'zoom', 'pop', 'bounce', 'typewriter', 'word', 'letter', 'kinetic'] as const),
  ...(['tracking', 'rise', 'drop', 'blur', 'wipe', 'spin', 'stomp', 'shake', 'flicker', 'grow'] as const),
  ...(['swing', 'revealGradient', 'revealDigital', 'revealSpray', 'revealBrush', 'revealSketch'] as const),
  ...(['revealInk', 'revealCircle', 'revealSplit', 'revealBlinds', 'revealClock'] as const),
  ...(['revealChecker', 'revealZigzag', 'revealWave', 'revealDiamond', 'revealStar'] as const),
  ...(['revealRipple', 'revealVortex', 'revealZipper', 'revealShatter', 'revealCurl'] as const),
  ...(['cinematicTvOff', 'cinematicFire', 'cinematicWarp', 'cinematicFreeze', 'cinematicCrack'] as const),
  ...(['fxGlitch', 'fxCameraFlash', 'fxFocusPull', 'fxPixelate', 'fxLightLeak', 'fxWhipPan'] as const),
  ...(['fxVhs', 'fxHologram', 'fxOldFilm', 'fxNeonFlicker', 'fxCameraIris', 'fxSmoke'] as const),
] as const;

export const EMPHASIS_PRESETS = [
  ...(['zoomIn', 'zoomOut', 'panLeft', 'panRight', 'panUp', 'panDown'] as const),
  ...(['pulse', 'shake', 'wiggle', 'bounce', 'float', 'glow', 'spin', 'swing'] as const),
] as const;

export const EMPHASIS_REPEATS = ['once', 'times', 'fill'] as const;

export const EMPHASIS_EASINGS = ['linear', 'easeInOut'] as const;

export const TRANSITION_KINDS = ['fade', 'slide', 'zoom', 'wipe', 'blur'] as const;

/** What leaves a clip's picture as it is. */
export const CLIP_EFFECT_DEFAULTS = { blur: 0, brightness: 1, contrast: 1, saturation: 1 } as const;

/** How a picture lies in its box when its clip doesn't say. */
export const MEDIA_FRAME_DEFAULTS = { fit: 'cover', crop: { x: 0, y: 0, width: 1, height: 1 } } as const;

export const BLEND_MODES = ['normal', ...MIXING_MODES] as const;

export const DRAW_PENS = PENS;

/** How opaque each pen draws by itself. */
export const PEN_OWN_ALPHA: Readonly<Record<PenId, number>> = {
  pen: 1,
  marker: 1,
  highlighter: 0.75,
  pencil: 0.85,
  crayon: 0.95,
  curve: 1,
};

export const OVERLAY_KINDS = [
  ...(['sparkles', 'bokeh', 'dust', 'snow', 'rain', 'confetti', 'hearts', 'film'] as const),
  ...(['fireflies', 'petals', 'shooting', 'embers', 'rays', 'letterbox'] as const),
] as const;

/** Pictures that are drawn from a recipe. */
export const BACKGROUND_TYPES = [
  ...(['gradient', 'stripes', 'waves', 'rays', 'dots', 'grid', 'rings', 'confetti', 'blobs'] as const),
  'drawn',
] as const;

/** Sounds that are made from a recipe. */
export const SOUND_TYPES = [
  ...(['pads', 'notes', 'whoosh', 'zap', 'pop', 'boom', 'ding', 'click', 'boing'] as const),
] as const;
