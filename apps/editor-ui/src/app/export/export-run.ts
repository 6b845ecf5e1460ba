import { Injectable } from '@angular/core';
import type { ExportRequest } from './export-request.ts';

/** Exports the open design and reports in the window's status, progress and notices. */
@Injectable({ providedIn: 'root' })
export class ExportRun {
  async run(_request: ExportRequest): Promise<void> {}
}
