import type { LibraryMedia, LibraryPicture, PlatformBridge } from '@vantelle/host-bridge';
import type { FileShelf, ShelfFile } from '../../../shared/files/index.ts';

export type ChosenKind = 'audio' | 'picture';
export type OfferedFile = LibraryPicture | LibraryMedia;

const isClip = (file: ShelfFile): boolean => 'mime' in file || ('ext' in file && file.ext === 'gif');

const EVERYTHING = { value: 'all', label: 'All', hint: 'Everything', keeps: () => true } as const;

const PICTURE_FILTERS = [
  EVERYTHING,
  {
    value: 'photos',
    label: 'Photos',
    hint: 'Photos',
    keeps: (file: ShelfFile) => !isClip(file),
    none: 'No photos in your Assets yet.',
  },
  {
    value: 'clips',
    label: 'Clips and GIFs',
    hint: 'Clips and GIFs',
    keeps: isClip,
    none: 'No clips or GIFs in your Assets yet.',
  },
];

/** The library's clips, then its pictures; a file in both lists is a clip. */
async function clipsAndPictures({ listClips, listPictures }: PlatformBridge): Promise<OfferedFile[]> {
  const [clips = [], pictures = []] = await Promise.all([listClips?.(), listPictures?.()]);
  const known = new Set(clips.map(({ hash }) => hash));
  return [...clips, ...pictures.filter(({ hash }) => !known.has(hash))];
}

/** What of the library a person can take into a video. */
export const libraryFace = (platform: PlatformBridge, kind: ChosenKind): FileShelf<OfferedFile>['face'] =>
  kind === 'audio'
    ? { kind: 'track', read: platform.listMusic, filters: [EVERYTHING], empty: '' }
    : { kind: 'clip', read: () => clipsAndPictures(platform), filters: PICTURE_FILTERS, empty: '' };
