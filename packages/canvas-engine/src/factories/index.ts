export * from './element-manager.ts';
export * from './element-options.ts';
export { PLACEHOLDER } from './text-box.ts';
