/** The earlier states of the template that is open, to go back to one of them. */
export const VERSION_HISTORY = async () => (await import('./version-history.dialog.ts')).OpenHistory;
