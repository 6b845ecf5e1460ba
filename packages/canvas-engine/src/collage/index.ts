export * from './engine-types.ts';
export { createCollageEngine } from './engine.ts';
