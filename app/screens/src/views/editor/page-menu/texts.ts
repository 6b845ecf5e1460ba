import { Dialogs } from '../../../controls/floating/dialogs/dialogs.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { Words } from '../page/texts/words.ts';
import { Templates } from '../page/incoming/templates.ts';
import { TextTemplates } from '../sidebar/text/text-templates.ts';
import type { MenuRow } from './menu-row.ts';

export const TEXTS: readonly MenuRow[] = [
  {
    id: 'text:link',
    label: (get) => (get(Words).textLink() ? 'Edit link…' : 'Add link…'),
    can: (get) => get(Words).textLink() !== null,
    run: (get) => void get(Dialogs).open(async () => (await import('../dialogs/link.dialog.ts')).LinkDialog),
  },
  {
    id: 'text:fit',
    label: 'Fit box to text',
    can: (get) => get(Words).canFitTextBox(),
    run: (get) => get(Words).fitTextBox(),
  },
  {
    id: 'text:my-template',
    label: 'Save as my template…',
    can: (get) => {
      const { myTemplates } = get(PLATFORM_BRIDGE);
      return !!myTemplates && get(Templates).canKeepSelection();
    },
    run: (get) => get(TextTemplates).askToSave(),
  },
  {
    id: 'text:full-control',
    label: (get) =>
      get(Words).textFullControl() ? 'Hide top and bottom handles' : 'Show top and bottom handles',
    can: (get) => get(Words).textFullControl() !== null,
    run: (get) => get(Words).setTextFullControl(!get(Words).textFullControl()),
  },
];
