import { exportDesignEps } from '../../exports/export-eps.ts';
import { vectorFiles } from '../../exports/vector-files.ts';
import { pagesToFiles, toFile } from './export-format.ts';

/** Each page for print shops and older drawing programs. */
export const eps = toFile<'eps'>({
  extension: 'eps',
  label: 'EPS',
  of: 'pages',
  files: (job) => vectorFiles(pagesToFiles(job), 'eps'),
  write: (job) => exportDesignEps(job.desktop, pagesToFiles(job)),
});
