export { SettingsDialog } from './settings-dialog.component.ts';
export { PrintifyConnection } from './printify-connection.component.ts';
