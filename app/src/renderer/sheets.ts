const SHEETS = 'sheets';

/** Settles when a picture has loaded, or can't be had. */
const arrival = (picture: Element): Promise<void> =>
  new Promise((resolve) => {
    for (const outcome of ['load', 'error'])
      picture.addEventListener(outcome, () => resolve(), { once: true });
  });

/** Addresses of the pictures that the sheets share. */
let shared: string[] = [];

const asFile = async (address: string): Promise<string> =>
  URL.createObjectURL(await (await fetch(address)).blob());

/** Puts the picture in place that an element names as "#picture-0" or so. */
function placeShared(element: Element): void {
  for (const { name, value } of element.attributes) {
    const [, index] = /^#picture-(\d+)$/.exec(value) ?? [];
    if (index) element.setAttribute(name, shared[Number(index)]!);
  }
}

/** Takes the sheets away that the page shows. */
export function hideSheets(): void {
  for (const address of shared.splice(0)) URL.revokeObjectURL(address);
  for (const part of document.querySelectorAll(`[data-part=${SHEETS}]`)) part.remove();
}

/**
 * Shows a document of printed sheets in place of the drawing, ready to be printed or captured: its pictures have arrived.
 * Nothing in it runs: this page takes no scripts but its own.
 */
export async function showSheets(html: string, pictures: string[] = []): Promise<void> {
  hideSheets();
  shared = await Promise.all(pictures.map(asFile));
  document.getElementById('stage')!.hidden = true;
  const sheets = new DOMParser().parseFromString(html, 'text/html');
  const style = document.createElement('style');
  style.textContent = [...sheets.querySelectorAll('head style')].map((rules) => rules.textContent).join('\n');
  const body = document.createElement('div');
  body.append(...sheets.body.childNodes);
  for (const part of [style, body]) part.dataset.part = SHEETS;
  const elements = [...body.querySelectorAll('image[*|href], img[src]')];
  elements.forEach(placeShared);
  const arrivals = elements.map(arrival);
  document.title = sheets.title;
  document.head.append(style);
  document.body.append(body);
  await Promise.all(arrivals);
}

/** Loads every font that the page declares: one that no text has used yet would be missing in a print. */
export async function loadFonts(): Promise<void> {
  await Promise.allSettled([...document.fonts].map((face) => face.load()));
  await document.fonts.ready;
}

/** Settles when what the page shows has been painted. */
export const nextFrames = (): Promise<void> =>
  new Promise((resolve) => requestAnimationFrame(() => requestAnimationFrame(() => resolve())));
