import type { AddedAsset, FileContent, NewAssetOptions } from '@vantelle/vault';
import { tell, type HostContext } from '../../base/context.ts';
import { assetUrl } from '../../base/documents/resolve-design.ts';

/** Stores a file for a design, or with null for the library alone. */
export async function addTo(
  host: HostContext,
  designId: string | null,
  content: FileContent,
  options: NewAssetOptions,
): Promise<AddedAsset & { url: string }> {
  const { vault } = host;
  if (designId !== null && !vault.has(designId))
    throw new Error(
      'This design is no longer in the library. Save it as a new one, then add the file again.',
    );
  const added = await vault.addAsset(designId, content, options);
  tell(host, 'files:changed', null);
  return { ...added, url: assetUrl(vault, added.ref)! };
}

/** The library's name for a file: the one that it had when the same bytes were added before. */
export const nameOf = ({ vault }: HostContext, hash: string, otherwise: string): string =>
  vault.assetNames([hash])[hash]?.name ?? otherwise;
