import { isRecord } from '../records.ts';
import type { ElementRecord, Page } from '../types.ts';

/** What a photo frame shows while no photo is in it. */
export const EMPTY_FRAME = '#e6e4ee';

/** Begins the names of frames that say which photo they wait for. */
export const PHOTO_NAME = 'Picture: ';

/** Every other frame of a mosaic is a little darker, so that an empty one shows its parts. */
export function emptyColour(fill: string, odd = false): string {
  const parts = /^#([\da-f]{2})([\da-f]{2})([\da-f]{2})$/i.exec(fill);
  if (!odd || !parts) return fill;
  const darker = parts.slice(1).map((part) => Math.round(parseInt(part, 16) * 0.945));
  return `#${darker.map((part) => part.toString(16).padStart(2, '0')).join('')}`;
}

/** The last one is that of older designs. */
const PLACEHOLDERS: readonly unknown[] = [EMPTY_FRAME, emptyColour(EMPTY_FRAME, true), '#d9d9d9'];

/** Whether a frame's colour only says that a photo is missing. One that a person chose is a part of the design. */
export const isPlaceholder = (fill: unknown): boolean => PLACEHOLDERS.includes(fill);

/** What tells a frame, on a page that is stored or on the board. */
interface Framed {
  type?: string;
  id?: unknown;
  visible?: unknown;
  qtvElementType?: unknown;
  qtvStyles?: unknown;
  qtvCollage?: unknown;
  clipPath?: unknown;
}

/** Whether an element is there to hold a photo. */
export const isPhotoFrame = ({ qtvElementType, qtvStyles, qtvCollage }: Framed): boolean =>
  qtvElementType === 'shape' && (isRecord(qtvCollage) || (isRecord(qtvStyles) && qtvStyles.isFrame === true));

const deep = <Element extends Framed>(elements: readonly Element[]): Element[] =>
  elements.flatMap((element) => [element, ...deep((element as { objects?: Element[] }).objects ?? [])]);

/** The visible frames among these elements that hold no photo; in stored groups, too. */
export function emptyFrames<Element extends Framed>(elements: readonly Element[]): Element[] {
  const all = deep(elements);
  const filled = new Set(all.map(({ clipPath }) => (isRecord(clipPath) ? clipPath.id : undefined)));
  return all.filter(
    (element) => isPhotoFrame(element) && element.visible !== false && !filled.has(element.id),
  );
}

/** A page as it is printed: nobody wants to see there that a photo is missing. */
export function withoutPlaceholders<Shown extends Pick<Page, 'elements'>>(page: Shown): Shown {
  const hidden = new Set(emptyFrames(page.elements).filter(({ fill }) => isPlaceholder(fill)));
  if (!hidden.size) return page;
  const show = (element: ElementRecord): ElementRecord => {
    if (hidden.has(element)) return { ...element, visible: false };
    return element.objects ? { ...element, objects: element.objects.map(show) } : element;
  };
  return { ...page, elements: page.elements.map(show) };
}
