import type { DesignPackage } from './package-record.ts';

/** The entries that the document names and the package lacks, each once. */
export function findMissingAssets(_pkg: Pick<DesignPackage, 'document' | 'assets'>): string[] {
  throw new Error('not written yet');
}
