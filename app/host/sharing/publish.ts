import { record, text } from '@vantelle/design-format';
import type { CompiledShare } from './compile-design.ts';
import type { SharingServices } from './services.ts';
import { ShareError } from './share-error.ts';
import type { ShareRecord } from './share-records.ts';
import type { ShareTarget } from './share-target.ts';

/** What the service wants to know of a version before it takes it. */
export const announced = ({ source }: ShareTarget, { files, report }: CompiledShare) => ({
  source: { ...source, revision: report.sourceRevision },
  files: files.map(({ name, content }) => ({ name, bytes: content.size })),
});

/** Files that are sent side by side, because each waits for the service. */
const AT_ONCE = 6;

/** Sends all files of a version, each to the address that the service has named for it; then customers see that version. */
export async function publish(
  { client }: SharingServices,
  { shareId, revision, uploads }: { shareId: string; revision: number; uploads: unknown },
  { files }: CompiledShare,
): Promise<void> {
  const addresses = record(uploads);
  const waiting = files.map((file) => ({ file, address: text(addresses[file.name]) }));
  if (waiting.some(({ address }) => !address))
    throw new ShareError('server', 'The server did not accept every file of the share.');
  const send = async (): Promise<void> => {
    for (let next = waiting.shift(); next; next = waiting.shift())
      await client.upload(next.address, next.file);
  };
  try {
    await Promise.all(Array.from({ length: AT_ONCE }, send));
  } finally {
    // After a failure, nothing more is sent.
    waiting.length = 0;
  }
  await client.call('commit', { shareId, revision });
}

/** Writes down what a link was made of. Without that, the link stands all the same: the answer is a note, or nothing. */
export function remember({ host, records }: SharingServices, shareId: string, made: ShareRecord): string[] {
  try {
    records.set(shareId, made);
    return [];
  } catch (failure) {
    host.log.write('WARN', 'share: what a link was made of could not be written down:', failure);
    return [
      'This link can’t be updated from here later: this computer could not write down what it was made of.',
    ];
  }
}

export const recordOf = (
  { source, designId, selection }: ShareTarget,
  { package: made, report }: CompiledShare,
): ShareRecord => ({
  source,
  designId,
  selection,
  formats: made.formats,
  title: made.title,
  sourceRevision: report.sourceRevision,
});
