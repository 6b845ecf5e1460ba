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
