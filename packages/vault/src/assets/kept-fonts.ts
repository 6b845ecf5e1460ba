import type { KeptElements, KeptEntry } from '@vantelle/design-format/kept-elements';
import type { Library } from '../library.ts';
import type { DesignName } from '../records.ts';
import { KeptStore } from '../stores/kept-store.ts';
import { fontsIn, keepFonts } from './font-library.ts';

const PLACES = { template: 'My templates', element: 'My Elements' } as const;

/** The templates and elements that the person made of their own pages. */
const keptElements = ({ root }: Library): (KeptEntry & KeptElements)[] =>
  (['template', 'element'] as const).flatMap((kind) =>
    new KeptStore(root, kind)
      .list()
      .filter((entry) => 'objects' in entry)
      .map((entry) => ({ ...entry, name: `${entry.name} (${PLACES[kind]})` })),
  );

/**
 * Makes the fonts of kept templates and elements the library's own, before anything is looked for that nothing uses. Only
 * their files tell of them when the database is new.
 */
export function keepFontsOfKept(library: Library): void {
  if (!library.database.get("SELECT 1 FROM fonts WHERE source = 'design'")) return;
  keepFonts(
    library,
    keptElements(library).flatMap(({ objects }) => objects),
  );
}

/** The kept templates and elements whose texts use a font file. */
export function keptUsing(library: Library, hash: string): DesignName[] {
  const rows = library.database.all<{ family: string }>('SELECT family FROM fonts WHERE hash = ?', hash);
  if (!rows.length) return [];
  return keptElements(library)
    .filter(({ objects }) => fontsIn(objects).some((font) => rows.some(({ family }) => family === font)))
    .map(({ id, name }) => ({ id, name }));
}
