import { cleanSvg } from './clean-svg.ts';
import { isDrawing } from './picture-files.ts';

const XLINK = 'http://www.w3.org/1999/xlink';

/** What may show at another moment, or where the drawing stands on another ground, stays whole. */
const CHANGES = /<(?:animate|set|script|foreignObject|switch)|@keyframes|@media|animation|transition|:hover/i;

/** Rules that count elements, or look at those beside them, would hold for others once one is gone. */
const COUNTS = /:(?:nth|first|last|only|empty|has|not)|<style[^>]*>[^<]*[+~]/i;

/** What is drawn only where something else asks for it. */
const STORED = 'defs, symbol, clipPath, mask, pattern, marker, linearGradient, radialGradient, filter, style';

const isNamed = (element: Element, text: string): boolean =>
  [element, ...element.querySelectorAll('[id]')].some(({ id }) => id && text.includes(`#${id}`));

const isEmpty = (element: Element): boolean =>
  element.localName === 'g' && !element.childElementCount && !element.id;

/** Takes out what a drawing's own rules hide: layers that were switched off, and their words. */
function leaveOutHidden(root: SVGSVGElement, text: string): boolean {
  const hidden = [...root.querySelectorAll<SVGElement>('*')].filter((element) => {
    if (element.closest(STORED)) return false;
    const { display, opacity, visibility } = getComputedStyle(element);
    const isBlank = visibility !== 'visible' && !element.childElementCount;
    return display === 'none' || Number(opacity) === 0 || isBlank;
  });
  const unseen = hidden.filter((element) => !isNamed(element, text));
  for (const element of unseen) {
    const group = element.parentElement;
    element.remove();
    if (group && isEmpty(group)) group.remove();
  }
  return unseen.length > 0;
}

/** A drawing without what it hides; null where nothing is hidden, and where that can't be told. */
export function shownDrawing(text: string): string | null {
  if (CHANGES.test(text) || COUNTS.test(text)) return null;
  const root = cleanSvg(text);
  // Its rules hold for it alone there, as where it is a picture.
  const room = document.createElement('div');
  room.attachShadow({ mode: 'closed' }).append(root);
  document.body.append(room);
  try {
    return leaveOutHidden(root, text) ? new XMLSerializer().serializeToString(root) : null;
  } finally {
    room.remove();
  }
}

/** Puts drawings that hide something into a page in the form that shows, in place of their whole files. */
export async function embedShownDrawings(root: SVGSVGElement): Promise<void> {
  const shown = new Map<string, Promise<string | null>>();
  const read = async (address: string): Promise<string | null> => {
    const answer = await fetch(address);
    const drawing = answer.ok ? shownDrawing(await answer.text()) : null;
    return drawing && `data:image/svg+xml;base64,${new TextEncoder().encode(drawing).toBase64()}`;
  };
  const place = async (image: Element): Promise<void> => {
    const address = image.getAttribute('xlink:href') ?? '';
    if (!isDrawing(address)) return;
    const reading = shown.get(address) ?? read(address).catch(() => null);
    shown.set(address, reading);
    const file = await reading;
    if (file) image.setAttributeNS(XLINK, 'xlink:href', file);
  };
  await Promise.all([...root.querySelectorAll('image, feImage')].map(place));
}
