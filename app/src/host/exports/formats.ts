import { exportDesign } from '../design-packages/design-export.ts';
import { cricut } from './cricut.ts';
import { dxf } from './dxf.ts';
import { eps } from './eps.ts';
import type { ExportFormat } from './export-format.ts';
import { pack } from './pack.ts';
import { pdf } from './pdf.ts';
import { jpeg, png } from './pictures.ts';
import { recipe } from './recipe.ts';
import { svg } from './svg.ts';
import { video } from './video.ts';

/** What designs can be written as, by the name that the window asks with. A new format is a file and a row here. */
export const EXPORT_FORMATS: Readonly<Record<string, ExportFormat>> = {
  pdf,
  png,
  jpeg,
  svg,
  eps,
  dxf,
  cricut,
  video,
  pellu: exportDesign,
  recipe,
  pack,
};
