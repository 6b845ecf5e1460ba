import type { Desktop } from '@vantelle/desktop';
import { firstLook, PageLost } from '../drawings/first-look.ts';

/** What lists show of a font, and most texts. */
const LETTERS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ abcdefghijklmnopqrstuvwxyz 0123456789';

/** TrueType outlines that aren't packed are judged by the library itself, without a page. */
const isPlain = (font: Buffer): boolean => font.readUInt32BE(0) === 0x10000;

const sheetOf = (font: Buffer): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="500" height="50"><style>@font-face{font-family:a;src:url(data:font/ttf;base64,${font.toString('base64')})}</style><text y="30" font-family="a">${LETTERS}</text></svg>`;

/** Refuses a font whose letters a hidden page can't draw in good time: any list that shows it would lock up the window. */
export async function refuseEndlessFont(desktop: Desktop, font: Uint8Array, name: string): Promise<void> {
  const bytes = Buffer.from(font.buffer, font.byteOffset, font.length);
  if (bytes.length < 4 || isPlain(bytes)) return;
  const isEndless = await firstLook(desktop, Buffer.from(sheetOf(bytes))).then(
    ({ times }) => times.small === null,
    (failure: unknown) => failure instanceof PageLost,
  );
  if (isEndless) throw new Error(`${name} has letters that take too long to draw`);
}
