import { walkProperties } from '@vantelle/design-format';
import type { DesignPackage } from './package-record.ts';

/** The entries that the document's pages and fonts name and the package lacks, each once. */
export function findMissingAssets({
  document,
  assets,
}: Pick<DesignPackage, 'document' | 'assets'>): string[] {
  const named = [...walkProperties(document.pages)]
    .map(({ value }) => value)
    .filter((value): value is string => typeof value === 'string' && value.startsWith('assets/'));
  const missing = [...named, ...Object.values(document.fonts ?? {})].filter((name) => !assets.has(name));
  return [...new Set(missing)];
}
