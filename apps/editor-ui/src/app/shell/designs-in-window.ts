/** The designs that a window has open, and the page that it shows. */
export interface OpenDesigns {
  ids: readonly string[];
  active: string | null;
  page: number;
}

const KEY = 'open-designs';
/** A design whose page ends again sooner than this is left closed. */
const HEALTHY = 60_000;

interface Kept extends OpenDesigns {
  /** When they were opened again last. */
  reopened: number;
}

const kept = (): Kept | null => JSON.parse(sessionStorage.getItem(KEY) ?? 'null') as Kept | null;

/** The window remembers them beyond its page, and forgets them when it closes. */
export function rememberDesigns(open: OpenDesigns): void {
  const now: Kept = { ...open, reopened: kept()?.reopened ?? 0 };
  sessionStorage.setItem(KEY, JSON.stringify(now));
}

/** The designs that were open when the window's page ended, a crash as a rule, and had to be loaded afresh. */
export function designsBefore(): OpenDesigns | null {
  const [start] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  const before = kept();
  const isLost = start?.type === 'reload' && before?.ids.length && Date.now() - before.reopened > HEALTHY;
  const reopened = isLost ? Date.now() : (before?.reopened ?? 0);
  sessionStorage.setItem(KEY, JSON.stringify({ ids: [], active: null, page: 0, reopened } satisfies Kept));
  return isLost ? before : null;
}
