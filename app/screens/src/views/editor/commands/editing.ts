import { pageTextChosen } from '../../../controls/keys-and-pointer/keys.ts';
import { inGroup, type Command } from '../../../services/shortcuts/command.ts';
import { OpenPage } from '../page/open-page.ts';
import { chosenText } from '../page/texts/chosen-text.ts';
import { Words } from '../page/texts/words.ts';
import { menuEntry } from './menu-entry.ts';

export const EDITING: readonly Command[] = inGroup(
  'Edit',
  { id: 'cut', label: 'Cut', combos: ['mod+KeyX'], run: menuEntry('cut') },
  {
    id: 'copy',
    label: 'Copy',
    combos: ['mod+KeyC'],
    run: menuEntry('copy'),
    canRun: () => !pageTextChosen(),
  },
  { id: 'paste', label: 'Paste', combos: ['mod+KeyV'], run: menuEntry('paste') },
  { id: 'duplicate', label: 'Duplicate', combos: ['mod+KeyD'], run: menuEntry('duplicate') },
  {
    id: 'type',
    label: 'Type into the text',
    combos: ['Enter', 'F2'],
    run: (get) => get(Words).typeOn(),
    // F2 renames the layer of anything else.
    canRun: (get) => !!chosenText(get(OpenPage)) || get(Words).takesLetters(),
  },
  {
    id: 'delete',
    label: 'Delete',
    combos: ['Delete', 'Backspace'],
    run: menuEntry('delete'),
  },
);
