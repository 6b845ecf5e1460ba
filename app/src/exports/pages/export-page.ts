import type { Page } from '@vantelle/desktop';
import type { DrawingPage } from '../../renderer/renderer.ts';

/** A hidden page that draws for files, with the operations of `app/src/renderer`. */
export type ExportPage = Omit<Page, 'call'> & DrawingPage;
