import type { ExportRequest } from '../export/index.ts';

/** The browser page that this editor runs on, where it edits the one design that somebody shared. */
export interface ShareHost {
  designId: string;
  /** Tells the page that the design could not be opened. */
  failed(message: string): void;
  offerApp?(request: ExportRequest | void): void;
}

/** Null in the desktop application. */
export const shareHost: ShareHost | null = null as ShareHost | null;

/** The editor runs on a web shop's page, for its templates. */
export const freeTemplateEditor: boolean = false;
