import { record, type UnknownRecord } from '@vantelle/design-format';
import { DESIGN_ID } from '@vantelle/selling/products/ids';
import type { ListedShare, ShareAge } from '@vantelle/host-bridge';
import { idOf, type Options } from '../../base/read-arguments.ts';
import { discard } from './create-share.ts';
import { designRevision } from './design-revision.ts';
import { sharesIn } from './service-answers.ts';
import type { SharingServices } from './services.ts';
import type { ShareRecord, ShareRecords, ShareStatus } from './share-records.ts';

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
    const known = records.get(share.id);
    if (known && (!isFilled || known.isNew)) {
      if (!making.has(share.id)) void discard(services, share.id);
    } else {
      const undone = known ? settled(services, share, known) : undefined;
      shares.push({ ...share, canUpdate: known !== null, ...(undone && { undone }) });
    }
  }
  return { shares, limits: record(told.limits) };
}

/** Nothing waits for a note that can't be written: the service is asked all the same. */
function note(records: ShareRecords, shareId: string, fields: Partial<ShareRecord>): void {
  try {
    records.change(shareId, fields);
  } catch {
    // The next look at the links tells how things are.
  }
}

/** Notes what became of changes whose answers were lost; tells which one the service hasn't made. */
function settled(
  { records }: SharingServices,
  { id, revision, status }: Pick<ListedShare, 'id' | 'revision' | 'status'>,
  known: ShareRecord,
): ShareRecord['wanted'] {
  const { next, wanted } = known;
  if (next && revision >= next.revision) note(records, id, { ...next.made, next: undefined });
  if (wanted === status) note(records, id, { wanted: undefined });
  return wanted === status ? undefined : wanted;
}

/** Turns a link on or off, or changes its name or end. */
export async function changeSettings(
  { client, records }: SharingServices,
  wish: Options,
): Promise<UnknownRecord> {
  const shareId = idOf(wish.shareId);
  const { status } = wish as { status?: ShareStatus };
  if (status) note(records, shareId, { wanted: status });
  const told = await client.call('settings', wish);
  if (status) note(records, shareId, { wanted: undefined });
  return told;
}

/** Whether a link shows its design as it is stored now. */
export function ageOf({ host, records }: SharingServices, shareId: string): ShareAge {
  const known = records.get(shareId);
  const sourceRevision = known && designRevision(host.vault, known.designId);
  if (!sourceRevision) return { known: false };
  return { known: true, sourceRevision, outOfDate: sourceRevision !== known.sourceRevision };
}
