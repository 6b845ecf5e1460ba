import { fileTypes } from '@vantelle/design-format/files/file-types';

// The kinds of files that designs take, by extension, with their content types.
export const PICTURE_TYPES = fileTypes('png', 'jpg', 'jpeg', 'webp', 'gif', 'svg');
export const CLIP_TYPES = fileTypes('mp4', 'webm', 'mov', 'm4v', 'gif');
export const SOUND_TYPES = fileTypes('mp3', 'm4a', 'aac', 'wav', 'ogg', 'oga');
export const FONT_TYPES: ReadonlySet<string> = new Set(['ttf', 'otf', 'woff', 'woff2']);

/** What a file is called where it is saved: a word for the person, and the name of its kind in the dialog. */
export function wordFor(ext: string): { word: string; label: string } {
  const kind = ext.toUpperCase();
  if (FONT_TYPES.has(ext)) return { word: 'font', label: `${kind} font` };
  if (ext in SOUND_TYPES) return { word: 'sound', label: `${kind} sound` };
  if (ext !== 'gif' && ext in CLIP_TYPES) return { word: 'clip', label: `${kind} clip` };
  return { word: 'picture', label: `${kind} image` };
}
