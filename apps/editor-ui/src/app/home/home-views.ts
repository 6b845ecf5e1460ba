import type { IconName } from '../ui/icons.ts';
import type { Type } from '@angular/core';
import type { View } from '../shell/index.ts';
import { LibraryView } from './library-view.component.ts';

/** A view of the home: its place in the side bar, and how its screen is loaded. */
export interface HomeView {
  view: Exclude<View, 'editor'>;
  label: string;
  icon: IconName;
  load(): Promise<Type<unknown>>;
}

/** The home's views, in the side bar's order. A new one is a file and a row here. */
export const HOME_VIEWS: readonly HomeView[] = [
  {
    view: 'library',
    label: 'Designs',
    icon: 'template',
    // The window opens with it.
    load: async () => LibraryView,
  },
];
