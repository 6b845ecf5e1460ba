export * from './open-group.ts';
export * from './step-back.ts';
