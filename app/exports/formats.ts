import type { FormatName } from '@vantelle/host-bridge';
import { exportDesign } from './design-package.ts';
import { cricut } from './drawings/cricut.ts';
import { dxf } from './drawings/dxf.ts';
import { eps } from './drawings/eps.ts';
import type { ExportFormat } from './export-format.ts';
import { pack, type ListingOf } from './pack.ts';
import { pdf } from './pdf/pdf.ts';
import { jpeg, png } from './pictures/pictures.ts';
import { recipe } from './recipe.ts';
import { svg } from './drawings/svg.ts';
import { video } from './video/video.ts';

/** How each format is written. A new one is a file and a row here, with its options in `EXPORT_OPTIONS`. */
export const exportFormats = (
  listingOf: ListingOf,
): { readonly [Format in FormatName]: ExportFormat<Format> } => ({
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
  pack: pack(listingOf),
});
