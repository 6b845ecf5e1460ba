import path from 'node:path';

/** The kinds of files that designs take, by extension, with their content types. */
type Types = Readonly<Record<string, string>>;

export const PICTURE_TYPES: Types = {
  png: 'image/png',
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  webp: 'image/webp',
  gif: 'image/gif',
  svg: 'image/svg+xml',
};

export const CLIP_TYPES: Types = {
  mp4: 'video/mp4',
  webm: 'video/webm',
  mov: 'video/mp4',
  m4v: 'video/mp4',
  gif: 'image/gif',
};

export const SOUND_TYPES: Types = {
  mp3: 'audio/mpeg',
  m4a: 'audio/mp4',
  aac: 'audio/aac',
  wav: 'audio/wav',
  ogg: 'audio/ogg',
  oga: 'audio/ogg',
};

export const FONT_TYPES: ReadonlySet<string> = new Set(['ttf', 'otf', 'woff', 'woff2']);

/** What a file is called where it is saved: a word for the person, and the name of its kind in the dialog. */
export function wordFor(ext: string): { word: string; label: string } {
  const kind = ext.toUpperCase();
  if (FONT_TYPES.has(ext)) return { word: 'font', label: `${kind} font` };
  if (ext in SOUND_TYPES) return { word: 'sound', label: `${kind} sound` };
  if (ext !== 'gif' && ext in CLIP_TYPES) return { word: 'clip', label: `${kind} clip` };
  return { word: 'picture', label: `${kind} image` };
}

/** A file's extension in lower case, without its dot. */
export const extensionOf = (file: string): string => path.extname(file).slice(1).toLowerCase();
