import {
  ASSET_KEYS,
  isManagedFont,
  walkProperties,
  type DesignDocument,
  type ResolvedDocument,
} from '@vantelle/design-format';
import type { SharedFont } from '@vantelle/design-format/share/share-design';
import type { PageFiles } from './page-files.ts';

/** Files lie in this page or, until they have come, with the service. */
const ADDRESS = /(?:blob:|\/s\/)[^"\\\s]+/g;

/** Puts addresses in place of the names of files, in the design itself, and adds what the editor wants to know of one. */
export function shownDesign(
  id: string,
  design: DesignDocument,
  fonts: readonly SharedFont[],
  files: PageFiles,
): ResolvedDocument {
  const toAddress = (name: unknown): unknown => (typeof name === 'string' && files.addressOf(name)) || name;
  walkProperties(design.pages, (owner, key, value) => {
    if (Object.hasOwn(ASSET_KEYS, key)) owner[key] = toAddress(value);
  });
  if (design.music) design.music.url = String(toAddress(design.music.url));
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
  };
}

/** The design's text with the names of its files again, and those names. */
export function storedDesign(text: string, files: PageFiles): { text: string; names: ReadonlySet<string> } {
  const names = new Set<string>();
  const stored = text.replace(ADDRESS, (address) => {
    const name = files.nameOf(address);
    if (name) names.add(name);
    return name ?? address;
  });
  return { text: stored, names };
}
