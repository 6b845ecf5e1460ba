import type { Type } from '@angular/core';
import type { Services } from '../../../../services/host/services.ts';
import { Dialogs } from '../../../../controls/floating/dialogs/dialogs.ts';
import type { IconName } from '../../../../controls/icons/icons.ts';

/** Something that makes elements for the page out of what it asks. */
export interface AppRow {
  id: string;
  icon: IconName;
  name: string;
  about: string;
  /** Opens the app's dialog. */
  open?(get: Services): unknown;
  /** The app's screen, which takes the place of the list. */
  load?(): Promise<Type<unknown>>;
}

/** Each app is a row here. */
export const APP_ROWS: readonly AppRow[] = [
  {
    id: 'qr',
    icon: 'qr',
    name: 'QR code',
    about: 'A link or a few words that a phone camera opens',
    open: (get) => get(Dialogs).open(async () => (await import('../../dialogs/qr/qr.dialog.ts')).QrDialog),
  },
  {
    id: 'collage',
    icon: 'collage',
    name: 'Collage',
    about: 'Your photos in a layout, in a shape or in words',
    load: async () => (await import('./collage/collage.component.ts')).Collage,
  },
];
