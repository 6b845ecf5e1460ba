import { shareHost } from '../../../../services/host/share-host.ts';
import type { Services } from '../../../../services/host/services.ts';
import { DesignStore } from '../../../../services/open-work/design-store.ts';

/** Whether the open design can be played: many links give only files that stand still. */
export const canMove = (get: Services): boolean =>
  !shareHost || shareHost.formats().includes('video') || get(DesignStore).isVideo();
