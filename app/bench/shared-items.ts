// How many elements with random looks are the same behind a link, whose customers change chosen items only: npx node app/bench/shared-items.ts [pages] [first page]
import fs from 'node:fs';
import path from 'node:path';
import { TEXT_TYPES, type DesignDocument, type ElementRecord } from '@vantelle/design-format';
import { SHARE_LIMITS } from '@vantelle/design-format/share/limits';
import type { ShareCandidate } from '@vantelle/host-bridge';
import { Vault } from '@vantelle/vault';
import { exportDesignImages } from '../exports/pictures/export-images.ts';
import { resolveDesign } from '../base/documents/resolve-design.ts';
import { candidatesIn } from '../host/sharing/candidates.ts';
import { cleanSelection } from '../host/sharing/clean-selection.ts';
import { compileShare } from '../host/sharing/compile.ts';
import { planShare } from '../host/sharing/plan.ts';
import type { ShareError } from '../host/sharing/share-error.ts';
import { startExportDesktop } from '../testing/desktop.ts';
import { differenceBetween } from '../testing/pdf-programs.ts';
import { putTogether } from '../testing/shared-items.ts';
import { CELLS, differing, makePhoto, sheet, TOLERATED } from './looks-sheet.ts';
import { PHOTO, storedPlace } from './photo.ts';
import { FONT_URLS, randomElement } from './random-looks.ts';

/**
 * Draws pages of random elements twice, once from the stored design and once from the document
 * that its compiled share gives back, and counts the cells in which the two pictures differ. A
 * page goes through `store`, then `free` picks the items that customers may change, `compileShare`
 * builds the share and `putTogether` makes a document of it again. An element's number follows
 * from its page and its cell, so the second argument brings back a page that an earlier run
 * complained about.
 */
const pages = Number(process.argv[2] ?? 6);
const first = Number(process.argv[3] ?? 0);
const ASSETS = path.resolve(import.meta.dirname, '../../content/assets');
const { desktop, library, end } = await startExportDesktop(ASSETS);
const vault = Vault.open(library);
await makePhoto(library);
/**
 * `missed` is a part of `items`, and `leftMissed` a part of `left`: 20 items with 3 missed are
 * told as 17 of 20.
 */
const counts = { items: 0, missed: 0, left: 0, leftMissed: 0 };

/** Stores a page of random elements, with the library's own photo and fonts. */
async function store(elements: readonly ElementRecord[]): Promise<string> {
  const { width, height, print, pages: drawn } = sheet([...elements], {});
  const { id, document } = vault.createDesign({ name: 'Looks', width, height });
  const photo = fs.readFileSync(path.join(library, storedPlace('photo.jpg')));
  const { ref } = await vault.addAsset(id, photo, { ext: 'jpg' });
  // Replacing in the JSON text reaches the photo however deep an element names it, and the font
  // families below go the same way. The document is stored last, as the names that the vault gives
  // are known only by then.
  let stored = JSON.stringify({ ...document, print, pages: drawn }).replaceAll(PHOTO.src, ref);
  for (const [family, url] of Object.entries(FONT_URLS)) {
    const font = fs.readFileSync(path.join(ASSETS, 'fonts', path.basename(url)));
    const own = await vault.addFont(font, 'ttf', path.basename(url, '.ttf'));
    stored = stored.replaceAll(family, own.family);
  }
  vault.updateDocument(id, JSON.parse(stored) as DesignDocument);
  return id;
}

const RULES = { forbiddenFonts: new Set<string>(), fontNameFor: () => null };

/** The elements that customers could change as they look here, as many as a page may have. */
function free(document: DesignDocument, kind: 'fields' | 'slots' | 'shapes', most: number): ShareCandidate[] {
  // Tries the item in a selection of its own. A note in the plan rules it out just as an error
  // does, but only the error is logged.
  const isFree = (item: ShareCandidate): boolean => {
    try {
      return planShare(document, cleanSelection({ [kind]: [item] }), RULES).notes.length === 0;
    } catch (failure) {
      console.log(item.elementId, (failure as ShareError).detail);
      return false;
    }
  };
  // The cut comes last, so that items that are not free use up no places: with a limit of 5 and
  // two such items among the first seven, the other five are taken.
  return candidatesIn(document)
    [kind].filter(({ problem }) => problem === null)
    .filter(isFree)
    .slice(0, most);
}

async function compare(index: number): Promise<void> {
  const elements = CELLS.map((cell, at): ElementRecord => {
    const element = randomElement(index * CELLS.length + at, cell);
    // The order of the spreads matters: 40 is the height only of text that brings none, while the
    // id replaces whatever the element had. The cells are matched to the chosen items by these ids
    // later.
    return { ...(TEXT_TYPES.has(element.type) && { height: 40 }), ...element, id: `e${at}` };
  });
  const id = await store(elements);
  const { document } = vault.get(id)!;
  const selection = cleanSelection({
    fields: free(document, 'fields', SHARE_LIMITS.fieldsPerPage),
    slots: free(document, 'slots', SHARE_LIMITS.slotsPerPage),
    shapes: free(document, 'shapes', SHARE_LIMITS.shapesPerPage),
  });
  const wanted = { title: 'Looks', revision: 1, formats: ['png'], selection } as const;
  const shared = await compileShare({ vault, desktop }, vault.get(id)!, { ...wanted, formats: ['png'] });
  const doc = resolveDesign(vault, id)!;
  const request = { outDir: library, format: 'png', dpi: 300 } as const;
  const draw = async (baseName: string, drawn: typeof doc) =>
    (await exportDesignImages(desktop, { ...request, baseName, doc: drawn })).files[0]!;
  const own = await draw(`own-${index}`, doc);
  // Both pictures take their print settings from the design, so that a difference there cannot
  // count against the items.
  const put = await draw(`shared-${index}`, { ...(await putTogether(shared, library)), print: doc.print });
  const difference = await differenceBetween(own, put);
  const chosen = new Set(
    [...selection.fields, ...selection.slots, ...selection.shapes].map((item) => item.elementId),
  );
  CELLS.forEach((cell, at) => {
    const isItem = chosen.has(`e${at}`);
    const count = differing(difference, cell);
    // Counted before the check below, so that the totals include the cells that look right. A
    // count equal to `TOLERATED` still passes.
    counts[isItem ? 'items' : 'left']++;
    if (count <= TOLERATED) return;
    counts[isItem ? 'missed' : 'leftMissed']++;
    console.log(
      `page ${index}, ${isItem ? 'item' : 'element'} ${at}: ${count} ${JSON.stringify(elements[at])}`,
    );
  });
  if (process.env.PELLU_PDF_KEEP) fs.cpSync(library, process.env.PELLU_PDF_KEEP, { recursive: true });
}

for (let index = first; index < first + pages; index++) await compare(index);
console.log(`${counts.items - counts.missed} of ${counts.items} items look as they do in the design`);
console.log(`${counts.left - counts.leftMissed} of ${counts.left} other elements do`);
vault.close();
await end();
