/** A file's name with its extension, which many names have already. */
export const withExtension = (name: string, ext: string): string => `${withoutExtension(name, ext)}.${ext}`;

export const withoutExtension = (name: string, ext: string): string =>
  name.toLowerCase().endsWith(`.${ext.toLowerCase()}`) ? name.slice(0, -ext.length - 1) : name;

/** What a file is called: as its first design when it has no name of its own. */
export const labelOf = (
  { name, designs }: { name: string | null; designs: readonly string[] },
  otherwise = 'picture',
): string => name || designs[0] || otherwise;

/** The words for the kinds of stored files: one of them inside a sentence, several at its beginning. */
export const FILE_WORDS = {
  picture: { one: 'picture', many: 'Pictures' },
  clip: { one: 'clip', many: 'Clips' },
  track: { one: 'track', many: 'Tracks' },
  shape: { one: 'shape', many: 'Shapes' },
  font: { one: 'font', many: 'Fonts' },
  file: { one: 'file', many: 'Files' },
} as const;

export type FileWord = keyof typeof FILE_WORDS;
