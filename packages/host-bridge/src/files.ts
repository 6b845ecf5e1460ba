/** A font of the library. */
export interface LibraryFont {
  /** The managed font id that documents name. */
  family: string;
  name: string;
  url: string;
  source?: string;
  tags?: string[];
}

export type FileChannels = {
  'fonts:list': () => LibraryFont[];
};

export const fileOperations = { listFonts: 'fonts:list' } as const;
