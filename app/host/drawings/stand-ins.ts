import type { DrawnFile } from '../../export-page/drawn-file.ts';

type Size = Pick<DrawnFile, 'width' | 'height' | 'isStated'>;

/** A file of the same size that shows something else. */
const standIn = ({ width, height, isStated }: Size, body: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" ${isStated ? `width="${width}" height="${height}" ` : ''}viewBox="0 0 ${width} ${height}">${body}</svg>`;

/** A drawing that shows its own bitmap. */
export const asBitmap = (drawn: Size & Pick<DrawnFile, 'picture'>): string =>
  standIn(
    drawn,
    `<image width="${drawn.width}" height="${drawn.height}" preserveAspectRatio="none" href="${drawn.picture}"/>`,
  );

const GROUND = '<rect width="400" height="300" fill="#e8e8ec"/>';
const SIZE: Size = { width: 400, height: 300, isStated: false };

const saying = (words: string): string =>
  `<text x="200" y="155" text-anchor="middle" font-family="sans-serif" font-size="20" fill="#55555f">${words}</text>`;

/** What pages show of a drawing that came with a design and can't be drawn. */
export const REFUSAL = standIn(SIZE, GROUND + saying('This drawing takes too long to show'));

/** What the window shows of a picture of which no smaller copy can be made. */
export const tooLarge = (size: Size): string =>
  standIn(
    size,
    `<rect width="100%" height="100%" fill="#e8e8ec"/><svg viewBox="0 0 400 300">${saying('This picture is too large to show')}</svg>`,
  );

/** What lists show of a drawing without a picture. */
export const TILE = standIn(
  SIZE,
  `${GROUND}<path fill="#b4b4be" d="M110 220l65-90 45 60 25-30 45 60z"/><circle cx="255" cy="105" r="18" fill="#b4b4be"/>`,
);
