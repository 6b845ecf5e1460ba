import type { Size } from '@vantelle/design-format';
import { shareHost } from '../../../services/host/share-host.ts';

/** Air round the page, and the strip below it where bars of the selection find room. */
const AROUND = 64;
const BELOW = shareHost ? 0 : 52;

/** What stands round the board while it isn't on screen yet: a panel on each side, the header, the tabs and the page bar. */
const PANELS = 240 + 240;
const BARS = 48 + 33 + 44;

/** The zoom at which the whole page fits into the room, as long as it isn't above `most`. */
export function fittedZoom(page: Size, room: Size, most = 1): number {
  const beside = (room.width - AROUND) / page.width;
  const zoom = Math.min(beside, (room.height - AROUND - BELOW) / page.height, most);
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
