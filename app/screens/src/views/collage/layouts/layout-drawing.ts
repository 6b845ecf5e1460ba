import {
  applyLayout,
  frameLook,
  isFrame,
  isMosaic,
  isTile,
  mosaicCells,
  newCollage,
  outlinePath,
  type CollageBackground,
  type CollageProject,
  type DressedLayout,
  type FrameItem,
  type FrameOutline,
  type MosaicItem,
} from '@vantelle/design-format/collage/index';

/** What a picture draws photos and words in, on a light and on a dark ground. An empty page is drawn in the window's theme. */
const INKS = {
  empty: {
    photo: 'light-dark(#c4c9d6, #6c7078)',
    other: 'light-dark(#a3a9ba, #565a62)',
    words: 'light-dark(#3b3f4c, #d8dade)',
  },
  light: { photo: '#c4c9d6', other: '#a3a9ba', words: '#3b3f4c' },
  dark: { photo: '#5d6170', other: '#4a4e5c', words: '#e8e8ee' },
} as const;
const DARK = 0.45;
const WHITE = '#ffffff';
const EMPTY = 'light-dark(#ffffff, var(--tile-low))';
const NO_COLOUR = '#dddddd';

/** One colour for a background, whatever it is; a photo behind everything counts as white. */
function flatColour(background: CollageBackground = { kind: 'none' }): string {
  if (background.kind === 'solid' || background.kind === 'texture') return background.color;
  if (background.kind === 'gradient') return background.colors[0] ?? WHITE;
  if (background.kind !== 'pattern') return WHITE;
  const { background: ground, colors } = background.recipe;
  const first = [ground, colors].flat().find((colour) => typeof colour === 'string');
  return first ?? NO_COLOUR;
}

function isDark(colour: string): boolean {
  const [red, green, blue] = (/^#([0-9a-f]{2})([0-9a-f]{2})([0-9a-f]{2})/i.exec(colour) ?? [])
    .slice(1)
    .map((part) => parseInt(part, 16));
  return red !== undefined && (0.299 * red + 0.587 * green! + 0.114 * blue!) / 255 < DARK;
}

interface Drawn {
  d: string;
  place: string;
}

/** A place in the picture, with what is drawn in a box of 100 × 100 stretched over it. */
const stretched = (x: number, y: number, width: number, height: number): string =>
  `translate(${x} ${y}) scale(${width / 100} ${height / 100})`;

const drawnOutline = (outline: FrameOutline, x = 0, y = 0): Drawn => ({
  d: outlinePath(outline),
  place:
    outline.kind === 'path'
      ? stretched(x + outline.x, y + outline.y, outline.w, outline.h)
      : `translate(${x} ${y})`,
});

function drawnFrame(project: CollageProject, frame: FrameItem) {
  const { box, photo, card } = frameLook(project, frame);
  const border = frame.border === undefined && project.border.on ? project.border : frame.border;
  return {
    place: `translate(${box.x} ${box.y}) rotate(${box.rotation} ${box.width / 2} ${box.height / 2})`,
    card: card && drawnOutline(card),
    photo: drawnOutline(photo.outline, photo.x, photo.y),
    evenOdd: photo.outline.kind === 'path' && photo.outline.evenOdd === true,
    border: border && border.width > 0 ? border.color : null,
  };
}

/** The parts of a mosaic as a chessboard, and what cuts them. */
function drawnMosaic(mosaic: MosaicItem) {
  const { x, y, width, height, outline, rows, cols, arrange } = mosaic;
  const cells = mosaicCells(mosaic).map((cell, index) => {
    const place = Math.round(cell.x * cols) + Math.round(cell.y * rows) + (arrange === 'random' ? index : 0);
    const left = x + cell.x * width;
    const top = y + cell.y * height;
    return { x: left, y: top, width: cell.w * width, height: cell.h * height, isOther: place % 2 !== 0 };
  });
  const shape = outline.kind === 'shape' ? { d: outline.path, place: stretched(x, y, width, height) } : null;
  const text = outline.kind === 'text' ? outline.text.split('\n')[0]! : '';
  return { x, y, width, height, cells, shape, text };
}

/** What a layout makes of an empty page, for a small picture: its ground, frames, mosaics and words, without photos. */
export function layoutDrawing(layout: DressedLayout, width: number, height: number) {
  let count = 0;
  const blank = newCollage({ id: '', size: 'custom', width, height });
  const project = applyLayout(blank, layout, () => String(count++), { inside: () => () => false });
  const { items, background } = project;
  const colour = flatColour(background);
  const colours = background?.kind === 'gradient' && background.colors.length > 1 ? background.colors : [];
  const isEmpty = colour.toLowerCase() === WHITE && !colours.length;
  return {
    width: project.width,
    height: project.height,
    ground: isEmpty ? EMPTY : colour,
    gradient: colours.map((colour, place) => ({ colour, at: place / (colours.length - 1) })),
    ink: INKS[isEmpty ? 'empty' : isDark(colour) ? 'dark' : 'light'],
    line: Math.min(project.width, project.height) / 200,
    frames: items
      .filter((item) => isFrame(item) && !isTile(item))
      .map((item) => drawnFrame(project, item as FrameItem)),
    mosaics: items.filter(isMosaic).map(drawnMosaic),
    words: items.filter((item) => item.kind === 'text'),
  };
}
