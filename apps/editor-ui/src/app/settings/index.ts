export { SettingsDialog } from './settings-dialog.component.ts';
