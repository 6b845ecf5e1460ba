// Only the list: the window shows it at first. What the studios share stands beside it and is loaded with them.
export { loadStudioFrame, studiosOn, type StudioRow } from './studios.ts';
