import type { OpenDesigns } from '@vantelle/host-bridge';

const KEY = 'open-designs';
/** A design whose page ends again sooner than this is left closed. */
const HEALTHY = 60_000;

interface Kept extends OpenDesigns {
  /** When they were opened again last. */
  reopened: number;
}

const kept = (): Kept | null => JSON.parse(sessionStorage.getItem(KEY) ?? 'null') as Kept | null;

/** What a window had open whose place this one takes: the host has it from that one, and names it in the address. */
function openInLostWindow(): Kept | null {
  const [, open] = /^#again=(.+)/.exec(location.hash) ?? [];
  const designs = JSON.parse(decodeURIComponent(open ?? 'null')) as OpenDesigns | null;
  return designs && { ...designs, reopened: 0 };
}

/** The window remembers them beyond its page, and forgets them when it closes. */
export function rememberDesigns(open: OpenDesigns): void {
  const now: Kept = { ...open, reopened: kept()?.reopened ?? 0 };
  sessionStorage.setItem(KEY, JSON.stringify(now));
}

/** The designs that were open when the window or its page ended, a crash as a rule, and had to be loaded afresh. */
export function designsBefore(): OpenDesigns | null {
  const [start] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  const before = start?.type === 'reload' ? kept() : openInLostWindow();
  const isLost = before?.ids.length && Date.now() - before.reopened > HEALTHY;
  const reopened = isLost ? Date.now() : (kept()?.reopened ?? 0);
  sessionStorage.setItem(KEY, JSON.stringify({ ids: [], active: null, page: 0, reopened } satisfies Kept));
  return isLost ? before : null;
}
