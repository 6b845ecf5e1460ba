/*
 * Zooms the page and opens the layers and the help from the keyboard. The zoom commands read and
 * set the zoom of one shared store, so the list keeps no state of its own.
 */
import { pixelsShown } from '@vantelle/design-format';
import { PageFit } from '../open-designs/index.ts';
import { inGroup, type Command } from '../../../services/shortcuts/command.ts';
import { REGION_KEYS } from '../../../services/shortcuts/region-keys.ts';
import { DesignStore } from '../../../services/open-work/design-store.ts';
import type { Services } from '../../../services/host/services.ts';
import { Dialogs } from '../../../controls/floating/dialogs/dialogs.ts';
import { OpenPanel } from '../sidebar/open-panel.ts';

/**
 * One step in and one step out cancel each other: 1 × 1.25 = 1.25, then 1.25 × 0.8 = 1.
 */
const ZOOM_STEP = 1.25;

/**
 * The factor is set with the list, but the zoom is read at the key press, so steps multiply: two
 * steps in ask for 1.5625 times the zoom.
 */
const zoomBy =
  (factor: number) =>
  (get: Services): void =>
    get(DesignStore).setZoom(get(DesignStore).zoom() * factor);

export const VIEW: readonly Command[] = inGroup(
  'View',
  { id: 'zoom-in', label: 'Zoom in', combos: ['mod+Equal', 'mod+NumpadAdd'], run: zoomBy(ZOOM_STEP) },
  { id: 'zoom-in-shift', label: 'Zoom in', combos: ['mod+shift+Equal'], run: zoomBy(ZOOM_STEP) },
  {
    id: 'zoom-out',
    label: 'Zoom out',
    combos: ['mod+Minus', 'mod+NumpadSubtract'],
    run: zoomBy(1 / ZOOM_STEP),
  },
  { id: 'fit', label: 'Whole page', combos: ['mod+Digit0'], run: (get) => get(PageFit).fill() },
  {
    id: 'full-size',
    label: 'Full size',
    combos: ['mod+Digit1'],
    // Without an open document, pixelsShown gets an empty object instead of null.
    run: (get) => {
      const store = get(DesignStore);
      store.setZoom(pixelsShown(store.document() ?? {}));
    },
  },
  ...REGION_KEYS,
  {
    id: 'layers',
    label: 'Show the layers',
    combos: ['F7'],
    reach: 'everywhere',
    keepsKeys: true,
    run: (get) => get(OpenPanel).open('layers'),
  },
  {
    id: 'help',
    label: 'Keyboard shortcuts',
    combos: ['mod+Slash'],
    reach: 'everywhere',
    // Imported inside the function, so that loading this list doesn't load the help too.
    run: (get) =>
      get(Dialogs).open(async () => (await import('../dialogs/shortcuts-help.component.ts')).ShortcutsHelp),
  },
);
