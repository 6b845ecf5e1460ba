export { ExportMenu } from './export-menu.component.ts';
export type { ExportRequest, ExportSize, PreviewPdf } from './export-request.ts';
export { ExportRun, VIDEO_PREVIEW } from './export-run.ts';
