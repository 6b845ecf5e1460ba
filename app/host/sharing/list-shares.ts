import { record } from '@vantelle/design-format';
import { DESIGN_ID } from '@vantelle/selling/products/ids';
import type { ListedShare, ShareAge } from '@vantelle/host-bridge';
import { discard } from './create-share.ts';
import { designRevision } from './design-revision.ts';
import { sharesIn } from './service-answers.ts';
import type { SharingServices } from './services.ts';

/** The links of one design or product, or all; those that were never finished are deleted instead. */
export async function listShares(
  services: SharingServices,
  source: unknown,
): Promise<{ shares: ListedShare[]; limits: Record<string, unknown> }> {
  const { client, records, making } = services;
  const { kind, id } = record(source);
  const isOne = (kind === 'design' || kind === 'product') && DESIGN_ID.test(String(id));
  const told = await client.call('list', isOne ? { source: { kind, id } } : {});
  const shares: ListedShare[] = [];
  for (const { isFilled, nextRevision: _, ...share } of sharesIn(told)) {
    const isKnown = records.get(share.id) !== null;
    if (isFilled || !isKnown) shares.push({ ...share, canUpdate: isKnown });
    else if (!making.has(share.id)) void discard(services, share.id);
  }
  return { shares, limits: record(told.limits) };
}

/** Whether a link shows its design as it is stored now. */
export function ageOf({ host, records }: SharingServices, shareId: string): ShareAge {
  const known = records.get(shareId);
  const sourceRevision = known && designRevision(host.vault, known.designId);
  if (!sourceRevision) return { known: false };
  return { known: true, sourceRevision, outOfDate: sourceRevision !== known.sourceRevision };
}
