export { mergeChanges } from '@vantelle/design-format/merge-changes';
