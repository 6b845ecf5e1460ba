import type { Signal, Type } from '@angular/core';
import type { WindowState } from './window-state.ts';

/** A dialog of the window: the value that shows it, and how its component is loaded. */
interface WindowDialog {
  shownBy: DialogFlag;
  load(): Promise<Type<unknown>>;
}

/** The window's values that show a dialog. */
export type DialogFlag = {
  [Name in keyof WindowState]: Name extends `show${string}`
    ? WindowState[Name] extends Signal<boolean>
      ? Name
      : never
    : never;
}[keyof WindowState];

/** Each dialog is a file and a row here. Without a row, the window offers no way to it. */
export const WINDOW_DIALOGS: readonly WindowDialog[] = [
  {
    shownBy: 'showNew',
    load: async () => (await import('./new-design.dialog.ts')).NewDesignDialog,
  },
  {
    shownBy: 'showSaveAs',
    load: async () => (await import('./save-as.dialog.ts')).WindowSaveAs,
  },
  {
    shownBy: 'showSettings',
    load: async () => (await import('../settings/index.ts')).SettingsDialog,
  },
  {
    shownBy: 'showPickImage',
    load: async () => (await import('../files/index.ts')).PickImageDialog,
  },
];

export const offersDialog = (flag: DialogFlag): boolean =>
  WINDOW_DIALOGS.some(({ shownBy }) => shownBy === flag);
