import type { Size } from '@vantelle/design-format';
import { shareHost } from '../shell/index.ts';

/** Air round the page, and the strip below it where bars of the selection find room. */
const AROUND = 64;
const BELOW = shareHost ? 0 : 52;

/** What stands round the board while it isn't on screen yet: a panel on each side, the header, the tabs and the page bar. */
const PANELS = 240 + 240;
const BARS = 48 + 33 + 44;

/** The zoom at which the whole page fits into the room; never above 1, since pages for print are several screens wide. */
export function fittedZoom(page: Size, room: Size): number {
  const zoom = Math.min((room.width - AROUND) / page.width, (room.height - AROUND - BELOW) / page.height, 1);
  return zoom > 0 ? zoom : 1;
}

/** The room that the board has for a page; estimated while it isn't on screen yet. */
export function boardRoom(): Size {
  const board = document.querySelector('pellu-canvas')?.getBoundingClientRect();
  return {
    width: board?.width || window.innerWidth - PANELS,
    height: board?.height || window.innerHeight - BARS,
  };
}
