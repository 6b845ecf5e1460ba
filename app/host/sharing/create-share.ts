import { text } from '@vantelle/design-format';
import { shareTitle } from '@vantelle/design-format/share/share-design';
import type { CreatedShare } from '@vantelle/host-bridge';
import type { Options } from '../../base/read-arguments.ts';
import { cleanExpiry, cleanLabel } from './clean-wishes.ts';
import type { CompiledShare } from './compile-design.ts';
import { announced, publish, recordOf, remember } from './publish.ts';
import type { SharingServices } from './services.ts';
import { unexpected } from './share-error.ts';
import { compile, targetOf } from './share-target.ts';

/** Makes a link to a design, with a first code for a customer. */
export async function createShare(services: SharingServices, sent: Options): Promise<CreatedShare> {
  const { client, making } = services;
  const target = targetOf(services, sent.source, sent.selection);
  const title = shareTitle(text(sent.title) || target.title);
  const expiresAt = cleanExpiry(sent.expiresAt);
  const codeLabel = cleanLabel(sent.codeLabel) || 'Customer';
  const compiled = await compile(services, target, { title, revision: 1, formats: sent.formats });
  const { formats } = compiled.package;
  const told = await client.call('create', { title, expiresAt, formats, ...announced(target, compiled) });
  const shareId = text(told.shareId);
  if (!shareId) throw unexpected();
  making.add(shareId);
  try {
    // First of all: whatever is interrupted, the next look at the links knows that this one was ours.
    const notes = remember(services, shareId, { ...recordOf(target, compiled), isNew: true });
    const begun = { shareId, uploads: told.uploads, codeLabel, isNoted: !notes.length };
    const code = await open(services, begun, compiled);
    const report = { ...compiled.report, notes: [...compiled.report.notes, ...notes] };
    return { shareId, url: text(told.url), code, codeLabel, report };
  } finally {
    making.delete(shareId);
  }
}

/** Fills a new link and answers its first code; a link that nobody could open is deleted again. */
async function open(
  services: SharingServices,
  begun: { shareId: string; uploads: unknown; codeLabel: string; isNoted: boolean },
  compiled: CompiledShare,
): Promise<string> {
  const { client, records } = services;
  const { shareId, uploads, codeLabel, isNoted } = begun;
  try {
    await publish(services, { shareId, revision: 1, uploads }, compiled);
    // The code lasts as long as the link: the person may give that more time later.
    const told = await client.call('access-create', { shareId, label: codeLabel, expiresAt: null });
    const code = text(told.code);
    if (!code) throw unexpected();
    // Where that can't be written, the link goes now, not once somebody uses it.
    if (isNoted) records.change(shareId, { isNew: undefined });
    return code;
  } catch (failure) {
    await discard(services, shareId);
    throw failure;
  }
}

/** Deletes a link that was never finished. When the service can't be reached, the next look at the links tries again. */
export async function discard({ client, records }: SharingServices, shareId: string): Promise<void> {
  try {
    await client.call('delete', { shareId });
    records.remove(shareId);
  } catch {
    // Its record stays.
  }
}
