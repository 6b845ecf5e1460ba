import { createHmac, randomBytes } from 'node:crypto';

/** What each kind of file is sent as; everything else goes as plain bytes. */
const TYPES: Readonly<Record<string, string>> = {
  json: 'application/json',
  jpg: 'image/jpeg',
  png: 'image/png',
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

export const typeOf = (name: string): string =>
  TYPES[name.slice(name.lastIndexOf('.') + 1)] ?? 'application/octet-stream';

const KEY = randomBytes(32);

const signatureOf = (place: string, size: string): string =>
  createHmac('sha256', KEY)
    .update(JSON.stringify([place, size]))
    .digest('base64url');

/** An address that takes one file of this size. */
export const uploadAddress = (base: string, place: string, size: number): string =>
  `${base}/upload/${place}?size=${size}&signature=${signatureOf(place, String(size))}`;

/** The place and size that an upload address was signed for; null for any other address. */
export function signedPlace({ pathname, searchParams }: URL): { place: string; size: number } | null {
  const place = pathname.slice('/upload/'.length);
  const size = searchParams.get('size') ?? '';
  return signatureOf(place, size) === searchParams.get('signature') ? { place, size: Number(size) } : null;
}
