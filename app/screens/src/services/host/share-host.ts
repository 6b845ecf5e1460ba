import type { ShareHost } from '@vantelle/host-bridge';

declare global {
  interface Window {
    /** Put there by the page behind a link, before the editor's scripts run. */
    pelluShare?: ShareHost;
  }
}

/** The browser page that this editor runs on, where it edits one design; null in the application. */
export const shareHost: ShareHost | null = window.pelluShare ?? null;

/** Anybody edits a free template of a site here, without an account. */
export const freeTemplateEditor = shareHost?.freeTemplate !== undefined;
