import {
  collectAssetRefs,
  collectFontIds,
  parsePageRange,
  text,
  type AssetRef,
  type ResolvedDocument,
} from '@vantelle/design-format';
import { isOfKind, SHARE_CLIPS, SHARE_SOUNDS } from '@vantelle/design-format/share/share-files';
import type { FileRequest } from '@vantelle/host-bridge';
import { showsPicture } from './shows-picture.ts';

/** Keys of files that are kept beside what is drawn. */
const UNDRAWN: ReadonlySet<string> = new Set(['qtvShapeSrc']);

const HEARD_OR_PLAYED = [...SHARE_SOUNDS, ...SHARE_CLIPS];

/** Whether a browser gets anything from there, and for pictures something that it can show. */
async function canBeHad({ value }: AssetRef): Promise<boolean> {
  if (isOfKind(value, HEARD_OR_PLAYED)) return (await fetch(value).catch(() => null))?.ok === true;
  return showsPicture(value);
}

const called = (name: unknown, kind: string): string => (text(name) ? `“${text(name)}”` : kind);

/** What a file of the design would lack, as people know it: pictures and clips by their pages, then fonts and the sound. */
export async function lostParts(doc: ResolvedDocument, { format, pages }: FileRequest): Promise<string[]> {
  const lost = new Set<string>();
  const look = async (ref: AssetRef, words: string): Promise<void> => {
    if (!UNDRAWN.has(ref.key) && !(await canBeHad(ref))) lost.add(words);
  };
  const chosen = parsePageRange(format === 'video' ? '' : pages, doc.pages.length).map(
    (at) => doc.pages[at]!,
  );
  for (const page of chosen)
    for (const ref of collectAssetRefs({ ...doc, pages: [page], music: null }))
      await look(ref, `${called(ref.owner.qtvName, 'a picture')} on page ${doc.pages.indexOf(page) + 1}`);
  for (const family of collectFontIds({ ...doc, pages: chosen }))
    if (!doc.fontUrls[family]) lost.add(`the font ${called(doc.fontNames?.[family], 'of some words')}`);
  if (format === 'video')
    for (const ref of collectAssetRefs({ ...doc, pages: [] }))
      await look(ref, `the sound ${called(ref.owner.name, '')}`.trim());
  return [...lost];
}
