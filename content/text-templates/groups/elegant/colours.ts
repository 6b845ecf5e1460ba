/**
 * Shared hex colours, used as defaults and fixed tones by the drawings and as overrides by their
 * designs.
 */
export const INK = '#1c1a17';
export const GOLD = '#a47f2e';
export const ROSE = '#a4616b';
export const NAVY = '#17233b';
export const EMERALD = '#1d4d3f';
export const WINE = '#5e1a2c';
export const GREY = '#77726a';
export const IVORY = '#f7f1e3';
export const NIGHT = '#14171f';
/** Gold letters on dark grounds. */
export const PALE_GOLD = '#d2b16a';
