// What the other features use of the window's shell; its screens are no part of that.
export { DesignSaving } from './design-saving.ts';
export { DesignTabs } from './design-tabs.ts';
export { boardRoom, fittedZoom } from './fitted-zoom.ts';
export { AppDialogs, type Confirmation } from './host-questions/app-dialogs.ts';
export { offersDialog } from './window-dialogs.ts';
export { freeTemplateEditor, shareHost } from './window-host.ts';
export { WindowState, type BackTo, type Tone, type View } from './window-state.ts';
