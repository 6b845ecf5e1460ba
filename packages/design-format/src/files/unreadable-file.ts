export type MediaWord = 'picture' | 'photo' | 'clip' | 'sound';

const PRORES = 'a ProRes clip';

/** What nothing here reads though people have it, by extension, or by how a clip or sound is stored. */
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
  apch: PRORES,
  apcn: PRORES,
  apcs: PRORES,
  apco: PRORES,
  ap4h: PRORES,
  ap4x: PRORES,
  avi: 'an AVI clip',
  mkv: 'an MKV clip',
  mpg: 'an MPEG clip',
  mts: 'an AVCHD clip',
  wmv: 'a WMV clip',
  '3gp': 'a 3GP clip',
  alac: 'an Apple Lossless sound',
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

/** Why a clip can't be taken whose pictures no name tells. */
export const unplayableClip = (name: string): string =>
  `${name} has pictures that can’t be read here: save it as ${READABLE.clip.best} and add that`;

/** Why a file can't be taken, with the way out. `kind` is its extension, where its name may say another. */
export function unreadableFile(name: string, wanted: MediaWord, kind = name): string {
  const format = strangeFormat(kind);
  const { best, all } = READABLE[wanted];
  return format
    ? `${name} is ${format}, which can’t be read here: save it as ${best} and add that`
    : `${name} is no ${wanted} that can be read (${all})`;
}

interface Refused {
  name: string;
  why: string;
}

/** Why a file was refused, named once. */
export const refusedWords = ({ name, why }: Refused): string =>
  why.includes(name) ? why : `${name}: ${why}`;

/** More names than these nobody reads. */
const MOST_NAMED = 8;

/** Why several files were refused: each reason once, with the names of all that it holds for. */
export function allRefused(refused: readonly Refused[]): string {
  const alike = new Map<string, [Refused, ...Refused[]]>();
  for (const one of refused) {
    const reason = one.why.replaceAll(one.name, '');
    const others = alike.get(reason);
    if (others) others.push(one);
    else alike.set(reason, [one]);
  }
  const sentences = [...alike.values()].map(([first, ...others]) => {
    const named = others.slice(0, MOST_NAMED).map(({ name }) => name);
    const more = others.length - named.length;
    const rest = named.length
      ? [`The same goes for ${named.join(', ')}${more ? ` and ${more} more` : ''}`]
      : [];
    return [refusedWords(first), ...rest];
  });
  return sentences.flat().join('. ').replaceAll('.. ', '. ');
}
