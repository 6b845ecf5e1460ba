export { ImagePattern } from './image-pattern.ts';
export { TextboxPattern } from './textbox-pattern.ts';
export { isTiled } from './tiles.ts';
