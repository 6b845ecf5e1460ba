export { PrintifyConnection } from './printify-connection.component.ts';

/** The dialog with the person's settings. */
export const SETTINGS = async () => (await import('./settings-dialog.component.ts')).SettingsDialog;
