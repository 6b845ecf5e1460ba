import fs from 'node:fs';
import { oneOf, STUDIO_KINDS } from '@vantelle/design-format';
import type { LibrarySort, ListOptions } from '@vantelle/host-bridge';
import { CollectionStore, type Vault } from '@vantelle/vault';
import { documentPath } from '@vantelle/vault/designs/design-files';
import { libraryFile } from '@vantelle/vault/library-file';
import { idOf, textsOf, type Options } from '../../base/read-arguments.ts';

const MAX_ROWS = 500;
const MAX_IDS = 50;
const EVERY_DESIGN = 1_000_000;

const number = (value: unknown, otherwise: number): number => Number(value) || otherwise;

export const readSort = (value: unknown): LibrarySort =>
  value === 'edited' || value === 'name' ? value : 'added';

export const readPaging = ({ limit, offset }: Options): Required<Pick<ListOptions, 'limit' | 'offset'>> => ({
  limit: Math.min(MAX_ROWS, Math.max(1, Math.floor(number(limit, 60)))),
  offset: Math.max(0, Math.floor(number(offset, 0))),
});

/** The designs of one collection; none when it is gone or can't be read. */
function designIds(vault: Vault, collection: string): string[] {
  try {
    return new CollectionStore(vault.root).get(collection).designIds;
  } catch {
    return [];
  }
}

function collectionScope(vault: Vault, { collectionId, uncollected, ids }: Options): string[] | undefined {
  if (collectionId) return designIds(vault, idOf(collectionId));
  if (uncollected) {
    const collected = new Set(new CollectionStore(vault.root).list().flatMap((found) => found.designIds));
    return vault
      .list({ limit: EVERY_DESIGN })
      .map(({ id }) => id)
      .filter((id) => !collected.has(id));
  }
  return Array.isArray(ids) ? textsOf(ids).slice(0, MAX_IDS) : undefined;
}

/** The designs in which a picture carries a mockup. */
function idsWithMockups(vault: Vault): string[] {
  const carriesOne = (id: string): boolean => {
    try {
      return fs.readFileSync(libraryFile(vault.root, documentPath(id))).includes('"qtvMockup"');
    } catch {
      return false;
    }
  };
  return vault
    .list({ limit: EVERY_DESIGN })
    .map(({ id }) => id)
    .filter(carriesOne);
}

/** The ids that a list is narrowed to; undefined for the whole library, an empty list for no design at all. */
export function designScope(vault: Vault, options: Options): string[] | undefined {
  const scope = collectionScope(vault, options);
  const madeWith = oneOf(options.madeWith, [...STUDIO_KINDS, 'mockup'] as const, null);
  if (!madeWith) return scope;
  const made = madeWith === 'mockup' ? idsWithMockups(vault) : vault.idsMadeWith(madeWith);
  if (!scope) return made;
  const within = new Set(scope);
  return made.filter((id) => within.has(id));
}
