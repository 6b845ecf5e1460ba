/** What windows use of the engine. The scene library's own classes come from `@vantelle/canvas-engine/scene`. */
export * from './clip-copies.ts';
export * from './commands/index.ts';
export * from './context-menu.ts';
export * from './contracts.ts';
export * from './element-record.ts';
export * from './events.ts';
export * from './factories/index.ts';
export * from './guides/index.ts';
export * from './hooks/index.ts';
export * from './keyboard/index.ts';
export * from './lib/index.ts';
export * from './looks-record.ts';
export * from './looks/index.ts';
export * from './maths.ts';
export * from './svg/index.ts';
