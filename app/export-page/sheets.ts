import { hideSheetFonts, showSheetFonts } from './sheet-fonts.ts';
import { placePictures } from './sheet-pictures.ts';

const SHEETS = 'sheets';

/** Takes the sheets away that the page shows. */
export function hideSheets(): void {
  for (const part of document.querySelectorAll(`[data-part=${SHEETS}]`)) part.remove();
  hideSheetFonts();
}

/** A document of sheets as the host sends it. */
export interface PrintedSheets {
  html: string;
  /** Data addresses that the document names as "#picture-0" and so on. */
  pictures: string[];
}

/**
 * Shows a document of printed sheets in place of the drawing, ready to be printed or captured: its pictures have arrived.
 * Nothing in it runs: this page takes no scripts but its own.
 */
export async function showSheets({ html, pictures }: PrintedSheets): Promise<void> {
  hideSheets();
  document.getElementById('stage')!.hidden = true;
  const sheets = new DOMParser().parseFromString(html, 'text/html');
  const style = document.createElement('style');
  style.textContent = [...sheets.querySelectorAll('head style')].map((rules) => rules.textContent).join('\n');
  const body = document.createElement('div');
  body.append(...sheets.body.childNodes);
  for (const part of [style, body]) part.dataset.part = SHEETS;
  const arrivals = await placePictures(body, pictures);
  document.title = sheets.title;
  document.head.append(style);
  document.body.append(body);
  await Promise.all([...arrivals, showSheetFonts(style)]);
}

/** Loads every font that the page declares: one that no text has used yet would be missing in a print. */
export async function loadFonts(): Promise<void> {
  await Promise.allSettled([...document.fonts].map((face) => face.load()));
  await document.fonts.ready;
}
