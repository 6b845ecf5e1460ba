import { ORIGIN } from '../server/loopback-server.ts';

/**
 * What Chromium and Chrome call our windows under Wayland, whatever class they are told. Task bars look for a menu entry of
 * this name.
 */
export const WAYLAND_CLASS = `chrome-${new URL(ORIGIN).hostname}__-Default`;
