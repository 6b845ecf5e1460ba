import type { SidePanel } from '../../../shared/side-bar/side-bar.component.ts';

/** The panels of the studio's side bar: what can be put into a video. */
export const VIDEO_PANELS: readonly SidePanel[] = [
  {
    tab: 'templates',
    icon: 'template',
    label: 'Templates',
    load: async () => (await import('./templates-panel.component.ts')).TemplatesPanel,
  },
  {
    tab: 'media',
    icon: 'image',
    label: 'Media',
    load: async () => (await import('./media-panel.component.ts')).MediaPanel,
  },
  {
    tab: 'text',
    icon: 'text',
    label: 'Text',
    load: async () => (await import('./text-panel.component.ts')).TextPanel,
  },
  {
    tab: 'shapes',
    icon: 'shape',
    label: 'Shapes',
    load: async () => (await import('./shapes-panel.component.ts')).ShapesPanel,
  },
  {
    tab: 'stickers',
    icon: 'sticker',
    label: 'Stickers',
    load: async () => (await import('./stickers-panel.component.ts')).StickersPanel,
  },
  {
    tab: 'overlays',
    icon: 'layers',
    label: 'Overlays',
    load: async () => (await import('./overlays-panel.component.ts')).OverlaysPanel,
  },
  {
    tab: 'draw',
    icon: 'draw',
    label: 'Draw',
    load: async () => (await import('./draw-panel.component.ts')).DrawPanel,
  },
  {
    tab: 'audio',
    icon: 'audio',
    label: 'Audio',
    load: async () => (await import('./audio-panel.component.ts')).AudioPanel,
  },
  {
    tab: 'stock',
    icon: 'search',
    label: 'Stock',
    load: async () => (await import('./stock-panel.component.ts')).StockPanel,
  },
];
