export * from './actions.ts';
export { AlignToPageCommand, OrderCommand, RotateCommand, type StackOrder } from './arrange-commands.ts';
export * from './clipboard-commands.ts';
export * from './invoker.ts';
export * from './copies.ts';
