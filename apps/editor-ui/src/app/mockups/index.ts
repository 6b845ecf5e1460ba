/** Asks for a design; `Dialogs.open` shows it. */
export const DESIGN_CHOOSER = async () => (await import('./design-chooser.dialog.ts')).DesignChooser;
