/*
 * Rebuilds a shared link as a resolved document, so that it can be handled like any other design.
 * The files are written to a new folder in the library first, because the document refers to them
 * by address. Each page then gets its background picture, followed by the chosen items. The folder
 * is left in place, since the returned addresses point into it.
 */
import fs from 'node:fs';
import path from 'node:path';
import type { ElementRecord, ResolvedDocument } from '@vantelle/design-format';
import type { SharePackage } from '@vantelle/design-format/share/share';
import type { ShareFile } from '../host/sharing/carried-files.ts';

/** The pages of a link with chosen items as a browser puts them together, while nobody has changed a thing. */
export async function putTogether(
  { package: made, files }: { package: SharePackage; files: readonly ShareFile[] },
  /** The folder behind `pellu://vault/`. */
  library: string,
): Promise<ResolvedDocument> {
  const folder = fs.mkdtempSync(path.join(library, 'link-'));
  for (const { name, content } of files)
    fs.writeFileSync(path.join(folder, name), Buffer.from(await content.arrayBuffer()));
  const urlOf = (file: string): string => `pellu://vault/${path.basename(folder)}/${file}`;
  const { width, height, scale, objects, extras, fonts } = made.engine!;
  // Extras marked as not above come before the item and the others after it, so list order keeps
  // the stacking.
  const shown = ({ id }: { id: string }): ElementRecord[] => {
    const { src, ...element } = objects[id]!;
    const own = typeof src === 'string' ? { ...element, src: urlOf(src) } : element;
    const copies = (above: boolean) =>
      (extras[id] ?? []).filter((extra) => extra.above === above).map(({ object }) => object);
    return [...copies(false), own, ...copies(true)] as ElementRecord[];
  };
  // The background is scaled back by the factor it was made with: at a scale of 2, both factors
  // are 0.5. Page indexes start at 0, page numbers at 1.
  const pages = made.pages.map(({ index, background, ...size }) => ({
    page_num: index + 1,
    background: null,
    backgroundImage: null,
    elements: [
      {
        type: 'image',
        src: urlOf(background.full),
        left: 0,
        top: 0,
        ...size,
        scaleX: 1 / scale,
        scaleY: 1 / scale,
      },
      ...[made.shapes, made.slots, made.fields]
        .flat()
        .filter(({ page }) => page === index)
        .flatMap(shown),
    ],
  }));
  const fontUrls = Object.fromEntries(made.fonts.map(({ key, file }) => [fonts[key]!, urlOf(file)]));
  return { id: 'link', name: made.title, width, height, fontUrls, pages } as unknown as ResolvedDocument;
}
