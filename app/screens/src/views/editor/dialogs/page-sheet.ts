/** A picture of every page, to go to one of them. */
export const PAGE_SHEET = async () => (await import('./page-sheet.dialog.ts')).PageSheet;
