import { ExportRun } from '../../export/index.ts';
import { DesignTabs, SAVE_AS, SaveAs } from '../open-designs/index.ts';
import { Dialogs } from '../../../controls/floating/dialogs/dialogs.ts';
import { inGroup, type Command } from '../../../services/shortcuts/command.ts';
import type { Services } from '../../../services/host/services.ts';

const turnPage =
  (step: 1 | -1) =>
  (get: Services): unknown =>
    get(DesignTabs).turnPage(step);

/** Goes round the open designs, in the order of their tabs. */
const turnDesign =
  (step: 1 | -1) =>
  (get: Services): unknown => {
    const tabs = get(DesignTabs);
    const ids = tabs.tabs().map(({ id }) => id);
    const next = ids.at((ids.indexOf(tabs.activeTab() ?? '') + step) % ids.length);
    return ids.length > 1 && tabs.activateTab(next!);
  };

export const DESIGN: readonly Command[] = inGroup(
  'Design',
  {
    id: 'save-as',
    label: 'Save as',
    combos: ['mod+shift+KeyS'],
    run: (get) => get(SaveAs).canSaveAs && get(Dialogs).open(SAVE_AS),
    reach: 'everywhere',
  },
  {
    id: 'export',
    label: 'Export',
    // Whoever wants to print looks for it here.
    combos: ['mod+KeyP'],
    run: (get) => get(ExportRun).isAsked.set(true),
    reach: 'everywhere',
  },
  {
    id: 'next-page',
    label: 'Next page',
    combos: ['PageDown'],
    run: turnPage(1),
    reach: 'controls',
    leads: true,
    leafs: true,
  },
  {
    id: 'previous-page',
    label: 'Previous page',
    combos: ['PageUp'],
    run: turnPage(-1),
    reach: 'controls',
    leads: true,
    leafs: true,
  },
  {
    id: 'next-design',
    label: 'Next open design',
    combos: ['mod+Tab', 'mod+PageDown'],
    run: turnDesign(1),
    reach: 'everywhere',
    leads: true,
  },
  {
    id: 'previous-design',
    label: 'Previous open design',
    combos: ['mod+shift+Tab', 'mod+PageUp'],
    run: turnDesign(-1),
    reach: 'everywhere',
    leads: true,
  },
);
