import path from 'node:path';
import {
  canBe,
  DOCUMENT_KINDS,
  kindOf,
  parsePageRange,
  type DesignDocument,
  type ExportForm,
  type ResolvedDocument,
} from '@vantelle/design-format';
import { withoutPlaceholders } from '@vantelle/design-format/collage/photo-frames';
import type { Desktop } from '@vantelle/desktop';
import type { FormatName, FormatOptions, WrittenExport } from '@vantelle/host-bridge';
import type { VectorRequest } from './drawings/vector-files.ts';
import type { HostContext } from '../base/context.ts';
import { drawnDesign } from '../base/documents/drawn-design.ts';
import { chooseExportFile, mayReplace } from './files/export-file.ts';
import { refuseGonePhotos } from './gone-photos.ts';
import type { RunningExport } from './running-export.ts';

/** What a format is given to work with. */
export interface ExportJob<Format extends FormatName = FormatName> {
  desktop: Desktop;
  doc: ResolvedDocument;
  /** The file that the person has chosen. */
  file: string;
  /** What the person has chosen. */
  options: FormatOptions<Format>;
  /** Names of the library's fonts, by family. */
  fontNames: ReadonlyMap<string, string>;
  /** The library's folder. */
  library: string;
  /** For formats that take long: they tell how far they are, and end when they are told to. */
  run: RunningExport;
}

/** Writes a design of the library; null when the person cancels. */
export type ExportFormat<Format extends FormatName> = (
  host: HostContext,
  id: string,
  options: FormatOptions<Format>,
  run: RunningExport,
) => Promise<WrittenExport | null>;

interface FileFormat<Format extends FormatName> {
  extension: string;
  /** What the save dialog calls the file. */
  label: string;
  /** What it writes of a document; one that has nothing of the kind is refused. */
  of: ExportForm;
  /** Gets the document ready before a file is asked for; fails when it can't be written. */
  ready?(host: HostContext, doc: ResolvedDocument, options: FormatOptions<Format>): ResolvedDocument;
  /** What the file's name says of a page or a shape that isn't the usual one, so that it doesn't replace that. */
  tellApart?(doc: ResolvedDocument, options: FormatOptions<Format>): string;
  /** All files that it will write, where the chosen one isn't the only one. */
  files?(job: ExportJob<Format>): string[];
  write(job: ExportJob<Format>): Promise<Omit<WrittenExport, 'outDir'>>;
}

/** What a format is asked for that writes each page into a file of lines. */
export const pagesToFiles = ({ doc, file, options }: ExportJob): VectorRequest => ({
  doc,
  outFile: file,
  pages: options.pages,
});

/** A design as it is drawn for a file, from the library or as the window shows it. */
export function designOf({ vault }: HostContext, id: string, shown?: DesignDocument): ResolvedDocument {
  const design = drawnDesign(vault, id, shown);
  if (!design) throw new Error(`design ${id} not found`);
  return { ...design, pages: design.pages.map(withoutPlaceholders) };
}

/** Refuses a document that has nothing of what a format writes. */
export function refuseOthers(
  doc: ResolvedDocument,
  { of, label }: Pick<FileFormat<FormatName>, 'of' | 'label'>,
): void {
  const kind = kindOf(doc);
  const { name } = DOCUMENT_KINDS[kind];
  if (!canBe(kind, of))
    throw new Error(
      `A ${name.toLowerCase()} can’t be exported as “${label}”. Open it in its studio and export it there.`,
    );
}

/** Does the work of an export. What it fails with names the library's fonts as people know them, not by their ids. */
export async function withFontNames<Result>(
  { vault }: HostContext,
  work: (names: ReadonlyMap<string, string>) => Promise<Result>,
): Promise<Result> {
  const names = new Map(vault.listFonts().map(({ family, name }) => [family, name]));
  return work(names).catch((cause: Error) => {
    const message = cause.message.replace(/\bqtvFont\w+/g, (family) => `“${names.get(family) ?? family}”`);
    throw new Error(message, { cause });
  });
}

/** A format that writes a file of the person's choice. Whatever can be refused is refused before they are asked for one. */
export const toFile =
  <Format extends FormatName>(format: FileFormat<Format>): ExportFormat<Format> =>
  async (host, id, options, run) => {
    const stored = designOf(host, id);
    refuseOthers(stored, format);
    const doc = format.ready?.(host, stored, options) ?? stored;
    refuseGonePhotos(doc, parsePageRange(options.pages, doc.pages.length));
    const addition = format.tellApart?.(doc, options);
    const file = await chooseExportFile(host, doc, format.extension, format.label, addition);
    if (file === null) return null;
    return withFontNames(host, async (fontNames) => {
      const library = host.vault.root;
      const job: ExportJob<Format> = { desktop: host.desktop, doc, file, options, fontNames, library, run };
      const unasked = format.files?.(job).filter((written) => written !== file) ?? [];
      if (!(await mayReplace(host, unasked))) return null;
      return { ...(await format.write(job)), outDir: path.dirname(file) };
    });
  };
