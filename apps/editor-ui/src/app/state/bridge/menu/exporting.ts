import { ContextQuestions } from '../../asked-dialogs.ts';
import { CanvasBridge } from '../canvas-bridge.ts';
import type { MenuRow } from './menu-row.ts';

export const EXPORTING: readonly MenuRow[] = [
  {
    id: 'export:object',
    label: 'Export as a Picture…',
    can: (get) => {
      const bridge = get(CanvasBridge);
      return bridge.platform.exportObject && bridge.eachTarget().length > 0;
    },
    run: (get) => get(ContextQuestions).quickExport.set(true),
  },
];
