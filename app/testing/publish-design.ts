import type { Vault } from '@vantelle/vault';
import type { ShareClient } from '../host/sharing/client.ts';
import { compileDesign } from '../host/sharing/compile-design.ts';

/** What a link's visitors type in these tests. */
export const CODE = 'garden';

export interface Link {
  shareId: string;
  url: string;
}

/** Sends a version of a stored design to the service: with `shareId` one more of that link's, else a new link with its code. */
export async function publishDesign(
  { vault, client }: { vault: Vault; client: ShareClient },
  designId: string,
  revision = 1,
  shareId?: string,
): Promise<Link> {
  const { files, package: made } = await compileDesign(vault, { designId, revision });
  const about = {
    title: made.title,
    formats: made.formats,
    source: { kind: 'design', id: designId },
    files: files.map(({ name, content }) => ({ name, bytes: content.size })),
  };
  const told = await client.call(shareId ? 'revision' : 'create', { ...about, shareId, revision });
  const link = { shareId: shareId ?? String(told.shareId), url: String(told.url) };
  for (const file of files) await client.upload((told.uploads as Record<string, string>)[file.name]!, file);
  await client.call('commit', { shareId: link.shareId, revision });
  if (!shareId) await client.call('access-create', { shareId: link.shareId, label: 'Ann', password: CODE });
  return link;
}
