import path from 'node:path';
import { exportDesignImages, imageFiles, type ImageRequest } from '../../exports/export-images.ts';
import { numberIn, textIn, toFile, type ExportFormat, type ExportJob } from './export-format.ts';

/** A format that writes each page into a picture of its own. */
function pictures(format: ImageRequest['format'], extension: string, label: string): ExportFormat {
  const requestOf = ({ doc, file, options }: ExportJob): ImageRequest => ({
    doc,
    outDir: path.dirname(file),
    baseName: path.basename(file, path.extname(file)),
    format,
    dpi: numberIn(options.dpi),
    scale: numberIn(options.scale),
    quality: numberIn(options.quality),
    pages: textIn(options.pages),
    transparent: options.transparent === true,
    cropMarks: options.cropMarks === true,
  });
  return toFile({
    extension,
    label,
    of: 'pictures',
    files: (job) => imageFiles(requestOf(job)),
    write: (job) => exportDesignImages(job.desktop, requestOf(job)),
  });
}

export const png = pictures('png', 'png', 'PNG image');
export const jpeg = pictures('jpeg', 'jpg', 'JPEG image');
