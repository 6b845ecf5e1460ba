import { pageSize } from '@vantelle/canvas-engine';
import type { OpenPage } from '../../page/open-page.ts';
import { GuideLines } from '../../page/sheet/guides.ts';
import type { Place } from '../board.ts';

/** Screen pixels within which the pointer points at the line. */
const REACH = 4;

const WHAT = 'Bleed: let photos and colours reach this line. The print is cut at the page’s edge.';

/** What is said of the line round the page while the pointer is on it; empty elsewhere. */
export function bleedTip(page: OpenPage, { x, y }: Place): string {
  const { canvas } = page;
  const { guides, bleedPx } = page.use(GuideLines);
  const bleed = bleedPx();
  if (!canvas || !bleed || !guides().show) return '';
  const { width, height } = pageSize(canvas);
  const outside = Math.max(-x, x - width, -y, y - height);
  return Math.abs(outside - bleed) * canvas.getZoom() <= REACH ? WHAT : '';
}
