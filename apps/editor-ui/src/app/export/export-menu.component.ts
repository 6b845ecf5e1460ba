import { Component, input, output } from '@angular/core';
import type { ExportRequest, ExportSize, PreviewPdf } from './export-request.ts';

/** The header's button that exports the open design, with its menu of formats and their options. */
@Component({ selector: 'pellu-export-menu', template: '' })
export class ExportMenu {
  readonly size = input.required<ExportSize | null>();
  readonly svgAvailable = input(false);
  readonly epsAvailable = input(false);
  readonly dxfAvailable = input(false);
  readonly cricutAvailable = input(false);
  readonly packAvailable = input(false);
  readonly recipeAvailable = input(false);
  /** The design package. */
  readonly pelluAvailable = input(false);
  /** A browser page makes PDFs from pictures. */
  readonly browserRasterPdf = input(false);
  /** An export is running. */
  readonly busy = input(false);
  /** A save is running. */
  readonly paused = input(false);
  readonly label = input('Export');
  /** The design has unsaved changes. */
  readonly dirty = input(false);
  readonly previewPdf = input<PreviewPdf | null>(null);
  readonly export = output<ExportRequest>();
  /** A browser page asks for the desktop application. */
  readonly getApp = output();
}
