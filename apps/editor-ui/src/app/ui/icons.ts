/**
 * The line icons: one path each, in a square of 24 units, drawn with round lines 1.8 units wide.
 * A new icon is a new row.
 */
export const ICONS: Readonly<Record<string, string>> = {
  back: 'M19 12H5M11 6l-6 6 6 6',
  caret: 'M6 9.5l6 6 6-6',
  check: 'M5 12.5l4.5 4.5L19 7.5',
  close: 'M6 6l12 12M18 6L6 18',
  plus: 'M12 5v14M5 12h14',
};
