/** Links of this scheme lead into the application. */
export const SCHEME = 'vantelle';
