import { inject } from '@angular/core';
import { EditorPrefs } from '../../services/preferences/editor-prefs.ts';
import type { Feature } from '../../services/preferences/editor-prefs-record.ts';
import { looksForUpdates } from './looks-for-updates.ts';

/** Something that is on or off, as `preference()` answers it too; null while there is nothing to switch. */
export interface Switched {
  (): boolean | null;
  set(on: boolean): unknown;
}

export interface SwitchRow {
  id: string;
  label: string;
  hint: string;
  isBeingTested?: boolean;
  /** Called where services are injected; for a `Preference` of yes or no, `() => preference(IT)`. */
  value(): Switched;
}

const kept =
  (read: (prefs: EditorPrefs) => boolean, set: (prefs: EditorPrefs, on: boolean) => void) => (): Switched => {
    const prefs = inject(EditorPrefs);
    return Object.assign(() => read(prefs), { set: (on: boolean) => set(prefs, on) });
  };

const feature = (id: Feature, label: string, hint: string): SwitchRow => ({
  id,
  label,
  hint,
  value: kept(
    (prefs) => prefs.visible(id),
    (prefs, on) => prefs.setVisible(id, on),
  ),
});

/** What the application does by itself and shows. */
export const SWITCHES: readonly SwitchRow[] = [
  {
    id: 'updates',
    label: 'Auto check for updates',
    hint: 'Check for a new version once each time the app opens. Off, nothing is checked at start-up; click the version number to check and update yourself.',
    value: looksForUpdates,
  },
  {
    id: 'autosave',
    label: 'Save automatically',
    hint: 'Changes are saved a moment after you make them. Off, a design is saved only when you press Save.',
    value: kept(
      (prefs) => prefs.autosave(),
      (prefs, on) => prefs.setAutosave(on),
    ),
  },
  {
    id: 'commerce',
    label: 'Products and Etsy',
    hint: 'What you sell, in the side bar, and the connections to Etsy, Printify and Merchize.',
    isBeingTested: true,
    value: kept(
      (prefs) => prefs.commerce(),
      (prefs, on) => prefs.setCommerce(on),
    ),
  },
];

/** What people can hide. */
export const FEATURE_SWITCHES: readonly SwitchRow[] = [
  feature('filters', 'Filters', 'Ready-made looks for pictures'),
  feature('adjust', 'Adjustments', 'Light and colour of pictures'),
  feature('styles', 'Painted styles', 'Pictures as watercolour, pencil and more'),
  feature('effects', 'Effects', 'Shadows, borders and text effects'),
  feature('blend', 'Transparency', 'How much shows through pictures and shapes'),
  feature('mask', 'Masks and frames', 'Pictures in shapes and in letters'),
  feature('pattern', 'Patterns', 'One element repeated over the page'),
  feature('letters', 'Letters', 'A colour for each letter'),
  feature('transformation', 'Curved texts', 'Texts on arches, waves and circles'),
  feature('glyphs', 'Glyphs', 'Swashes and signs that a font brings with it'),
  feature('video-overlays', 'Video overlays', 'Light leaks, grain and frames over videos'),
];
