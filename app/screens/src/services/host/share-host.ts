import type { ShareHost } from '@vantelle/host-bridge';

declare global {
  interface Window {
    /** Put there by the page behind a link, before the editor's scripts run. */
    pelluShare?: ShareHost;
  }
}

/** The browser page that this editor runs on, where it edits the one design that somebody shared; null in the application. */
export const shareHost: ShareHost | null = window.pelluShare ?? null;
