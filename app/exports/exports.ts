import {
  readOptions,
  type ExportChannels,
  type FormatName,
  type Handlers,
  type WrittenExport,
} from '@vantelle/host-bridge';
import type { HostContext } from '../base/context.ts';
import { bringBackFiles } from '../base/documents/deleted-files.ts';
import { documentOf, idOf, optionsOf, textOf } from '../base/read-arguments.ts';
import { exportPicture } from './pictures/drawn-picture.ts';
import type { ExportFormat } from './export-format.ts';
import { exportFormats } from './formats.ts';
import type { ListingOf } from './pack.ts';
import { previewPdf } from './pdf/pdf.ts';
import { stopExport, whileExporting } from './running-export.ts';

/** Handlers of the channels that write a design to files. */
export function exportHandlers(
  host: HostContext,
  listingOf: ListingOf = () => null,
): Handlers<ExportChannels> {
  const formats = exportFormats(listingOf);
  const isFormat = (name: string): name is FormatName => Object.hasOwn(formats, name);
  const writeAs = <Format extends FormatName>(
    name: Format,
    id: string,
    request: unknown,
  ): Promise<WrittenExport | null> => {
    const write: ExportFormat<Format> = formats[name];
    bringBackFiles(host, id);
    return whileExporting(host, (run) => write(host, id, readOptions(name, request), run));
  };
  return {
    async 'export:file'(id, request) {
      const name = textOf(optionsOf(request).format);
      if (!isFormat(name))
        throw new Error(`This copy of Vantelle can’t write “${name}” files. Choose another format.`);
      return writeAs(name, idOf(id), request);
    },
    'export:stop': () => stopExport(host),
    'export:pdf-preview': (id, options, shown) => previewPdf(host, idOf(id), options, documentOf(shown)),
    'export:object': (id, picture) => exportPicture(host, idOf(id), optionsOf(picture)),
  };
}
