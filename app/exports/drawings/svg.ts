import { exportDesignSvg } from './export-svg.ts';
import { vectorFiles } from './vector-files.ts';
import { pagesToFiles, toFile } from '../export-format.ts';

/** Each page as a drawing that any browser or drawing program opens. */
export const svg = toFile<'svg'>({
  extension: 'svg',
  label: 'SVG image',
  of: 'pages',
  files: (job) => vectorFiles(pagesToFiles(job), 'svg'),
  write: (job) =>
    exportDesignSvg(job.desktop, {
      ...job.options,
      ...pagesToFiles(job),
      vaultRoot: job.library,
      fontNames: job.fontNames,
      ...(!job.options.liveText && { outlineFonts: Object.keys(job.doc.fontUrls ?? {}) }),
    }),
});
