/** How much a link may carry, document and files together. */
export const SHARE_PACKAGE_BYTES = 40 * 1024 * 1024;

/** How large a whole design may be for a link. */
export const SHARE_DESIGN_LIMITS = {
  pages: 50,
  elementsPerPage: 1000,
  /** Pixels of a side. */
  side: 20_000,
  /** Lists and records within one another. */
  depth: 40,
  /** Records, lists, texts, numbers and flags, each counted once. */
  nodes: 400_000,
  stringLength: 2_000_000,
  titleLength: 120,
  files: 600,
  fonts: 60,
} as const;

/** How large a link with chosen items may be: a phone's browser draws it. */
export const SHARE_LIMITS = {
  pages: 6,
  /** Pixels of a page's side, and of a whole page. */
  maxSide: 4096,
  maxPixels: 16_000_000,
  /** On one page. */
  fieldsPerPage: 20,
  slotsPerPage: 6,
  shapesPerPage: 20,
  layersPerPage: 200,
  fonts: 8,
  /** Letters of a text. */
  fieldLength: 500,
  previewSide: 1400,
  backgroundBytes: 8 * 1024 * 1024,
  previewBytes: 1.5 * 1024 * 1024,
  fontBytes: 2 * 1024 * 1024,
  /** One picture that was cut out of a page. */
  slotDefaultBytes: 2 * 1024 * 1024,
} as const;
