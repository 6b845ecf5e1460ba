import { projectsOf, walkProperties } from '@vantelle/design-format';
import type { DesignPackage } from './package-record.ts';

/** The entries that the document's pages, its studio's project and its fonts name and the package lacks, each once. */
export function findMissingAssets({
  document,
  assets,
}: Pick<DesignPackage, 'document' | 'assets'>): string[] {
  const named = new Set<string>();
  const made = projectsOf(document).map(({ project }) => project);
  walkProperties(made, (_owner, _key, value) => {
    if (typeof value === 'string' && value.startsWith('assets/')) named.add(value);
  });
  for (const entry of Object.values(document.fonts ?? {})) named.add(entry);
  return [...named].filter((entry) => !assets.has(entry));
}
