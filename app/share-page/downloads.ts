import { pdfPageInches, type ResolvedDocument } from '@vantelle/design-format';
import {
  readOptions,
  type FileRequest,
  type ImageExport,
  type PdfExport,
  type VideoExport,
  type WrittenExport,
} from '@vantelle/host-bridge';
import { stampDpi } from '../exports/stamp-dpi.ts';
import {
  pagePictures,
  pdfResolution,
  pictureSize,
  type PagePicture,
  type PictureWish,
} from './page-pictures.ts';
import { picturePdf } from './picture-pdf.ts';
import type { Run } from './running-download.ts';
import { makeVideo } from './video.ts';

/** Between files: browsers drop downloads that come all at once. */
const PAUSE_MS = 300;

/** Hands a file to the browser, which saves it where the person keeps such files. */
function download(name: string, file: Blob): void {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(file);
  link.download = name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
}

const fileName = ({ name }: ResolvedDocument): string =>
  name.replace(/[\\/:*?"<>|\p{Cc}]+/gu, '-').trim() || 'design';

function pictures(format: 'png' | 'jpeg', extension: string) {
  return async (
    doc: ResolvedDocument,
    request: FileRequest,
    run: Run,
  ): Promise<Omit<ImageExport, 'outDir'>> => {
    const wish: PictureWish = { ...readOptions(format, request), format };
    const files: string[] = [];
    const pages: ImageExport['pages'] = [];
    for await (const { page, width, height, bytes } of pagePictures(doc, wish, run)) {
      if (files.length) await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
      const name = `${fileName(doc)}${doc.pages.length > 1 ? `-p${page}` : ''}.${extension}`;
      const stamped = new Uint8Array(stampDpi(bytes, wish.dpi));
      download(name, new Blob([stamped], { type: `image/${format}` }));
      files.push(name);
      pages.push({ page, width, height, designWidth: width, designHeight: height, bytes: stamped.length });
    }
    return { files, pages, multiplier: pictureSize(doc, wish).multiplier, marks: 0, dpi: wish.dpi ?? null };
  };
}

async function pdf(
  doc: ResolvedDocument,
  { pages }: FileRequest,
  run: Run,
): Promise<Omit<PdfExport, 'outDir'>> {
  const inches = pdfPageInches(doc);
  const drawn: PagePicture[] = [];
  const dpi = pdfResolution(doc);
  const wish: PictureWish = { format: 'jpeg', dpi, scale: (dpi * inches.width) / doc.width, pages };
  for await (const page of pagePictures(doc, wish, run)) drawn.push(page);
  const file = picturePdf(drawn, inches);
  const name = `${fileName(doc)}.pdf`;
  download(name, file);
  return {
    files: [name],
    pages: [],
    bytes: file.size,
    copies: 1,
    rotated: false,
    fill: 'repeat',
    sheets: drawn.length,
    fonts: 0,
    fontNames: [],
    inches,
    sheet: { ...inches, paper: 'the design size' },
    bleed: 0,
    exported: drawn.map(({ page }) => page),
  };
}

async function video(
  doc: ResolvedDocument,
  request: FileRequest,
  run: Run,
): Promise<Omit<VideoExport, 'outDir'>> {
  const { file, facts } = await makeVideo(doc, readOptions('video', request), run);
  const name = `${fileName(doc)}.mp4`;
  download(name, file);
  return { ...facts, files: [name], bytes: file.size };
}

type Maker = (
  doc: ResolvedDocument,
  request: FileRequest,
  run: Run,
) => Promise<Omit<WrittenExport, 'outDir'>>;

/** What this page can make, by the editor's name of the format. */
const MAKERS: Readonly<Record<string, Maker>> = {
  png: pictures('png', 'png'),
  jpeg: pictures('jpeg', 'jpg'),
  pdf,
  video,
};

/** Makes files of a design, and hands them to the browser. */
export async function takeHome(
  doc: ResolvedDocument,
  request: FileRequest,
  run: Run,
): Promise<WrittenExport> {
  const make = MAKERS[request.format];
  if (!make) throw new Error(`This page can’t write “${request.format}” files. Choose another format.`);
  return { ...(await make(doc, request, run)), outDir: '' };
}
