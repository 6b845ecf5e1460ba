import {
  isManagedFont,
  TRANSIENT_KEYS,
  walkProperties,
  WORD_KEYS,
  type DesignDocument,
  type ResolvedDocument,
} from '@vantelle/design-format';
import type { SharedFont } from '@vantelle/design-format/share/share-design';
import { isOfKind, SHARE_SOUNDS } from '@vantelle/design-format/share/share-files';
import { nameIn, type PageFiles } from './page-files.ts';

/** Changes every text that may name a file, in the design itself; what people have typed stays. */
function changeNames({ pages, music }: DesignDocument, change: (text: string) => string): void {
  walkProperties([pages, music], (owner, key, value) => {
    if (typeof value === 'string' && !WORD_KEYS.has(key)) owner[key] = change(value);
  });
}

/** Puts addresses in place of the names of files, in the design itself, and adds what the editor wants to know of one. */
export function shownDesign(
  id: string,
  design: DesignDocument,
  fonts: readonly SharedFont[],
  files: PageFiles,
): ResolvedDocument {
  const gone = new Set<string>();
  changeNames(design, (text) => {
    const address = files.addressOf(text);
    if (!address && nameIn(text) === text && !isOfKind(text, SHARE_SOUNDS)) gone.add(text);
    return address ?? text;
  });
  const named = [
    ...Object.entries(design.fonts ?? {}),
    ...fonts.map(({ id: family, file }) => [family, file]),
  ];
  // The names end up in style sheets, so only ids pass.
  const fontUrls = named.flatMap(([family, file]) => {
    const address = files.addressOf(file!);
    return address && isManagedFont(family!) ? [[family, address]] : [];
  });
  return {
    ...design,
    id,
    fontUrls: Object.fromEntries(fontUrls),
    fontNames: Object.fromEntries(fonts.flatMap((font) => (font.label ? [[font.id, font.label]] : []))),
    controlIconBase: '',
    origin: null,
    ...(gone.size && { missingAssets: [...gone] }),
  };
}

/** The design's text with the names of its files in place of their addresses, and without what only an open one has. */
export function storedDesign(text: string): string {
  const design = JSON.parse(text) as DesignDocument;
  for (const key of TRANSIENT_KEYS) delete design[key];
  changeNames(design, (address) => nameIn(address) ?? address);
  return JSON.stringify(design);
}
