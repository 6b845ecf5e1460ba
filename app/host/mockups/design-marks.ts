import { createHash } from 'node:crypto';
import type { DesignDocument } from '@vantelle/design-format';
import { pageProjects, readCollage } from '@vantelle/design-format/collage/index';
import type { Vault } from '@vantelle/vault';

/** What of a document shows on a page, counted from 1; undefined when there is no such page. */
function lookOf({ width, height, pages, collage }: DesignDocument, page: number): unknown {
  if (!collage) return pages[page - 1] && { width, height, page: pages[page - 1] };
  const shown = pageProjects(readCollage(collage))[page - 1];
  // Its name and its other pages don't show there.
  return shown && { ...shown[1], name: '', pages: [] };
}

/** The mark of a page of a document as it is stored. */
export function markOfPage(document: DesignDocument, page: number): string | null {
  const look = lookOf(document, page);
  return look ? createHash('sha256').update(JSON.stringify(look)).digest('hex').slice(0, 16) : null;
}

/**
 * A mark of what a stored design looks like, which is another one once that page was changed: whatever was drawn from it and
 * keeps the mark can tell whether it is old. Null when the page is gone or can't be read.
 */
export function designMark(vault: Vault, id: string, page = 1): string | null {
  try {
    const stored = vault.get(id);
    return stored && markOfPage(stored.document, page);
  } catch {
    return null;
  }
}
