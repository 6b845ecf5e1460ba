/** How browsers and services call the kinds of files, by extension. */
const TYPES = {
  png: 'image/png',
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  webp: 'image/webp',
  gif: 'image/gif',
  svg: 'image/svg+xml',
  avif: 'image/avif',
  bmp: 'image/bmp',

  mp4: 'video/mp4',
  m4v: 'video/mp4',
  webm: 'video/webm',
  mov: 'video/quicktime',

  mp3: 'audio/mpeg',
  m4a: 'audio/mp4',
  aac: 'audio/aac',
  wav: 'audio/wav',
  ogg: 'audio/ogg',
  oga: 'audio/ogg',

  ttf: 'font/ttf',
  otf: 'font/otf',
  woff: 'font/woff',
  woff2: 'font/woff2',

  json: 'application/json',
  pdf: 'application/pdf',
  wasm: 'application/wasm',
  css: 'text/css; charset=utf-8',
  js: 'text/javascript; charset=utf-8',
  mjs: 'text/javascript; charset=utf-8',
  html: 'text/html; charset=utf-8',
} as const;

export type FileExtension = keyof typeof TYPES;

/** What stands after the last dot of a file's name or address, in small letters; nothing but letters and digits count. */
export const extensionOf = (name: string): string => /\.([a-z0-9]+)$/i.exec(name)?.[1]!.toLowerCase() ?? '';

/** The type of a file by its name, its address or its extension alone. */
export function fileType(name: string): string {
  const extension = extensionOf(`.${name}`);
  return Object.hasOwn(TYPES, extension) ? TYPES[extension as FileExtension] : 'application/octet-stream';
}

/** Some kinds of files with their types. */
export const fileTypes = (...extensions: readonly FileExtension[]): Readonly<Record<string, string>> =>
  Object.fromEntries(extensions.map((extension) => [extension, TYPES[extension]]));
