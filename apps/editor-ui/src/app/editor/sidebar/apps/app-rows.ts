import { AddTools } from '../../../state/asked-dialogs.ts';
import type { Services } from '../../../state/services.ts';
import type { IconName } from '../../../ui/icons.ts';

/** Something that makes elements for the page out of what it asks. */
export interface AppRow {
  id: string;
  icon: IconName;
  name: string;
  about: string;
  open(get: Services): void;
}

/** Each app is a row here. */
export const APP_ROWS: readonly AppRow[] = [
  {
    id: 'qr',
    icon: 'qr',
    name: 'QR code',
    about: 'A link or a few words that a phone camera opens',
    open: (get) => get(AddTools).qrOpen.set(true),
  },
];
