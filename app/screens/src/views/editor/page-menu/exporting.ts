import { Dialogs } from '../../../controls/floating/dialogs/dialogs.ts';
import { OpenPage } from '../page/open-page.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import type { MenuRow } from './menu-row.ts';

export const EXPORTING: readonly MenuRow[] = [
  {
    id: 'export:object',
    label: 'Export as a picture…',
    can: (get) => {
      const page = get(OpenPage);
      return !!page.use(PLATFORM_BRIDGE).exportObject && page.chosen().length > 0;
    },
    run: (get) =>
      void get(Dialogs).open(
        async () => (await import('../dialogs/quick-export/quick-export.dialog.ts')).QuickExport,
      ),
  },
];
