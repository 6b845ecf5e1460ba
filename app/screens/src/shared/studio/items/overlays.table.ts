import { OVERLAY_NAMES, type OverlayClip } from '@vantelle/design-format/video/index';
import type { StudioGroup } from './studio-item.ts';
import { group, overlay } from './makers.ts';

/** What floats, falls or shines over a video. */
export const OVERLAY_GROUPS: readonly StudioGroup[] = [
  group('sparkle', 'Sparkle & light', [
    overlay('sparkles', 'Sparkles', 'sparkles'),
    overlay('bokeh', 'Bokeh', 'bokeh'),
    overlay('dust', 'Dust', 'dust'),
    overlay('fireflies', 'Fireflies', 'fireflies'),
    overlay('shooting', 'Shooting stars', 'shooting'),
    overlay('rays', 'Light rays', 'rays'),
    overlay('embers', 'Embers', 'embers'),
  ]),
  group('weather', 'Weather', [overlay('snow', 'Snow', 'snow'), overlay('rain', 'Rain', 'rain')]),
  group('nature', 'Nature', [overlay('petals', 'Petals & leaves', 'petals', { shape: 'cherry' })]),
  group('fun', 'Celebration & fun', [
    overlay('confetti', 'Confetti', 'confetti'),
    overlay('hearts', 'Floating hearts', 'hearts', { shape: 'hearts' }),
    overlay('bubbles', 'Bubbles', 'hearts', { shape: 'bubbles' }),
  ]),
  group('film', 'Film look', [
    overlay('film', 'Film grain & vignette', 'film'),
    overlay('letterbox', 'Letterbox', 'letterbox'),
  ]),
];

/** What an overlay on the timeline is called. */
export const overlayLabel = ({ overlay: kind, shape }: OverlayClip): string =>
  kind === 'hearts' && shape === 'bubbles' ? 'Bubbles' : (OVERLAY_NAMES[kind] ?? 'Overlay');
