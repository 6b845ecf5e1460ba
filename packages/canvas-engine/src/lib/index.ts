export { CurvedText } from './curved-text.ts';
export { ImagePattern } from './image-pattern.ts';
export { Sprite } from './sprite.ts';
export { TextboxPattern } from './textbox-pattern.ts';
export { TextPath } from './text-path.ts';
export { isTiled } from './tiled.ts';
