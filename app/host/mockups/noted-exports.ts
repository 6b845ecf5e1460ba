import { record, type DesignDocument } from '@vantelle/design-format';
import {
  readOptions,
  type ExportChannels,
  type Handlers,
  type ImageExport,
  type WrittenExport,
} from '@vantelle/host-bridge';
import type { HostContext } from '../../base/context.ts';
import { idOf } from '../../base/read-arguments.ts';
import { ownMark } from './design-marks.ts';
import { contentOf, notePictures, pictureLook, type MadePictures } from './made-pictures.ts';

interface Exported {
  design: string;
  /** As it was when the export began. */
  document: DesignDocument;
  written: WrittenExport;
}

async function notePages(
  pictures: MadePictures,
  { design, document, written }: Exported,
  request: unknown,
): Promise<void> {
  for (const [index, { page }] of (written as ImageExport).pages.entries()) {
    const mark = ownMark(document, { page });
    const id = await contentOf({ path: written.files[index]! });
    if (mark) pictures.note({ id, from: { design, page, mark }, look: pictureLook(request) });
  }
}

async function noteFilm(
  pictures: MadePictures,
  { design, document, written }: Exported,
  request: unknown,
): Promise<void> {
  const id = await contentOf({ path: written.files[0]! });
  const from = { design, film: true, mark: ownMark(document, { film: true })! } as const;
  pictures.note({ id, from, look: pictureLook({}), film: readOptions('video', request) });
}

/** What notes the files of a format that people put into other documents and into listings. */
const NOTES: Readonly<Record<string, typeof notePages>> = {
  png: notePages,
  jpeg: notePages,
  video: noteFilm,
};

/** The export channels, which also note what the pictures and films show that they write. */
export const notingPictures = (
  host: HostContext,
  handlers: Handlers<ExportChannels>,
): Handlers<ExportChannels> => ({
  ...handlers,
  'export:file': async (id, request) => {
    const design = idOf(id);
    const note = NOTES[String(record(request).format)];
    const document = note && host.vault.get(design)?.document;
    const written = await handlers['export:file'](id, request);
    if (written && document) {
      await notePictures(host, (pictures) => note(pictures, { design, document, written }, request));
    }
    return written;
  },
});
