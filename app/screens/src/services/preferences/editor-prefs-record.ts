import { list, oneOf, record } from '@vantelle/design-format';

/** Panels that can be switched off in the settings. */
export const FEATURES = [
  'filters',
  'adjust',
  'styles',
  'effects',
  'blend',
  'mask',
  'pattern',
  'glyphs',
  'letters',
  'transformation',
  'video-overlays',
] as const;
const THEMES = ['light', 'dark', 'system'] as const;

export type Feature = (typeof FEATURES)[number];
export type Theme = (typeof THEMES)[number];

export const MAX_RECENT = 30;

/** The settings that many features read. An absent field has its usual value. */
export interface Prefs {
  /** Features that are switched off. */
  hidden: string[];
  theme: Theme;
  themePicked: boolean;
  videoFormat?: string;
  favourites: Record<string, string[]>;
  /** Newest first. */
  recent: Record<string, string[]>;
  commerce: boolean;
  autosave?: false;
}

const texts = (value: unknown): string[] => list(value).filter((entry) => typeof entry === 'string');

const listsOfTexts = (value: unknown, most = Infinity): Record<string, string[]> =>
  Object.fromEntries(
    Object.entries(record(value)).flatMap(([kind, ids]) =>
      Array.isArray(ids) ? [[kind, texts(ids).slice(0, most)]] : [],
    ),
  );

/** Settings as they were stored, with every field inside its limits; whatever is no record reads as all the usual ones. */
export function readPrefs(stored: unknown, usualTheme: Theme): Prefs {
  const from = record(stored);
  const themePicked = from.themePicked === true;
  const theme = oneOf(from.theme, THEMES, usualTheme);
  const videoFormat = typeof from.videoFormat === 'string' && /^[a-z\d]{2,8}$/.exec(from.videoFormat)?.[0];
  return {
    hidden: texts(from.hidden),
    theme: theme === 'system' && !themePicked ? usualTheme : theme,
    themePicked,
    ...(videoFormat && { videoFormat }),
    favourites: listsOfTexts(from.favourites),
    recent: listsOfTexts(from.recent, MAX_RECENT),
    commerce: from.commerce === true,
    ...(from.autosave === false && { autosave: false as const }),
  };
}
