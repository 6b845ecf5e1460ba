import { InjectionToken } from '@angular/core';
import type { PlatformBridge } from '@vantelle/host-bridge';

declare global {
  interface Window {
    /** The host's side of everything, put there before the page's scripts run. */
    pellu?: PlatformBridge;
  }
}

/** The editor's handle on the host. An operation that is missing means that its feature isn't offered. */
export const PLATFORM_BRIDGE = new InjectionToken<PlatformBridge>('PLATFORM_BRIDGE', {
  providedIn: 'root',
  factory: () => window.pellu ?? {},
});
