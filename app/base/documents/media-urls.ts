import { listOf, record, text } from '@vantelle/design-format';
import type { Vault } from '@vantelle/vault';
import { assetUrl } from './resolve-design.ts';

/** The address of each medium's file that the library holds, by the medium's id. */
export function mediaUrls(vault: Vault, project: unknown): Record<string, string> {
  const found = listOf(record(project).media, (entry) => {
    const { id, ref } = record(entry);
    const url = assetUrl(vault, text(ref));
    return url === null ? null : ([text(id), url] as const);
  });
  return Object.fromEntries(found);
}
