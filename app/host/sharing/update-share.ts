/*
 * Moves an existing share on to a new revision under the same id. A local record, where there is
 * one, fills in what the caller didn't send, and the service's list confirms that the share still
 * exists. Then the design is compiled under a revision number that the service grants, and
 * published. An existing record is written both before and after publishing, so that order
 * matters.
 */
import { isRecord, record } from '@vantelle/design-format';
import { positiveWhole } from '@vantelle/design-format/record-fields';
import type { ShareFormat, ShareReport } from '@vantelle/design-format/share/types';
import { idOf, type Options } from '../../base/read-arguments.ts';
import { announced, publish, recordOf, remember } from './publish.ts';
import { sharesIn, type ServiceShare } from './service-answers.ts';
import type { SharingServices } from './services.ts';
import { ShareError } from './share-error.ts';
import { compile, targetOf, type ShareTarget } from './share-target.ts';

/** Gives a link the design as it is stored now. Until all of it is there, customers see the version before. */
export async function updateShare(
  services: SharingServices,
  sent: Options,
): Promise<{ shareId: string; revision: number; report: ShareReport }> {
  const { client, records } = services;
  const shareId = idOf(sent.shareId);
  const known = records.get(shareId);
  // With no record on this computer, only a source sent along can tell what to compile.
  if (!known && !isRecord(sent.source))
    throw new ShareError(
      'unknown',
      'This share was made on another computer. Choose its fields again to update it.',
    );
  const target = targetOf(services, sent.source ?? known?.source, sent.selection ?? known?.selection);
  const share = sharesIn(await client.call('list')).find(({ id }) => id === shareId);
  if (!share) throw new ShareError('not_found', 'That share is no longer on the server.');
  // Without a record the formats are undefined here, so the parameter's default takes those that
  // the service lists.
  const { revision, uploads, compiled } = await nextVersion(services, share, target, known?.formats);
  const made = { ...recordOf(target, compiled), title: known?.title ?? compiled.package.title };
  // Where the last answer gets lost, the list of links tells which version customers see.
  if (known) remember(services, shareId, { ...known, next: { revision, made } });
  await publish(services, { shareId, revision, uploads }, compiled);
  const notes = remember(services, shareId, made);
  const report = { ...compiled.report, notes: [...compiled.report.notes, ...notes] };
  return { shareId, revision, report };
}

/** Packs the next version under the number that the service gives it. */
async function nextVersion(
  services: SharingServices,
  share: ServiceShare,
  target: ShareTarget,
  formats: readonly ShareFormat[] = share.formats,
) {
  const { id: shareId, title, nextRevision } = share;
  const ask = async (revision: number) => {
    // The number is part of what gets compiled, so another number means compiling again.
    const compiled = await compile(services, target, { title, revision, formats });
    const wanted = { shareId, revision, ...announced(target, compiled) };
    const { revision: granted, uploads } = await services.client.call('revision', wanted);
    if (granted !== revision)
      throw new ShareError('conflict', 'The share changed while it was being updated. Try again.');
    return { revision, uploads, compiled };
  };
  // At most two tries: a share at revision 4 without `nextRevision` asks for 5; a conflict whose
  // detail names 7 compiles afresh as 7, and a failure of that second try goes to the caller.
  return ask(nextRevision ?? share.revision + 1).catch((failure: unknown) => {
    const isTaken = failure instanceof ShareError && failure.code === 'conflict';
    const free = isTaken ? positiveWhole(record(failure.detail).nextRevision) : undefined;
    if (free === undefined) throw failure;
    return ask(free);
  });
}
