export * from './actions.ts';
export { AlignToPageCommand, OrderCommand, RotateCommand } from './arrange-commands.ts';
export * from './clipboard-commands.ts';
export * from './copy-of.ts';
export * from './invoker.ts';
