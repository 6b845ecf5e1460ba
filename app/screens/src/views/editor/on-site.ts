import type { Services } from '../../services/host/services.ts';
import { INSPECTOR_PANELS } from './inspector/inspector-panels.ts';
import { OtherTabs } from './other-tabs.ts';
import { SIDEBAR_PANELS } from './sidebar/sidebar-panels.ts';
import { TOOLBARS } from './toolbars/toolbars.ts';

const idle = (): Promise<unknown> =>
  new Promise((resolve) =>
    'requestIdleCallback' in window ? requestIdleCallback(resolve) : setTimeout(resolve, 200),
  );

/**
 * Loads each bar and panel while nobody waits for one. In a browser page the connection may be slow, or gone when somebody
 * first wants it.
 */
async function loadAhead(get: Services): Promise<void> {
  const panels = SIDEBAR_PANELS.filter(({ offered }) => offered?.(get) ?? true);
  const loads = [
    ...Object.values(TOOLBARS),
    ...INSPECTOR_PANELS.flatMap(({ control, load }) => [control, load]),
    ...panels.map(({ load }) => load),
  ];
  for (const load of loads) {
    await idle();
    await load?.().catch(() => {}); // whoever opens it is told
  }
}

/** What the editor does beside editing while it shows a design on a browser page. */
export async function workOnSite(get: Services): Promise<void> {
  get(OtherTabs);
  await loadAhead(get);
}
