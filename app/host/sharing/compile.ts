/*
 * Turns a stored design and a selection of its items into one JSON package and the files that go
 * with it. compileShare plans first, resolves a clone of the document for drawing, then has pack
 * draw the pictures and join them to the plan by position. Two forms of the design travel side by
 * side: the drawing holds the resolved one, while engineBlock gets the one with stored references.
 * A single ItemFiles is shared by the packing steps and opened only after pack has finished.
 */
import fs from 'node:fs';
import { setImmediate } from 'node:timers/promises';
import { withExamples, type DesignDocument } from '@vantelle/design-format';
import { SHARE_LIMITS } from '@vantelle/design-format/share/limits';
import { readSharePackage, type SharePackage } from '@vantelle/design-format/share/share';
import type { ShareFormat, ShareSelection } from '@vantelle/design-format/share/types';
import type { StoredDesign, Vault } from '@vantelle/vault';
import type { HostContext } from '../../base/context.ts';
import { resolveDesign } from '../../base/documents/resolve-design.ts';
import { fontFiles, keptFonts } from './carried-design.ts';
import { readBack, SILENT, sizeOf, type CompiledShare } from './compile-design.ts';
import { coveredNotes } from './covered-items.ts';
import type { Drawing } from './cut-out.ts';
import { revisionOf } from './design-revision.ts';
import { engineBlock } from './engine-block.ts';
import { ItemFiles } from './item-files.ts';
import { overlayPictures, slotPictures } from './item-pictures.ts';
import { pagePictures } from './page-pictures.ts';
import { paintedFields } from './patterns.ts';
import type { FontRules } from './plan-fonts.ts';
import { planShare } from './plan.ts';
import { packedVideo } from './video-layers.ts';

interface Wanted {
  title: string;
  /** Counted from 1. */
  revision: number;
  selection: ShareSelection;
  formats: readonly ShareFormat[];
}

/**
 * Packs a stored design for a link whose customers change the chosen items only: all else of it goes along as pictures.
 * Fails with a sentence for each item that they couldn't change in a browser as it looks here.
 */
export async function compileShare(
  { vault, desktop }: Pick<HostContext, 'vault' | 'desktop'>,
  stored: StoredDesign,
  { selection, ...wanted }: Wanted,
): Promise<CompiledShare<SharePackage>> {
  // Taken before the fonts are filled in below, so nothing done here can enter the digest.
  const sourceRevision = revisionOf(stored);
  const document = withExamples(stored.document);
  // Being an argument, fontRules runs before planShare and writes document.fonts on the way; the
  // plan and the clone below both start from that new table.
  const plan = planShare(document, selection, fontRules(vault, stored, document));
  // Gives the event loop a turn between two stretches of synchronous work, so other waiting calls
  // aren't held up by both together.
  await setImmediate();
  // Resolved from a clone, because pack still needs the document with its references as stored.
  const shown = resolveDesign(vault, stored.row.id, structuredClone(document))!;
  const files = new ItemFiles(vault);
  const drawing = { desktop, plan, document: shown };
  const content = await pack(drawing, { vault, document, selection, files });
  const { schema } = selection;
  // The JSON and the counts below use what readBack returns, not the content that went in.
  const made = readBack(readSharePackage, { ...wanted, ...content, schema: `vantelle.share.${schema}` });
  const text = { name: 'package.json', content: new Blob([JSON.stringify(made)]) };
  // The JSON comes first, which is why the file count takes one off, though the bytes include it.
  const packed = [text, ...(await files.open())];
  const counts = { pages: made.pages.length, files: packed.length - 1, fonts: made.fonts.length };
  const told = { video: plan.video !== null, sourceRevision, notes: await notesOn(drawing, made) };
  return { package: made, files: packed, report: { schema, ...counts, bytes: sizeOf(packed), ...told } };
}

/** What customers won't have as it is in the design, in sentences. */
async function notesOn(drawing: Drawing, { engine }: SharePackage): Promise<string[]> {
  const { notes, video } = drawing.plan;
  // With no video this is undefined, which adds no sentence.
  const isSilent = video?.music && !engine?.video?.music;
  return [...notes, ...(await coveredNotes(drawing)), ...(isSilent ? [SILENT] : [])];
}

/** Fills in where the document's fonts are, and answers which of them may travel. */
function fontRules(vault: Vault, { manifest, row }: StoredDesign, document: DesignDocument): FontRules {
  // A font whose reference resolves to no file drops out here, and with that from document.fonts
  // too.
  const sizes = fontFiles(vault, document).flatMap(([id, ref]) => {
    const file = vault.resolve(ref);
    return file === null ? [] : [{ id, ref, size: fs.statSync(file).size }];
  });
  // Replaces the whole table, and comes before keptFonts, which is handed this document.
  document.fonts = Object.fromEntries(sizes.map(({ id, ref }) => [id, ref]));
  const names = new Map(vault.listFonts().map(({ family, name }) => [family, name]));
  // A font of exactly the limit still passes.
  const large = sizes.filter(({ size }) => size > SHARE_LIMITS.fontBytes);
  return {
    forbiddenFonts: keptFonts(vault, { document, manifest }, row.id),
    largeFonts: new Set(large.map(({ id }) => id)),
    fontNameFor: (id) => names.get(id),
  };
}

interface Sources {
  vault: Vault;
  /** As it is stored, with examples in its placeholders. */
  document: DesignDocument;
  selection: ShareSelection;
  files: ItemFiles;
}

/** Draws and copies all that the plan names. */
async function pack(drawing: Drawing, sources: Sources) {
  const { plan } = drawing;
  const { vault, document, selection, files } = sources;
  // Stays undefined without a video, and engineBlock then leaves the key out.
  const video = plan.video ? await packedVideo(drawing, sources) : undefined;
  const pages = await pagePictures(drawing, files);
  // Must keep one entry for each slot in the plan's order: the starts and slots below are matched
  // by index alone.
  const pictures = await slotPictures(drawing, files);
  const overlays = await overlayPictures(drawing, files);
  const fields = await paintedFields({ desktop: drawing.desktop, vault, files }, plan.fields);
  const starts = pictures.map(({ start }) => start);
  return {
    pages,
    physical: plan.physical,
    palette: plan.palette,
    shapes: plan.shapes,
    fonts: plan.fonts.map(({ key, ref, label }) => ({ key, label, file: files.copy(ref, 'font') })),
    fields: fields.map((field, at) => ({ ...field, overlay: overlays[at] })),
    slots: plan.slots.map((slot, at) => {
      const { start, mask } = pictures[at]!;
      // The start picture serves twice: as the default here and, through `starts`, as an image
      // element of the engine block.
      return { ...slot, default: start.file, defaultBox: start.box, mask };
    }),
    engine: engineBlock({ document, plan, pictures: starts, add: selection.add, video }),
  };
}
