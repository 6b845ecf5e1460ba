import type { PageTransition } from '@vantelle/design-format/collage/index';

/** How a page arrives, as people read it. */
export const TRANSITION_NAMES: Readonly<Record<PageTransition, string>> = {
  none: 'Cut',
  fade: 'Fade',
  slide: 'Slide',
  zoom: 'Zoom',
  wipe: 'Wipe',
  blur: 'Blur',
};
