/**
 * Hex colours for the gradient group: three single shades, then lists of stops that the drawing
 * functions spread into grad. The order in a list is the order of the blend.
 */
export const INK = '#1d1d26';
export const WHITE = '#ffffff';
export const GREY = '#5c5f6b';

/** The colours that letters run through, in order. */
export const SUNSET = ['#f0445a', '#f08a24'];
export const OCEAN = ['#1e6fd9', '#18a0c8'];
export const VIOLET = ['#6a11cb', '#d83fd0'];
export const FIRE = ['#e52d27', '#ee7d0a'];
export const MINT = ['#0f8b80', '#37a84a'];
export const CANDY = ['#f5487f', '#6b6bf5'];
/**
 * The same brown at both ends keeps the lighter gold in the middle of the blend.
 */
export const GOLD = ['#8a5d10', '#cf9d2c', '#8a5d10'];
export const NIGHT = ['#0f2027', '#2c5364'];
export const BERRY = ['#8e2de2', '#ff4b8b'];
export const LIME = ['#1b8a3c', '#86ad1c'];
export const RAINBOW = ['#e53935', '#f57c00', '#d9a300', '#43a047', '#1e88e5', '#8e24aa'];
export const PEACH = ['#e96443', '#904e95'];
export const CORAL = ['#ff6a3d', '#ff2e63'];
export const TEAL = ['#136a8a', '#267871'];
/** For letters on dark grounds. */
export const AURORA = ['#4fe3b0', '#5db4ff', '#d58cff'];
export const NEON = ['#ff5fa2', '#ffc14d'];
export const ICE = ['#e9f3ff', '#8fb8e8'];
