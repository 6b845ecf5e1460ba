import { clamp } from '../../../../controls/words-and-numbers/rounding.ts';
import type { PixelBox } from '../../page/pixels/picture-crop.ts';

/** The handles of the window, named after the sides that they move; "move" takes it whole. */
export const HANDLES = ['nw', 'n', 'ne', 'e', 'se', 's', 'sw', 'w'] as const;
export type Grip = (typeof HANDLES)[number] | 'move';

interface Size {
  width: number;
  height: number;
}

/** What a window is dragged within, in the same unit as the window. */
export interface Room extends Size {
  /** The shortest side that a window may get. */
  least: Size;
  /** Width by height that the window keeps; null for any. */
  ratio: number | null;
}

/** One dimension of a window after a handle was dragged: it begins or ends elsewhere. */
function stretch(
  start: number,
  length: number,
  way: number,
  grips: [boolean, boolean],
  whole: number,
  least: number,
) {
  const end = start + length;
  // One that is shorter already, as that of a thin picture, gets no longer than it is drawn.
  const shortest = Math.min(least, length);
  const from = grips[0] ? clamp(start + way, 0, end - shortest) : start;
  const to = grips[1] ? clamp(end + way, from + shortest, whole) : end;
  return { from, length: to - from };
}

/** Gives a stretched window its ratio again, as large as there is room; what its handle leaves alone stays. */
function keepRatio(before: PixelBox, after: PixelBox, grip: Grip, room: Room, ratio: number): PixelBox {
  const isUpright = grip === 'n' || grip === 's';
  const isLevel = grip === 'e' || grip === 'w';
  const wanted = isUpright
    ? { width: after.height * ratio, height: after.height }
    : { width: after.width, height: after.width / ratio };
  const right = before.x + before.width;
  const bottom = before.y + before.height;
  const middle = { x: before.x + before.width / 2, y: before.y + before.height / 2 };
  const across = isUpright
    ? 2 * Math.min(middle.x, room.width - middle.x)
    : grip.includes('w')
      ? right
      : room.width - before.x;
  const down = isLevel
    ? 2 * Math.min(middle.y, room.height - middle.y)
    : grip.includes('n')
      ? bottom
      : room.height - before.y;
  const share = Math.min(1, across / wanted.width, down / wanted.height);
  const width = wanted.width * share;
  const height = wanted.height * share;
  return {
    x: isUpright ? middle.x - width / 2 : grip.includes('w') ? right - width : before.x,
    y: isLevel ? middle.y - height / 2 : grip.includes('n') ? bottom - height : before.y,
    width,
    height,
  };
}

/** The window after one of its handles, or all of it, was dragged that far. It never leaves the picture. */
export function dragWindow(before: PixelBox, grip: Grip, dx: number, dy: number, room: Room): PixelBox {
  const { x, y, width, height } = before;
  if (grip === 'move')
    return {
      ...before,
      x: clamp(x + dx, 0, room.width - width),
      y: clamp(y + dy, 0, room.height - height),
    };
  const sides = (first: string, second: string): [boolean, boolean] => [
    grip.includes(first),
    grip.includes(second),
  ];
  const across = stretch(x, width, dx, sides('w', 'e'), room.width, room.least.width);
  const down = stretch(y, height, dy, sides('n', 's'), room.height, room.least.height);
  const after = { x: across.from, y: down.from, width: across.length, height: down.length };
  return room.ratio ? keepRatio(before, after, grip, room, room.ratio) : after;
}

/** The largest window of a ratio within another one, about the same middle. */
export function fitWindow(window: PixelBox, ratio: number): PixelBox {
  const width = Math.min(window.width, window.height * ratio);
  const height = width / ratio;
  return {
    x: window.x + (window.width - width) / 2,
    y: window.y + (window.height - height) / 2,
    width,
    height,
  };
}

/** The window with a length that was typed. Its corner stays while there is room, and what a ratio leaves no room for is cut. */
export function sizeSide(
  window: PixelBox,
  side: keyof Size,
  length: number,
  { width, height, ratio }: Room,
): PixelBox {
  const typed = { width: window.width, height: window.height, [side]: length };
  if (ratio && side === 'width') typed.height = length / ratio;
  else if (ratio) typed.width = length * ratio;
  const share = ratio ? Math.min(1, width / typed.width, height / typed.height) : 1;
  const size = {
    width: clamp(typed.width * share, 1, width),
    height: clamp(typed.height * share, 1, height),
  };
  return { x: clamp(window.x, 0, width - size.width), y: clamp(window.y, 0, height - size.height), ...size };
}

/** The window after the picture behind it was taken by a corner and drawn that far: its opposite corner stays. */
export function growPicture(before: PixelBox, grip: Grip, dx: number, dy: number, room: Room): PixelBox {
  const { width, height, least } = room;
  const isWest = grip.includes('w');
  const isNorth = grip.includes('n');
  const way = (isWest ? -dx : dx) * width + (isNorth ? -dy : dy) * height;
  const most = Math.max(1, Math.min(before.width / least.width, before.height / least.height));
  const grown = clamp(
    1 + way / (width ** 2 + height ** 2),
    Math.max(before.width / width, before.height / height),
    most,
  );
  const x = isWest ? width : 0;
  const y = isNorth ? height : 0;
  return sizeWindow(before, grown, { x, y }, room);
}

/** The window over a picture that is made so many times larger about one of its points. */
export function sizeWindow(
  { x, y, width, height }: PixelBox,
  times: number,
  about: { x: number; y: number },
  room: Size,
): PixelBox {
  const size = { width: width / times, height: height / times };
  return {
    x: clamp(about.x + (x - about.x) / times, 0, room.width - size.width),
    y: clamp(about.y + (y - about.y) / times, 0, room.height - size.height),
    ...size,
  };
}
