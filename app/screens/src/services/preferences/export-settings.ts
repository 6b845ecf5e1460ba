import { effect, inject } from '@angular/core';
import { record } from '@vantelle/design-format';
import { followSettings } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../host/platform.ts';
import { preference, type Preference } from './preferences.ts';

/** What the person has turned on for all files, by the names of the options. */
export const SET_FOR_EXPORTS: Preference<Readonly<Record<string, boolean>>> = {
  name: 'exports',
  read: (stored) =>
    Object.fromEntries(Object.entries(record(stored)).map(([name, isOn]) => [name, isOn === true])),
};

/** Keeps the host and the window's own previews to these settings. */
export function tellExportSettings(): void {
  const platform = inject(PLATFORM_BRIDGE);
  const set = preference(SET_FOR_EXPORTS);
  effect(() => {
    followSettings(set());
    void platform.followSettings?.(set());
  });
}
