import {
  readOptions,
  type ExportChannels,
  type FormatName,
  type Handlers,
  type WrittenExport,
} from '@vantelle/host-bridge';
import type { HostContext } from '../host/context.ts';
import { documentOf, idOf, optionsOf, textOf } from '../host/read-arguments.ts';
import { exportPicture } from './pictures/drawn-picture.ts';
import type { ExportFormat } from './export-format.ts';
import { EXPORT_FORMATS } from './formats.ts';
import { previewPdf } from './pdf/pdf.ts';
import { stopExport, whileExporting } from './running-export.ts';

/** Whether a window names a format that is written here. */
const isFormat = (name: string): name is FormatName => Object.hasOwn(EXPORT_FORMATS, name);

async function exportFile(host: HostContext, id: unknown, request: unknown): Promise<WrittenExport | null> {
  const name = textOf(optionsOf(request).format);
  if (!isFormat(name))
    throw new Error(`This copy of Vantelle can’t write “${name}” files. Choose another format.`);
  return writeAs(name, host, idOf(id), request);
}

const writeAs = <Format extends FormatName>(
  name: Format,
  host: HostContext,
  id: string,
  request: unknown,
): Promise<WrittenExport | null> => {
  const write: ExportFormat<Format> = EXPORT_FORMATS[name];
  return whileExporting(host, (run) => write(host, id, readOptions(name, request), run));
};

/** Handlers of the channels that write a design to files. */
export const exportHandlers = (host: HostContext): Handlers<ExportChannels> => ({
  'export:file': (id, request) => exportFile(host, id, request),
  'export:stop': () => stopExport(host),
  'export:pdf-preview': (id, options, shown) => previewPdf(host, idOf(id), options, documentOf(shown)),
  'export:object': (id, picture) => exportPicture(host, idOf(id), optionsOf(picture)),
});
