import { ContextActions } from '../page-menu/context-actions.ts';
import type { Services } from '../../../services/host/services.ts';

/** Does what the entry of the page's menu does. */
export const menuEntry =
  (id: string) =>
  (get: Services): Promise<void> =>
    get(ContextActions).run(id);
