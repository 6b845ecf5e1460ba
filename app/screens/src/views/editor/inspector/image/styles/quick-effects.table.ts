/*
 * Describes the effects that one press switches on or off, each as a pair of functions: one reads
 * from the selection whether the effect is on, the other sets it through a service of the open
 * page. The overlaid ones change the glow or the adjustments, while the last two choose a photo
 * filter and so take each other's place.
 */
import { FILTER_THEMES } from '@vantelle/canvas-engine/filters/photo-filters.table';
import type { OpenPage } from '../../../page/open-page.ts';
import { PhotoFilters } from '../../../page/pictures/photo-filters.ts';
import { ElementEffects } from '../../../page/effects/element-effects.ts';
import { PictureAdjustments } from '../../../page/pictures/picture-adjustments.ts';
import type { SelectionModel } from '../../../page/elements/selection-model.ts';
import type { Ending } from '../../../../../services/open-work/ending.ts';

/** One look that is on or off, whatever else a picture wears. */
export interface QuickEffect {
  id: string;
  name: string;
  title: string;
  /** How a tile shows it. */
  css: string;
  isOn(chosen: SelectionModel): boolean;
  /**
   * Callers pass a live ending to try the effect and leave it out for a lasting change; each
   * effect hands it on untouched.
   */
  set(page: OpenPage, on: boolean, how?: Ending): void;
}

/** The first filter of a theme; a picture wears one filter at a time. */
const filter = (theme: string): Pick<QuickEffect, 'isOn' | 'set'> => ({
  // With the theme "mono", a filter whose id begins with "mono" counts as on, even if it is not
  // the first of the theme; without a filter this is false.
  isOn: (chosen) => !!chosen.filter?.id.startsWith(theme),
  set(page, on, how) {
    const first = FILTER_THEMES.find(({ id }) => id === theme)?.presets[0]?.id;
    // Switching off passes null, and so does switching on a theme that has no presets.
    page.use(PhotoFilters).setFilterPreset((on && first) || null, 1, how);
  },
});

/** Those that are laid over and around whatever filter the picture wears. */
export const OVERLAID_EFFECTS: readonly QuickEffect[] = [
  {
    id: 'glow',
    name: 'Glow',
    title: 'Light around the picture',
    css: 'drop-shadow(0 0 5px #ffcf33)',
    isOn: ({ effects }) => effects.glow.on,
    set: (page, on, how) => page.use(ElementEffects).setGlow({ on }, how),
  },
  {
    id: 'blur',
    name: 'Blur',
    title: 'Soft, as if out of focus',
    css: 'blur(1.5px)',
    // An amount above 0 counts as on, wherever it was set: at 0.05 the tile is on, a press makes
    // it 0, and the next press gives 0.2, not 0.05 again.
    isOn: ({ adjustments }) => adjustments!.blur > 0,
    set: (page, on, how) => page.use(PictureAdjustments).setAdjustments({ blur: on ? 0.2 : 0 }, how),
  },
  {
    id: 'grain',
    name: 'Grain',
    title: 'Grainy, like old film',
    css: 'contrast(1.25) saturate(0.8)',
    isOn: ({ adjustments }) => adjustments!.noise > 0,
    set: (page, on, how) => page.use(PictureAdjustments).setAdjustments({ noise: on ? 0.25 : 0 }, how),
  },
  {
    id: 'sepia',
    name: 'Sepia',
    title: 'Brown, like an old photo',
    css: 'sepia(1)',
    isOn: ({ adjustments }) => adjustments!.sepia,
    set: (page, on, how) => page.use(PictureAdjustments).setAdjustments({ sepia: on }, how),
  },
  {
    id: 'overlay',
    name: 'Overlay',
    title: 'One colour over all of it',
    css: 'sepia(1) hue-rotate(260deg) saturate(2.5)',
    isOn: ({ adjustments }) => adjustments!.tint.on,
    set: (page, on, how) => page.use(PictureAdjustments).setAdjustments({ tint: { on } }, how),
  },
];

/**
 * The order here is the order of the tiles, and each id has to be unique because the tiles are
 * tracked by it.
 */
export const QUICK_EFFECTS: readonly QuickEffect[] = [
  ...OVERLAID_EFFECTS,
  {
    id: 'mono',
    name: 'Mono',
    title: 'Black and white',
    css: 'grayscale(1)',
    ...filter('mono'),
  },
  {
    id: 'duotone',
    name: 'Duotone',
    title: 'Two colours in place of all',
    css: 'grayscale(1) sepia(1) hue-rotate(190deg) saturate(3)',
    ...filter('duotone'),
  },
];
