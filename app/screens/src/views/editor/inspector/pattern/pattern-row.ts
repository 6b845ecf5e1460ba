/*
 * Builds the inspector row for a repeating pattern on a text or an image; its panel component is
 * imported when load is called.
 */
import { EditorPrefs } from '../../../../services/preferences/editor-prefs.ts';
import type { InspectorPanel } from '../inspector-panel.ts';

/** The row of what can repeat itself over the page. */
export const patternRow = (subject: 'text' | 'image', group: number): InspectorPanel => ({
  subject,
  key: 'pattern',
  title: 'Pattern',
  icon: 'pattern',
  group,
  // Without a pattern reading the preference is not asked at all.
  allowed: ({ pattern }, get) => !!pattern && get(EditorPrefs).visible('pattern'),
  value: ({ pattern }) => (pattern?.on ? 'On' : 'None'),
  inUse: ({ pattern }) => pattern?.on === true,
  load: async () => (await import('./pattern-panel.component.ts')).PatternPanel,
});
