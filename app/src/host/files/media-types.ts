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
