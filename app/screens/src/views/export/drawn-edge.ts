import { MARK_ZONE } from '@vantelle/design-format';
import type { PdfPreview } from '@vantelle/host-bridge';

/** Printers at home leave about so much of the paper white on each side, in inches. */
const WHITE_EDGE = 0.25;

/** Softened edges and packed photos have white that isn't quite. */
const NEARLY_WHITE = 245;

/**
 * Whether the picture of a sheet shows something where printers at home leave the paper white. Bleed and trim marks are cut off,
 * and may be missing there.
 */
export function reachesEdge(
  picture: HTMLImageElement,
  { sheet, bleed, marks }: Pick<PdfPreview, 'sheet' | 'bleed' | 'marks'>,
): boolean {
  const { naturalWidth: width, naturalHeight: height } = picture;
  const pen = new OffscreenCanvas(width, height).getContext('2d')!;
  const kept = WHITE_EDGE - bleed - (marks ? MARK_ZONE : 0);
  const edge = Math.round((kept * width) / sheet.width);
  pen.fillStyle = '#fff';
  pen.fillRect(0, 0, width, height);
  pen.drawImage(picture, 0, 0);
  pen.fillRect(edge, edge, width - 2 * edge, height - 2 * edge);
  return pen.getImageData(0, 0, width, height).data.some((value) => value < NEARLY_WHITE);
}
