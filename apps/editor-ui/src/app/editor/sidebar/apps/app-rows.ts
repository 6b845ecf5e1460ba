import type { Type } from '@angular/core';
import { AddTools } from '../../../state/asked-dialogs.ts';
import type { Services } from '../../../state/services.ts';
import type { IconName } from '../../../ui/icons.ts';

/** Something that makes elements for the page out of what it asks. */
export interface AppRow {
  id: string;
  icon: IconName;
  name: string;
  about: string;
  /** Opens the app's dialog. */
  open?(get: Services): void;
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
    open: (get) => get(AddTools).qrOpen.set(true),
  },
  {
    id: 'collage',
    icon: 'collage',
    name: 'Collage',
    about: 'Your photos in a layout, in a shape or in words',
    load: async () => (await import('./collage/collage.component.ts')).Collage,
  },
];
