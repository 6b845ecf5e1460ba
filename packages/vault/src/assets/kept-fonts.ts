import type { KeptElements, KeptEntry } from '@vantelle/design-format/templates/kept-elements';
import type { Library } from '../library.ts';
import { KeptStore } from '../stores/kept-store.ts';
import { keepFonts } from './font-library.ts';

/** The templates and elements that the person made of their own pages. */
const keptElements = ({ root }: Library): (KeptEntry & KeptElements)[] =>
  (['template', 'element'] as const).flatMap((kind) =>
    new KeptStore(root, kind).list().filter((entry) => 'objects' in entry),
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
