import { inGroup, type Command } from '../../shortcuts/index.ts';
import { CanvasBridge } from '../../state/bridge/canvas-bridge.ts';
import { FocusPanel } from '../inspector/focus-panel.ts';
import { takeEscape } from './escape-order.ts';

export const SELECTING: readonly Command[] = inGroup(
  'Select',
  { id: 'all', label: 'Everything', combos: ['mod+KeyA'], run: (get) => get(CanvasBridge).selectAll() },
  { id: 'next', label: 'The layer below', combos: ['Tab'], run: (get) => get(CanvasBridge).selectNext(1) },
  {
    id: 'previous',
    label: 'The layer above',
    combos: ['shift+Tab'],
    run: (get) => get(CanvasBridge).selectNext(-1),
  },
  {
    id: 'escape',
    label: 'Nothing',
    combos: ['Escape'],
    run: (get) => get(FocusPanel).escape() || takeEscape(get(CanvasBridge)),
  },
);
