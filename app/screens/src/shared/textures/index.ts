export { TextureTile } from './texture-tile.component.ts';
export { Textures } from './textures.component.ts';
