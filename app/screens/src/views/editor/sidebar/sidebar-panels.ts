import { shareHost } from '../../../services/host/share-host.ts';
import { DesignStore } from '../../../services/open-work/design-store.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import type { Services } from '../../../services/host/services.ts';
import { narrow } from '../../../controls/panels/narrow.ts';
import type { SidebarPanel } from './sidebar-panel.ts';

const forVideos = (get: Services): boolean => get(DesignStore).isVideo();

/** Every panel of the side bar, in the rail's order. A new one is a folder and a row here. */
export const SIDEBAR_PANELS: readonly SidebarPanel[] = [
  {
    tab: 'designs',
    icon: 'template',
    label: 'Designs',
    offered: () => !shareHost,
    load: async () => (await import('./designs/designs.component.ts')).Designs,
  },
  {
    // In a wide window it stands on the other side of the page.
    tab: 'change',
    icon: 'sliders',
    label: 'Change',
    bare: true,
    offered: narrow,
    load: async () => (await import('../inspector/inspector.component.ts')).Inspector,
  },
  {
    tab: 'pages',
    icon: 'page',
    label: 'Pages',
    offered: () => !!shareHost,
    load: async () => (await import('./pages/pages-panel.component.ts')).PagesPanel,
  },
  {
    tab: 'text',
    icon: 'text',
    label: 'Text',
    load: async () => (await import('./text/text-panel.component.ts')).TextPanel,
  },
  {
    tab: 'images',
    icon: 'image',
    label: 'Images',
    load: async () => (await import('./images/pictures.component.ts')).Pictures,
  },
  {
    tab: 'shapes',
    icon: 'shape',
    label: 'Illustrations',
    load: async () => (await import('./shapes/shapes-panel.component.ts')).ShapesPanel,
  },
  {
    tab: 'textures',
    icon: 'texture',
    label: 'Textures',
    load: async () => (await import('./textures/textures-panel.component.ts')).TexturesPanel,
  },
  {
    tab: 'draw',
    icon: 'draw',
    label: 'Draw',
    bare: true,
    load: async () => (await import('./draw/draw-panel.component.ts')).DrawPanel,
  },
  {
    tab: 'apps',
    icon: 'grid',
    label: 'Apps',
    offered: () => !shareHost,
    load: async () => (await import('./apps/apps.component.ts')).Apps,
  },
  {
    tab: 'mockups',
    icon: 'shirt',
    label: 'Mockups',
    offered: (get) => !shareHost && !forVideos(get) && Boolean(get(PLATFORM_BRIDGE).mockups),
    load: async () => (await import('./mockups/mockups-panel.component.ts')).MockupsPanel,
  },
  {
    tab: 'video',
    icon: 'video',
    label: 'Clips',
    offered: forVideos,
    load: async () => (await import('./clips/video-panel.component.ts')).VideoPanel,
  },
  {
    tab: 'audio',
    icon: 'audio',
    label: 'Sound',
    offered: forVideos,
    load: async () => (await import('./sounds/audio-panel.component.ts')).AudioPanel,
  },
  {
    tab: 'layers',
    icon: 'layers',
    label: 'Layers',
    atFoot: true,
    load: async () => (await import('./layers/layers-panel.component.ts')).LayersPanel,
  },
  {
    tab: 'help',
    icon: 'help',
    label: 'Help',
    atFoot: true,
    load: async () => (await import('./help/help-panel.component.ts')).HelpPanel,
  },
];
