import type { Type } from '@angular/core';
import { EditorPrefs } from '../../services/preferences/editor-prefs.ts';
import { ModelPacks } from '../../services/media/model-packs.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import type { Services } from '../../services/host/services.ts';
import type { IconName } from '../../controls/icons/icons.ts';

/** A page of the settings. */
export interface SettingsPage {
  id: string;
  label: string;
  icon: IconName;
  /** Whether this computer and the person's choices have it; always, when left out. */
  offered?(get: Services): boolean;
  load(): Promise<Type<unknown>>;
}

/** The pages of the settings, in order. A new one is a file and a row here. */
export const SETTINGS_PAGES: readonly SettingsPage[] = [
  {
    id: 'features',
    label: 'Visible features',
    icon: 'eye',
    load: async () => (await import('./visible-features.component.ts')).VisibleFeatures,
  },
  {
    id: 'keys',
    label: 'Keyboard shortcuts',
    icon: 'keyboard',
    load: async () => (await import('./keyboard-shortcuts.component.ts')).KeyboardShortcuts,
  },
  {
    id: 'look',
    label: 'Appearance',
    icon: 'palette',
    load: async () => (await import('./appearance.component.ts')).Appearance,
  },
  {
    id: 'models',
    label: 'AI models',
    icon: 'cut-out',
    offered: (get) => get(ModelPacks).available,
    load: async () => (await import('./ai-models.component.ts')).AiModels,
  },
  {
    id: 'photos',
    label: 'Free photos',
    icon: 'image',
    offered: (get) => get(PLATFORM_BRIDGE).setStockKey !== undefined,
    load: async () => (await import('./free-photos.component.ts')).FreePhotos,
  },
  {
    id: 'ai-connection',
    label: 'AI connection',
    icon: 'link',
    offered: (get) => get(PLATFORM_BRIDGE).ai?.status !== undefined,
    load: async () => (await import('./ai-connection.component.ts')).AiConnection,
  },
  {
    id: 'integrations',
    label: 'Integrations',
    icon: 'shop',
    offered: (get) => get(EditorPrefs).commerce(),
    load: async () => (await import('./integrations.component.ts')).Integrations,
  },
];
