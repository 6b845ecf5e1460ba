import { exportDesignEps } from './export-eps.ts';
import { vectorFiles } from './vector-files.ts';
import { pagesToFiles, toFile } from '../export-format.ts';

/** Each page for print shops and older drawing programs. */
export const eps = toFile<'eps'>({
  extension: 'eps',
  label: 'EPS',
  of: 'pages',
  files: (job) => vectorFiles(pagesToFiles(job), 'eps'),
  write: (job) => exportDesignEps(job.desktop, pagesToFiles(job)),
});
