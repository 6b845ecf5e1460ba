import { Dialogs } from '../../../controls/dialogs/dialogs.ts';
import { CanvasBridge } from '../page/canvas-bridge.ts';
import type { MenuRow } from './menu-row.ts';

export const EXPORTING: readonly MenuRow[] = [
  {
    id: 'export:object',
    label: 'Export as a picture…',
    can: (get) => {
      const page = get(CanvasBridge);
      return !!page.platform.exportObject && page.eachTarget().length > 0;
    },
    run: (get) =>
      void get(Dialogs).open(
        async () => (await import('../dialogs/quick-export/quick-export.dialog.ts')).QuickExport,
      ),
  },
];
