import { MediaLibrary } from '../page/incoming/media-library.ts';
import { PageClipboard } from '../page/incoming/clipboard.ts';
import { Stacking } from '../page/groups/stacking.ts';
import { LayerNames } from '../sidebar/layers/layer-names.ts';
import { hasChoice, type MenuRow } from './menu-row.ts';

export const EDITING: readonly MenuRow[] = [
  { id: 'cut', label: 'Cut', can: hasChoice, run: (get) => get(PageClipboard).cut() },
  { id: 'copy', label: 'Copy', can: hasChoice, run: (get) => get(PageClipboard).copy() },
  {
    id: 'paste',
    label: 'Paste',
    can: (get) => get(MediaLibrary).canPaste(),
    run: (get) => get(MediaLibrary).paste(),
  },
  {
    id: 'duplicate',
    label: 'Duplicate',
    can: hasChoice,
    run: (get) => get(PageClipboard).duplicate(),
  },
  {
    id: 'rename',
    label: 'Rename',
    can: (get) => get(LayerNames).rename() !== null,
    run: (get) => get(LayerNames).rename()?.(),
  },
  {
    id: 'delete',
    label: 'Delete',
    can: hasChoice,
    run: (get) => get(Stacking).deleteSelected(),
  },
];
