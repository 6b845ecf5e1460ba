import path from 'node:path';
import { exportDesignImages, imageFiles, tellApart, type ImageRequest } from './export-images.ts';
import { toFile, type ExportFormat, type ExportJob } from '../export-format.ts';

/** A format that writes each page into a picture of its own. */
function pictures<Format extends ImageRequest['format']>(
  format: Format,
  extension: string,
  label: string,
): ExportFormat<Format> {
  const requestOf = ({ doc, file, options }: ExportJob<Format>): ImageRequest => ({
    ...options,
    doc,
    outDir: path.dirname(file),
    baseName: path.basename(file, path.extname(file)),
    format,
  });
  return toFile<Format>({
    extension,
    label,
    of: 'pictures',
    tellApart,
    files: (job) => imageFiles(requestOf(job)),
    write: (job) => exportDesignImages(job.desktop, requestOf(job)),
  });
}

export const png = pictures('png', 'png', 'PNG image');
export const jpeg = pictures('jpeg', 'jpg', 'JPEG image');
