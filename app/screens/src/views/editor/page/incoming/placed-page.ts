import type { Page } from '@vantelle/design-format';
import { clamp } from '../../../../controls/words-and-numbers/rounding.ts';
import { resizePage, type PageContent, type PixelSize } from '../../../../services/open-work/page-edits.ts';

/** A page as it was when something was placed on it, in the size that its design had. */
export interface PlacedPage {
  id: string;
  content: PageContent;
  size: PixelSize;
}

/** How far apart two numbers may be that stand for the same: a scale or an opacity far less than a length in pixels. */
const tolerance = (value: number): number => clamp(Math.abs(value) / 1000, 0.001, 0.1);

function isAlike(one: unknown, other: unknown): boolean {
  if (typeof one === 'number' && typeof other === 'number') return Math.abs(one - other) <= tolerance(one);
  if (typeof one !== 'object' || typeof other !== 'object' || !one || !other) return one === other;
  const [fields, others] = [new Map(Object.entries(one)), new Map(Object.entries(other))];
  return (
    fields.size === others.size && fields.entries().every(([key, value]) => isAlike(value, others.get(key)))
  );
}

/** Whether the page still shows the same, also where its design has taken another size since. */
export function isAsPlaced({ content, size }: PlacedPage, now: PageContent, to: PixelSize): boolean {
  const then = resizePage({ ...content, page_num: 1 } as Page, size, to);
  const shown = ({ elements, background, backgroundImage }: PageContent) => [
    elements,
    background,
    backgroundImage,
  ];
  return isAlike(shown(then), shown(now));
}
