import { exportCutFile, exportPrintThenCut, printThenCutRequest } from './export-cricut.ts';
import { imageFiles } from '../pictures/export-images.ts';
import { vectorFiles } from './vector-files.ts';
import { pagesToFiles, toFile, type ExportFormat } from '../export-format.ts';

const printThenCut = toFile<'cricut'>({
  extension: 'png',
  label: 'Print then Cut image',
  of: 'pages',
  files: (job) => imageFiles(printThenCutRequest(pagesToFiles(job))),
  write: (job) => exportPrintThenCut(job.desktop, pagesToFiles(job)),
});

const cutFile = toFile<'cricut'>({
  extension: 'svg',
  label: 'Cricut cut file',
  of: 'pages',
  files: (job) => vectorFiles(pagesToFiles(job), 'svg'),
  write: (job) => exportCutFile(job.desktop, { ...pagesToFiles(job), vaultRoot: job.library }),
});

/** For cutting machines: a picture that they cut around, or shapes that they cut out. */
export const cricut: ExportFormat<'cricut'> = (host, id, options, run) =>
  (options.mode === 'cut' ? cutFile : printThenCut)(host, id, options, run);
