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

/** Whether this window takes the place of one that was lost with its browser. */
const isAnother = (): boolean => location.hash === '#again';

/** The window's own storage goes with its browser, the one that all windows share stays. */
const kept = (): Kept | null =>
  JSON.parse(
    sessionStorage.getItem(KEY) ?? (isAnother() ? localStorage.getItem(KEY) : null) ?? 'null',
  ) as Kept | null;

function keep(open: Kept): void {
  for (const storage of [sessionStorage, localStorage]) storage.setItem(KEY, JSON.stringify(open));
}

/** The window remembers them beyond its page, and forgets them when it closes. */
export const rememberDesigns = (open: OpenDesigns): void =>
  keep({ ...open, reopened: kept()?.reopened ?? 0 });

/** The designs that were open when the window or its page ended, a crash as a rule, and had to be loaded afresh. */
export function designsBefore(): OpenDesigns | null {
  const [start] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  const before = kept();
  const isAfresh = start?.type === 'reload' || isAnother();
  const isLost = isAfresh && before?.ids.length && Date.now() - before.reopened > HEALTHY;
  const reopened = isLost ? Date.now() : (before?.reopened ?? 0);
  keep({ ids: [], active: null, page: 0, reopened });
  return isLost ? before : null;
}
