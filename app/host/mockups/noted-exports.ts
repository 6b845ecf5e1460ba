import { record, type DesignDocument } from '@vantelle/design-format';
import type { ExportChannels, Handlers, ImageExport } from '@vantelle/host-bridge';
import type { HostContext } from '../../base/context.ts';
import { idOf } from '../../base/read-arguments.ts';
import { markOfPage } from './design-marks.ts';
import { contentOf, notePictures, pictureLook, type MadePictures } from './made-pictures.ts';

interface Exported {
  design: string;
  /** As it was when the export began. */
  document: DesignDocument;
  written: ImageExport;
}

async function notePages(
  pictures: MadePictures,
  { design, document, written }: Exported,
  request: unknown,
): Promise<void> {
  for (const [index, { page }] of written.pages.entries()) {
    const mark = markOfPage(document, page);
    const id = await contentOf({ path: written.files[index]! });
    if (mark) pictures.note({ id, from: { design, page, mark }, look: pictureLook(request) });
  }
}

/** The export channels, which also note what the pictures show that they write. */
export const notingPictures = (
  host: HostContext,
  handlers: Handlers<ExportChannels>,
): Handlers<ExportChannels> => ({
  ...handlers,
  'export:file': async (id, request) => {
    const design = idOf(id);
    const isPicture = ['png', 'jpeg'].includes(String(record(request).format));
    const document = isPicture ? host.vault.get(design)?.document : undefined;
    const written = await handlers['export:file'](id, request);
    if (written && document) {
      const exported = { design, document, written: written as ImageExport };
      await notePictures(host, (pictures) => notePages(pictures, exported, request));
    }
    return written;
  },
});
