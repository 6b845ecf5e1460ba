import fs from 'node:fs';
import { PACKAGE_ID } from '@vantelle/package-io';
import type { Library } from '../library.ts';
import { recallLabels } from './earlier-databases.ts';
import { indexDesign } from './index-design.ts';
import { claimUnused, indexFiles, isWhole, placesByHash } from './index-files.ts';

/**
 * Lists what stands in the library's folder without its knowledge: designs that another program has brought, and
 * everything when the database is new because the one before was lost.
 */
export function takeInArrivals(library: Library): void {
  const designs = unknownDesigns(library, fs.readdirSync(library.absolute('designs')));
  const hasFiles = library.database.get('SELECT 1 FROM assets') !== undefined;
  if (designs.length === 0 && (hasFiles || fs.readdirSync(library.absolute('assets')).length === 0)) return;
  list(library, designs);
}

/** Lists the files that have come without a design, such as photos that were added on another computer. */
export async function takeInFiles(library: Library): Promise<void> {
  const known = new Set(
    library.database.all<{ hash: string }>('SELECT hash FROM assets').map(({ hash }) => hash),
  );
  const whole = new Set<string>();
  for (const [hash, place] of placesByHash(library))
    if (!known.has(hash) && (await isWhole(library, hash, place))) whole.add(hash);
  if (whole.size > 0) list(library, [], whole);
}

/** Lists designs and stored files, all or the wanted ones, with the labels that they had before; answers the designs. */
export function list(library: Library, designs: readonly string[], wanted?: ReadonlySet<string>): string[] {
  return library.database.transaction(() => {
    const files = indexFiles(library, wanted);
    const listed = designs.filter((id) => indexDesign(library, id));
    claimUnused(library, files, recallLabels(library, new Set([...listed, ...files])));
    return listed;
  });
}

/** Of the names in the designs' folder, those of designs that aren't listed. */
export function unknownDesigns({ database }: Library, names: Iterable<string>): string[] {
  // Every start waits for this: one long text is read in a third of the time of many rows.
  const { ids } = database.get<{ ids: string }>('SELECT json_group_array(id) AS ids FROM designs')!;
  const known = new Set(JSON.parse(ids) as string[]);
  return [...names].filter((id) => !known.has(id) && PACKAGE_ID.test(id));
}
