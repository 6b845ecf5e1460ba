import { exportDesignDxf } from './export-dxf.ts';
import { vectorFiles } from './vector-files.ts';
import { pagesToFiles, toFile } from '../export-format.ts';

/** The outlines of each page for lasers, plotters and CAD. */
export const dxf = toFile<'dxf'>({
  extension: 'dxf',
  label: 'DXF',
  of: 'pages',
  files: (job) => vectorFiles(pagesToFiles(job), 'dxf'),
  write: (job) => exportDesignDxf(job.desktop, pagesToFiles(job)),
});
