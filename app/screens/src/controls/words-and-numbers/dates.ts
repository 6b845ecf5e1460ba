/** How days and moments are written, wherever people read them. */
export const DAY = new Intl.DateTimeFormat('en-US', { dateStyle: 'medium' });
export const MOMENT = new Intl.DateTimeFormat('en-US', { dateStyle: 'medium', timeStyle: 'short' });
