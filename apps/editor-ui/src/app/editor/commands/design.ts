import { DesignTabs } from '../../open-designs/index.ts';
import { inGroup, type Command } from '../../shortcuts/index.ts';
import { DesignStore } from '../../state/design-store.ts';
import type { Services } from '../../state/services.ts';

const turnPage =
  (step: 1 | -1) =>
  (get: Services): void =>
    get(DesignTabs).goToPage(get(DesignStore).pageIndex() + step);

export const DESIGN: readonly Command[] = inGroup(
  'Design',
  { id: 'next-page', label: 'Next page', combos: ['PageDown'], run: turnPage(1) },
  { id: 'previous-page', label: 'Previous page', combos: ['PageUp'], run: turnPage(-1) },
);
