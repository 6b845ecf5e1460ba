/** By extension: the service sends what it doesn't know as plain bytes, and browsers draw no SVG like that. */
const TYPES: Readonly<Record<string, string>> = {
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  png: 'image/png',
  webp: 'image/webp',
  gif: 'image/gif',
  svg: 'image/svg+xml',
  avif: 'image/avif',
  bmp: 'image/bmp',
  woff2: 'font/woff2',
  woff: 'font/woff',
  ttf: 'font/ttf',
  otf: 'font/otf',
  mp3: 'audio/mpeg',
  m4a: 'audio/mp4',
  aac: 'audio/aac',
  wav: 'audio/wav',
  ogg: 'audio/ogg',
  mp4: 'video/mp4',
  webm: 'video/webm',
  mov: 'video/quicktime',
  m4v: 'video/mp4',
};

/** Letters and digits at the end of a name, so that it can be part of an address. */
export const extensionOf = (name: string): string => /[a-z0-9]*$/i.exec(name)![0].toLowerCase();

export const typeOf = (name: string): string => TYPES[extensionOf(name)] ?? 'application/octet-stream';
