import type { ExportChannels, Handlers, WrittenExport } from '@vantelle/host-bridge';
import type { HostContext } from '../context.ts';
import { documentOf, idOf, optionsOf, textOf } from '../read-arguments.ts';
import { exportPicture } from './drawn-picture.ts';
import { EXPORT_FORMATS } from './formats.ts';
import { previewPdf } from './pdf.ts';
import { stopExport, whileExporting } from './running-export.ts';

async function exportFile(host: HostContext, id: unknown, request: unknown): Promise<WrittenExport | null> {
  const options = optionsOf(request);
  const format = textOf(options.format);
  if (!Object.hasOwn(EXPORT_FORMATS, format))
    throw new Error(`This copy of Vantelle can’t write “${format}” files. Choose another format.`);
  return whileExporting(host, (run) => EXPORT_FORMATS[format]!(host, idOf(id), options, run));
}

/** Handlers of the channels that write a design to files. */
export const exportHandlers = (host: HostContext): Handlers<ExportChannels> => ({
  'export:file': (id, request) => exportFile(host, id, request),
  'export:stop': () => stopExport(host),
  'export:pdf-preview': (id, options, shown) =>
    previewPdf(host, idOf(id), optionsOf(options), documentOf(shown)),
  'export:object': (id, picture) => exportPicture(host, idOf(id), optionsOf(picture)),
});
