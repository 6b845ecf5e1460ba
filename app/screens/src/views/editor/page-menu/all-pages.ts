import { Dialogs } from '../../../controls/floating/dialogs/dialogs.ts';
import { OpenPage } from '../page/open-page.ts';
import { ElementMarks } from '../page/incoming/element-marks.ts';
import type { MenuRow } from './menu-row.ts';

const ALL_PAGES_DIALOG = async () =>
  (await import('../dialogs/all-pages/all-pages.dialog.ts')).AllPagesDialog;

export const ALL_PAGES: readonly MenuRow[] = [
  {
    id: 'all:mark',
    label: 'Mark for all pages…',
    can: (get) => get(OpenPage).chosen().length === 1,
    run: (get) => void get(Dialogs).open(ALL_PAGES_DIALOG, 'mark'),
  },
  {
    id: 'all:apply',
    label: 'Apply to all pages…',
    can: (get) => get(ElementMarks).elementMark() !== null,
    run: (get) => void get(Dialogs).open(ALL_PAGES_DIALOG, 'apply'),
  },
];
