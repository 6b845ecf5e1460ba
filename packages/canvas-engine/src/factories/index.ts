export * from './element-manager.ts';
export * from './element-options.ts';
export * from './generate-the-opposite-color.ts';
export { PLACEHOLDER } from './text-box.ts';
