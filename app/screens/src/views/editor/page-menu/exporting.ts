import { Dialogs } from '../../../controls/dialogs/dialogs.ts';
import { CanvasBridge } from '../page/canvas-bridge.ts';
import type { MenuRow } from './menu-row.ts';

export const EXPORTING: readonly MenuRow[] = [
  {
    id: 'export:object',
    label: 'Export as a picture…',
    can: (get) => {
      const bridge = get(CanvasBridge);
      return !!bridge.platform.exportObject && bridge.eachTarget().length > 0;
    },
    run: (get) =>
      void get(Dialogs).open(
        async () => (await import('../dialogs/quick-export/quick-export.dialog.ts')).QuickExport,
      ),
  },
];
