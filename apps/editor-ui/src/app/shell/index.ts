// What the other features use of the window's shell; its screens are no part of that.
export { AppDialogs, type Confirmation } from './host-questions/app-dialogs.ts';
export { rememberDesigns } from './designs-in-window.ts';
export { LazyEditor } from './lazy-editor.ts';
export { OpenWorks, type WorkPlace } from './open-works.ts';
export * from './tool-calls/arguments.ts';
export { Hands } from './tool-calls/hands.ts';
export { KnownPlaces } from './tool-calls/known-places.ts';
export { ToolCalls, type ToolSet } from './tool-calls/tool-calls.ts';
export { freeTemplateEditor, shareHost } from './window-host.ts';
export { WindowState, type BackTo, type Tone, type View } from './window-state.ts';
export { WrittenFiles } from './written-files.ts';
