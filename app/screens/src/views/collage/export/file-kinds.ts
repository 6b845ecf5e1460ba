import { MOST_PICTURE_PIXELS, pictureSize } from '@vantelle/canvas-engine/collage/index';
import { videoSize, type Size } from '@vantelle/design-format';
import {
  COLLAGE_PRINT_DPI,
  pageIndex,
  printSizeOf,
  type CollageProject,
} from '@vantelle/design-format/collage/index';
import type { FileRequest, ImageExport, VideoExport, WrittenExport } from '@vantelle/host-bridge';
import { withArticle } from '../../../controls/words-and-numbers/with-article.ts';
import { codecNote } from '../../../shared/studio/studio-export.ts';

/** What a person has chosen for the file. */
export interface FileWishes {
  /** Pixels of the picture to a collage pixel. */
  scale: number;
  /** From 0 to 1, for JPG. */
  quality: number;
  /** Pixels of the video's shorter side. */
  shortSide: number;
}

/** A kind of file that a collage can be saved as. */
export interface FileKind {
  id: string;
  name: string;
  what: string;
  /** It shows only the page that is open, in a size of choice. */
  isPicture?: true;
  /** What is in the picture. */
  note?: string;
  request(collage: CollageProject, wishes: FileWishes): FileRequest;
  said(written: WrittenExport): string;
}

/** Pictures of sizes for printing tell their resolution, so that other programs print them as large as they are meant. */
function sizeOf(collage: CollageProject, scale: number): { dpi: number } | { scale: number } {
  return printSizeOf(collage) ? { dpi: COLLAGE_PRINT_DPI * scale } : { scale };
}

const picture = (
  id: string,
  name: string,
  what: string,
  more: (wishes: FileWishes) => FileRequest,
): FileKind => ({
  id,
  name,
  what,
  isPicture: true,
  note: id === 'clear' ? 'Only what lies on the page, without its background.' : 'The page as it looks here.',
  request: (collage, wishes) => ({
    ...more(wishes),
    ...sizeOf(collage, wishes.scale),
    pages: `${pageIndex(collage) + 1}`,
  }),
  said(written) {
    const { width, height } = (written as ImageExport).pages[0]!;
    return `Saved ${width} × ${height} ${name}.`;
  },
});

export const FILE_KINDS: readonly FileKind[] = [
  picture('png', 'PNG', 'Sharpest', () => ({ format: 'png' })),
  picture('jpg', 'JPG', 'Smaller file', ({ quality }) => ({ format: 'jpeg', quality })),
  picture('clear', 'PNG', 'Transparent', () => ({ format: 'png', transparent: true })),
  {
    id: 'pdf',
    name: 'PDF',
    what: 'To print',
    request: () => ({ format: 'pdf' }),
    said: () => 'Saved a PDF.',
  },
  {
    id: 'mp4',
    name: 'MP4',
    what: 'Video',
    request: (_collage, { shortSide }) => ({ format: 'video', shortSide, fps: 30 }),
    said(written) {
      const video = written as VideoExport;
      const size = `${video.width} × ${video.height}`;
      return `Saved ${withArticle(`${Math.round(video.seconds)}-second MP4`)}, ${size}.${codecNote(video)}`;
    },
  },
];

/** The host writes no longer ones. */
const LONGEST_SIDE = 20_000;

interface PictureChoice extends Size {
  scale: number;
  /** Only pictures of sizes for printing have a resolution. */
  dpi?: number;
}

/** The sizes in which a collage can be saved as a picture. */
export const pictureSizes = (collage: CollageProject): PictureChoice[] =>
  [1, 2, 3]
    .map((scale) => ({ scale, ...pictureSize(collage, scale), ...sizeOf(collage, scale) }))
    .filter(
      ({ width, height }) => width * height <= MOST_PICTURE_PIXELS && Math.max(width, height) <= LONGEST_SIDE,
    );

/** The sizes of the video, by the pixels of their shorter side. */
export const videoSizes = (collage: Size): { shortSide: number; name: string }[] =>
  [720, 1080, 2160].map((shortSide) => {
    const { width, height } = videoSize(collage, shortSide);
    return { shortSide, name: `${shortSide}p · ${width} × ${height} px` };
  });
