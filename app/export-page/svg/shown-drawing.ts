import { overlap } from '@vantelle/canvas-engine/lib/boxes';
import { cleanSvg, readSvg } from './clean-svg.ts';
import { moved, reachOf } from './openings.ts';
import { isDrawing } from './picture-files.ts';
import { grown } from './sheet.ts';
import { leaveOutUnused, STORED } from './used-parts.ts';

const XLINK = 'http://www.w3.org/1999/xlink';

/** What may show at another moment, or where the drawing stands on another ground, stays whole. */
const CHANGES = /<(?:animate|set|script|foreignObject|switch)|@keyframes|@media|animation|transition|:hover/i;

/** Rules that count elements, or look at those beside them, would hold for others once one is gone. */
const COUNTS = /:(?:nth|first|last|only|empty|has|not)|<style[^>]*>[^<]*[+~]/i;

/** Remarks in styles, and addresses of other files: a picture reads only what it holds. */
const UNREAD = /\/\*[^]*?(?:\*\/|$)|@import[^;]*;?|(?<=url\()(?!\s*["']?\s*(?:#|data:))[^)]*/gi;

/** Takes out what a drawing says for its author alone, and where it looks for files that no picture reads. */
function leaveOutUnread(root: SVGSVGElement): void {
  for (const style of root.querySelectorAll('style'))
    style.textContent = style.textContent.replace(UNREAD, '');
  for (const element of [root, ...root.querySelectorAll('*')])
    for (const attribute of [...element.attributes]) {
      const isLink = attribute.localName === 'href';
      if (isLink && !/^\s*(?:#|data:)/i.test(attribute.value)) element.removeAttributeNode(attribute);
      else if (!isLink) attribute.value = attribute.value.replace(UNREAD, '');
    }
}

const isNamed = (element: Element, text: string): boolean =>
  [element, ...element.querySelectorAll('[id]')].some(({ id }) => id && text.includes(`#${id}`));

const isEmpty = (element: Element): boolean =>
  element.localName === 'g' && !element.childElementCount && !element.id;

const PAINTED = 'text, image, use, path, rect, circle, ellipse, line, polyline, polygon';

/** What lets an element show elsewhere than where it stands. */
const REACHING = /\b(?:filter|marker)/;

/** How far a sharp corner of an outline may reach, in widths of its line. */
const CORNER = 4;

/** Whether an element lies beside what a drawing shows, which is cut off at its edges. */
function isBeside(element: SVGElement, { x: left, y: top, width, height }: DOMRect): boolean {
  if (!(element instanceof SVGGraphicsElement) || !element.matches(PAINTED)) return false;
  const way = element.getScreenCTM();
  if (!way) return false;
  const line = CORNER * (parseFloat(getComputedStyle(element).strokeWidth) || 0);
  const seen = overlap(
    { left, top, width, height },
    moved(grown(reachOf(element), line), DOMMatrix.fromMatrix(way)),
  );
  return !(seen.width > 0 && seen.height > 0);
}

/** Takes out what nobody sees of a drawing: layers that were switched off, what lies beside it, and their words. */
function leaveOutHidden(root: SVGSVGElement, text: string): void {
  const view = root.getBoundingClientRect();
  const isClosed = !REACHING.test(text);
  const hidden = [...root.querySelectorAll<SVGElement>('*')].filter((element) => {
    if (element.closest(STORED) || element.localName === 'style') return false;
    const { display, opacity, visibility } = getComputedStyle(element);
    const isBlank = visibility !== 'visible' && !element.childElementCount;
    return display === 'none' || Number(opacity) === 0 || isBlank || (isClosed && isBeside(element, view));
  });
  for (const element of hidden.filter((one) => !isNamed(one, text))) {
    const group = element.parentElement;
    element.remove();
    if (group && isEmpty(group)) group.remove();
  }
}

/** Does something with a drawing while its own rules hold for it alone, as where it is a picture. */
function whileShown(root: SVGSVGElement, step: () => void): void {
  const room = document.createElement('div');
  room.attachShadow({ mode: 'closed' }).append(root);
  document.body.append(room);
  try {
    step();
  } finally {
    room.remove();
  }
}

/** A drawing without what nobody sees of it; null where that is nothing. */
export function shownDrawing(text: string): string | null {
  const textOf = (drawing: SVGSVGElement): string => new XMLSerializer().serializeToString(drawing);
  const isFixed = !CHANGES.test(text) && !COUNTS.test(text);
  const root = isFixed ? cleanSvg(text) : readSvg(text);
  const whole = textOf(root);
  leaveOutUnread(root);
  if (isFixed) {
    leaveOutUnused(root);
    const rest = textOf(root);
    whileShown(root, () => leaveOutHidden(root, rest));
  }
  const shown = textOf(root);
  return shown === whole ? null : shown;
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
