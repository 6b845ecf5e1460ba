import type { Services } from '../../services/host/services.ts';
import { loadAhead } from './load-ahead.ts';
import { OtherTabs } from './other-tabs.ts';

/** What the editor does beside editing while it shows a design on a browser page. */
export async function workOnSite(get: Services): Promise<void> {
  get(OtherTabs);
  await loadAhead(get);
}
