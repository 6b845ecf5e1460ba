/**
 * The longest side at which this page filters pictures, in pixels. A photo from a camera has ten times the pixels that a
 * board shows, and filtering them all would stop the window. Pages that make files leave it as it is.
 */
export const filtering = { longestSide: Infinity };
