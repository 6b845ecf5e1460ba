/*
 * Lists the tabs of the side bar in order, each with a function that fetches its component. The
 * imports sit inside these functions, so listing the tabs does not load the panels.
 */
import type { SidePanel } from '../../../shared/side-bar/side-bar.component.ts';

/** The panels of the studio's side bar: what can be put into a collage. */
export const COLLAGE_PANELS: readonly SidePanel[] = [
  {
    tab: 'templates',
    icon: 'template',
    label: 'Templates',
    // The path is written out in each entry instead of being put together from the tab's name, so
    // that a bundler can see which module to split off.
    load: async () => (await import('./templates-panel.component.ts')).CollageTemplatesPanel,
  },
  {
    tab: 'layouts',
    icon: 'collage',
    label: 'Layouts',
    load: async () => (await import('./layouts-panel.component.ts')).CollageLayoutsPanel,
  },
  {
    tab: 'uploads',
    icon: 'image',
    label: 'Images',
    load: async () => (await import('./images-panel.component.ts')).CollageImagesPanel,
  },
  {
    tab: 'elements',
    icon: 'shape',
    label: 'Elements',
    load: async () => (await import('./elements-panel.component.ts')).CollageElementsPanel,
  },
  {
    tab: 'background',
    icon: 'texture',
    label: 'Background',
    load: async () => (await import('./background-panel.component.ts')).CollageBackgroundPanel,
  },
  {
    tab: 'text',
    icon: 'text',
    label: 'Text',
    load: async () => (await import('./text-panel.component.ts')).CollageTextPanel,
  },
];
