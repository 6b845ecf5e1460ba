import { OpenPage } from '../page/open-page.ts';
import { StyleClipboard } from '../page/looks/style-clipboard.ts';
import { Eyedropper } from '../page/looks/eyedropper.ts';
import type { MenuRow } from './menu-row.ts';

export const STYLES: readonly MenuRow[] = [
  {
    id: 'style:copy',
    label: 'Copy style',
    can: (get) => get(OpenPage).chosen().length === 1,
    run: (get) => get(StyleClipboard).copyStyle(),
  },
  {
    id: 'style:paste',
    label: 'Paste style',
    can: (get) => get(StyleClipboard).styleClipboard() !== null && get(OpenPage).chosen().length === 1,
    run: (get) => get(StyleClipboard).pasteStyle(),
  },
  {
    id: 'style:pick',
    label: 'Copy the look of…',
    can: (get) => get(OpenPage).chosen().length > 0,
    run: (get) => get(Eyedropper).startEyedropper(),
  },
];
