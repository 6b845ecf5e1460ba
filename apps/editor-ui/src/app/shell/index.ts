export { WindowState, type BackTo, type Tone, type View } from './window-state.ts';
