import { isRecord, list, type Variable } from '@vantelle/design-format';
import type { PersonalizationPlan } from '@vantelle/host-bridge';
import { textOf } from '../../../base/read-arguments.ts';
import { EtsyError } from '../errors.ts';
import type { EtsyServices } from '../services.ts';
import { planPersonalization } from './plan.ts';

type Planned = PersonalizationPlan & { version: string | null; currency: string | null };

/** A listing that was deleted on Etsy asks nothing, and the next one is made without it. */
function noneIfGone(failure: unknown): null {
  if (failure instanceof EtsyError && failure.code === 'LISTING_NOT_FOUND') return null;
  throw failure;
}

/** The questions that a design's listing would have, for the seller to look at; nothing is written. */
export async function planForListing(
  { journal, links, service }: EtsyServices,
  id: string,
  sentVariables: unknown,
  sentConnection: unknown,
): Promise<Planned> {
  const variables = list(sentVariables).filter(isRecord) as unknown as Variable[];
  const connection = service.kind === 'unavailable' ? '' : textOf(sentConnection).slice(0, 100);
  if (!connection) return { ...planPersonalization(variables), version: null, currency: null };
  const link = links.get(id);
  const listed = link && (await service.getPersonalization(connection, link.listingId).catch(noneIfGone));
  const sent = link ? journal.ofLink(id, link.listingId)?.questions : [];
  const shop = await service.getShop(connection).catch(() => null);
  return {
    ...planPersonalization(variables, listed?.questions, { sent }),
    version: listed?.version ?? null,
    currency: shop?.currency ?? null,
  };
}
