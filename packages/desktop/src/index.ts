export { DesktopError, type DesktopErrorCode } from './desktop-error.ts';
export { findChromium } from './find-chromium.ts';
export { startDesktop } from './start-desktop.ts';
export { libraryMark, USUAL_LIBRARY, userDataFolder } from './system/folders.ts';
export type * from './types.ts';
