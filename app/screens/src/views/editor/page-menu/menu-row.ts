import type { Services } from '../../../services/host/services.ts';
import { OpenPage } from '../page/open-page.ts';

/** One entry of the page's right-click menu. Rows of a group stand together, with a line between the groups. */
export interface MenuRow {
  /** Names the entry to whoever runs it in another way, such as a key. */
  id: string;
  label: string | ((get: Services) => string);
  /** Whether it can be done now; only then it stands in the menu. */
  can(get: Services): boolean;
  run(get: Services): unknown;
  /** The submenu in which it stands. */
  within?: string;
  /** The key command that does the same, where its id differs. */
  command?: string;
}

/** Whether anything on the page is chosen. */
export const hasChoice = (get: Services): boolean => get(OpenPage).chosen().length > 0;
