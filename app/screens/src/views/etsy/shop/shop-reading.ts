import { inject, resource, type ResourceRef } from '@angular/core';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import type { Etsy } from '../listing.ts';
import { outcomeOf, type Outcome } from '../outcome.ts';
import { EtsyShop } from './etsy-shop.ts';

/** Something that the connected shop is asked for by itself; undefined without a shop and while it is read. */
export function shopReading<Answer>(
  ask: (etsy: Etsy, connectionId: string) => Promise<Answer>,
): ResourceRef<Outcome<Answer> | undefined> {
  const etsy = inject(PLATFORM_BRIDGE).etsy as Etsy;
  const shop = inject(EtsyShop);
  return resource({
    params: () => shop.connectionId(),
    loader: ({ params: connectionId }) => outcomeOf(ask(etsy, connectionId)),
  });
}
