export type MediaWord = 'picture' | 'photo' | 'clip' | 'sound';

/** What nothing here reads though people have it, by extension. */
const OTHERS: Readonly<Record<string, string>> = {
  heic: 'a HEIC photo',
  heif: 'a HEIC photo',
  avif: 'an AVIF picture',
  tif: 'a TIFF picture',
  tiff: 'a TIFF picture',
  bmp: 'a BMP picture',
  psd: 'a PSD picture',
  dng: 'a raw photo',
  cr2: 'a raw photo',
  cr3: 'a raw photo',
  nef: 'a raw photo',
  arw: 'a raw photo',
  hevc: 'an HEVC clip',
  avi: 'an AVI clip',
  mkv: 'an MKV clip',
  mpg: 'an MPEG clip',
  mts: 'an AVCHD clip',
  wmv: 'a WMV clip',
  '3gp': 'a 3GP clip',
  aif: 'an AIFF sound',
  aiff: 'an AIFF sound',
  amr: 'an AMR sound',
  caf: 'a CAF sound',
  flac: 'a FLAC sound',
  mid: 'a MIDI file',
  wma: 'a WMA sound',
};

const READABLE: Readonly<Record<MediaWord, { best: string; all: string }>> = {
  picture: { best: 'JPEG', all: 'PNG, JPEG, WebP, GIF or SVG' },
  photo: { best: 'JPEG', all: 'PNG, JPEG or WebP' },
  clip: { best: 'MP4 with H.264', all: 'MP4, WebM, MOV, M4V or GIF' },
  sound: { best: 'MP3', all: 'MP3, M4A, AAC, WAV or OGG' },
};

/** What people call a file that they have and nothing here reads; nothing for any other. */
export const strangeFormat = (name: string): string | undefined =>
  OTHERS[name.slice(name.lastIndexOf('.') + 1).toLowerCase()];

/** Why a file can't be taken, with the way out. `kind` is its extension, where its name may say another. */
export function unreadableFile(name: string, wanted: MediaWord, kind = name): string {
  const format = strangeFormat(kind);
  const { best, all } = READABLE[wanted];
  return format
    ? `${name} is ${format}, which can’t be read here: save it as ${best} and add that`
    : `${name} is no ${wanted} that can be read (${all})`;
}

/** Why a file was refused, named once. */
export const refusedWords = ({ name, why }: { name: string; why: string }): string =>
  why.includes(name) ? why : `${name}: ${why}`;
