/** The colours that the art shares, so that pieces of different groups go together on one card. */
export const C = {
  red: '#e63946',
  coral: '#f28482',
  orange: '#f4a261',
  deep: '#e76f51',
  yellow: '#ffd166',
  gold: '#e9b949',
  warm: '#fff3b0',
  mint: '#7bdcb5',
  teal: '#2a9d8f',
  sea: '#48cae4',
  sky: '#a2d2ff',
  blue: '#4895ef',
  navy: '#1d3557',
  lilac: '#b8a1e3',
  purple: '#7b2cbf',
  pink: '#ffafcc',
  hot: '#ff5d8f',
  green: '#6a994e',
  leaf: '#52b788',
  sand: '#f6d6a8',
  brown: '#9c6644',
  cream: '#fefae0',
  white: '#ffffff',
  silver: '#adb5bd',
  black: '#22223b',
} as const;

/** Outlines, eyes and dark details. */
export const INK = '#2b2d42';

/** The metal of jewellery and fine ornaments. */
export const GOLDEN = '#d4a24c';
export const ANTIQUE_GOLD = '#b08d57';

/** The holidays' own colours: some share a name with those above, but not the value. */
export const HOLIDAY = {
  red: '#e63946',
  darkRed: '#a4161a',
  green: '#2d6a4f',
  lightGreen: '#52b788',
  gold: '#e9b949',
  yellow: '#ffd166',
  orange: '#f77f00',
  brown: '#9c6644',
  darkBrown: '#6f4518',
  cream: '#fefae0',
  white: '#ffffff',
  navy: '#1d3557',
  blue: '#3a86ff',
  pumpkin: '#f4a261',
  pink: '#ffafcc',
  hot: '#ff5d8f',
  lilac: '#cdb4db',
  mint: '#b9fbc0',
  sky: '#a2d2ff',
  purple: '#7b2cbf',
  black: '#22223b',
} as const;
