import type { Page } from '@vantelle/desktop';
import type { DrawingPage } from '../../export-page/renderer.ts';

/** A hidden page that draws for files, with the operations of `app/export-page`. */
export type ExportPage = Omit<Page, 'call'> & DrawingPage;
