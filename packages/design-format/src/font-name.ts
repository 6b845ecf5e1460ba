/** The full name that a font file gives itself, else its family name, or null when it can't be read. */
export function readFontName(_bytes: Uint8Array): string | null {
  throw new Error('not written yet');
}

/** The characters that a font file draws, as ascending code points, or null when it can't be read. */
export function readFontCharacters(_bytes: Uint8Array): number[] | null {
  throw new Error('not written yet');
}
