export { SaveAsDialog, type SaveAsChoice } from './save-as-dialog.component.ts';
