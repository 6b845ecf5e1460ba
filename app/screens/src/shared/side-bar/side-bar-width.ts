import { numberBetween } from '@vantelle/design-format';
import type { Preference } from '../../services/preferences/preferences.ts';

export const WIDTH_LIMITS = { least: 240, usual: 288, most: 480 };

/** How wide panels are, in every side bar. */
export const SIDE_BAR_WIDTH: Preference<number> = {
  name: 'sidebarWidth',
  read: (stored) => numberBetween(stored, WIDTH_LIMITS.least, WIDTH_LIMITS.most, WIDTH_LIMITS.usual),
};
