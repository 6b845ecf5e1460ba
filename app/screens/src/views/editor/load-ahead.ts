import type { Services } from '../../services/host/services.ts';
import { idle } from '../../controls/timing/idle.ts';
import { INSPECTOR_PANELS } from './inspector/inspector-panels.ts';
import { SIDEBAR_PANELS } from './sidebar/sidebar-panels.ts';
import { TOOLBARS } from './toolbars/toolbars.ts';

/**
 * Loads each bar and panel, and the fonts of new texts, while nobody waits for one: on a busy computer that takes seconds,
 * and in a browser page the connection may be gone when somebody first wants it.
 */
export async function loadAhead(get: Services): Promise<void> {
  const panels = SIDEBAR_PANELS.filter(({ offered }) => offered?.(get) ?? true);
  const loads = [
    async () => get((await import('./sidebar/text/add-text.ts')).AddText).prepare(),
    ...panels.map(({ load }) => load),
    ...Object.values(TOOLBARS),
    ...INSPECTOR_PANELS.flatMap(({ control, load }) => [control, load]),
  ];
  for (const load of loads) {
    await idle();
    await load?.().catch(() => {}); // whoever opens it is told
  }
}
