import { execFile } from 'node:child_process';
import { promisify } from 'node:util';
import sharp from 'sharp';

const GHOSTSCRIPT = ['gs', '-q', '-dBATCH', '-dNOPAUSE', '-dSAFER', '-dLastPage=1'] as const;

type Arguments = (pdf: string, picture: string, dpi?: number) => readonly [program: string, ...string[]];

/** The programs that print shops, browsers and Linux desktops show PDFs with, by what they are built on. */
const PROGRAMS: Readonly<Record<string, Arguments>> = {
  poppler: (pdf, picture, dpi = 300) => ['pdftoppm', '-r', `${dpi}`, '-png', '-singlefile', pdf, picture],
  mupdf: (pdf, picture, dpi = 300) => ['mutool', 'draw', '-r', `${dpi}`, '-o', `${picture}.png`, pdf, '1'],
  // It thickens what is painted with a gradient by a dot.
  ghostscript: (pdf, picture, dpi = 600) => [
    ...GHOSTSCRIPT,
    ...[`-r${dpi}`, '-sDEVICE=png16m', `-sOutputFile=${picture}.png`, pdf],
  ],
};

export const PDF_PROGRAMS = Object.keys(PROGRAMS);

/** Draws a document's first page beside it, and answers the PNG file. */
export async function drawPdf(program: string, pdf: string, dpi?: number): Promise<string> {
  const picture = pdf.replace(/\.pdf$/, `-${[program, dpi].join('')}`);
  const [command, ...given] = PROGRAMS[program]!(pdf, picture, dpi);
  await promisify(execFile)(command, given);
  return `${picture}.png`;
}

const DOTS = 3;

/** The colours of a picture file on white, small and soft: programs place an edge up to half a dot apart. */
const softened = (file: string, width: number, height: number): Promise<Buffer> =>
  sharp(file)
    .flatten({ background: '#fff' })
    .resize(width, height, { fit: 'fill', kernel: 'cubic' })
    .blur(0.8)
    .raw()
    .toBuffer();

/** How far apart the colours of a drawn PDF are from a picture of the same page with 300 dots to the inch. */
export interface Difference {
  /** In steps of a hundredth of an inch. */
  width: number;
  height: number;
  /** 0 to 255, row by row. */
  apart: Uint8Array;
}

export async function differenceBetween(picture: string, drawnPdf: string): Promise<Difference> {
  const whole = await sharp(picture).metadata();
  const width = Math.round(whole.width / DOTS);
  const height = Math.round(whole.height / DOTS);
  const [one, other] = await Promise.all([picture, drawnPdf].map((file) => softened(file, width, height)));
  const apart = new Uint8Array(width * height);
  one!.forEach((value, at) => {
    const place = Math.floor(at / 3);
    apart[place] = Math.max(apart[place]!, Math.abs(value - other![at]!));
  });
  return { width, height, apart };
}

/** From here on, two colours pass for different. */
export const CLEARLY = 60;
