/** Asks for a design to show on products; `given` is its heading. */
export const DESIGN_CHOOSER = async () => (await import('./design-chooser.dialog.ts')).DesignChooser;
