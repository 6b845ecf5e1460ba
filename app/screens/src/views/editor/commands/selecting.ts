import { inGroup, type Command } from '../../../services/shortcuts/command.ts';
import { CanvasBridge } from '../page/canvas-bridge.ts';
import { Choosing } from '../page/operations/choosing.ts';
import { FocusPanel } from '../inspector/focus-panel.ts';
import type { Services } from '../../../services/host/services.ts';
import { takeEscape } from './escape-order.ts';

/** On an empty page the keyboard goes on to the next control. */
const hasLayers = (get: Services): boolean => get(Choosing).selectable().length > 0;

export const SELECTING: readonly Command[] = inGroup(
  'Select',
  {
    id: 'all',
    label: 'Everything',
    combos: ['mod+KeyA'],
    run: (get) => get(Choosing).selectAll(),
  },
  {
    id: 'next',
    label: 'The layer below',
    combos: ['Tab'],
    canRun: hasLayers,
    run: (get) => get(Choosing).selectNext(1),
  },
  {
    id: 'previous',
    label: 'The layer above',
    combos: ['shift+Tab'],
    canRun: hasLayers,
    run: (get) => get(Choosing).selectNext(-1),
  },
  {
    id: 'escape',
    label: 'Nothing',
    combos: ['Escape'],
    run: (get) => get(FocusPanel).escape() || takeEscape(get(CanvasBridge)),
  },
);
