import { createHash } from 'node:crypto';
import type { StoredDesign, Vault } from '@vantelle/vault';

/** Names the state of a stored design: it changes with every save. */
export function revisionOf({ document, manifest }: Pick<StoredDesign, 'document' | 'manifest'>): string {
  const digest = createHash('sha256')
    .update(JSON.stringify(document))
    .update(manifest.modifiedAt ?? '');
  return `d${digest.digest('hex').slice(0, 16)}`;
}

/** The revision of a design as the library has it now; null when it has none of this id. */
export function designRevision(vault: Vault, id: string): string | null {
  const stored = vault.get(id);
  return stored && revisionOf(stored);
}
