export * from './events.ts';
export * from './move-by-arrow-key.ts';
