import { clamp } from '../video/maths.ts';
import type { BlendMode } from '../video/types.ts';
import { itemBox } from './frame-place.ts';
import { isHidden, isMosaic, isTile, tilesOf } from './items.ts';
import { pageProjects } from './pages.ts';
import type {
  CollageBackground,
  CollageItem,
  CollageProject,
  PageMotion,
  ShapeItem,
  TextItem,
} from './project-types.ts';
import type { Box } from './mosaic.ts';
import type { PageEntrance } from './values.ts';

/** A picture of a part of a page in the collage's video; lengths are collage pixels. */
export interface LayerPicture extends Box {
  /** "layer:" and its place among all pictures. */
  ref: string;
  /** Absent for the page's way. */
  enter?: PageEntrance;
  blend?: BlendMode;
}

/** The pictures that a page is put together from, the lowest first. */
export interface PageLayers {
  base: LayerPicture;
  items: LayerPicture[];
}

/** What a picture shows: the page with some of its items, where the picture lies. */
export interface DrawnLayer extends LayerPicture {
  page: CollageProject;
  transparent: boolean;
}

/** How far round its box a thing is drawn, in shares of the page's shorter side: frames cast a soft shadow. */
const ROOM = 0.04;

/** Blurs are felt this far. */
const BLURRED = 1.5;

/** How far the longest word may stand out of a text's box. */
function overhang(item: TextItem | ShapeItem): number {
  if (item.kind === 'shape') return 0;
  const longest = Math.max(...item.text.split(/\s+/).map((word) => word.length));
  return Math.max(0, longest * item.size * (1 + item.letterSpacing / 1000) - item.width);
}

function roomRound({ width, height }: CollageProject, item: CollageItem): number {
  const usual = ROOM * Math.min(width, height);
  if (item.kind !== 'text' && item.kind !== 'shape') return usual;
  const { shadow, stroke } = item;
  const thrown = shadow ? Math.hypot(shadow.x, shadow.y) + BLURRED * shadow.blur : 0;
  const { glow, background } = item.kind === 'text' ? item : {};
  const around = Math.max(thrown, BLURRED * (glow?.blur ?? 0), background?.padding ?? 0, stroke?.width ?? 0);
  return Math.max(usual, around + overhang(item));
}

/** The upright part of the page that a thing is drawn on, with what it throws; nothing when it lies outside. */
export function drawnArea(page: CollageProject, item: CollageItem): Box | null {
  const { x, y, width, height, rotation } = itemBox(page, item);
  const angle = (rotation * Math.PI) / 180;
  const cos = Math.abs(Math.cos(angle));
  const sin = Math.abs(Math.sin(angle));
  const room = roomRound(page, item);
  const across = (width * cos + height * sin) / 2 + room;
  const down = (width * sin + height * cos) / 2 + room;
  const midX = x + width / 2;
  const midY = y + height / 2;
  const left = clamp(midX - across, 0, page.width);
  const top = clamp(midY - down, 0, page.height);
  const box = {
    x: left,
    y: top,
    width: clamp(midX + across, 0, page.width) - left,
    height: clamp(midY + down, 0, page.height) - top,
  };
  return box.width < 1 || box.height < 1 ? null : box;
}

const WHITE: CollageBackground = { kind: 'solid', color: '#ffffff' };

const withTiles = (page: CollageProject, things: readonly CollageItem[]): CollageItem[] =>
  things.flatMap((thing): CollageItem[] => (isMosaic(thing) ? [thing, ...tilesOf(page, thing.id)] : [thing]));

type Layer = Omit<DrawnLayer, 'ref'>;

/** Things that arrive with the page, in one picture as large as the page, so that it arrives in one piece. */
const still = (page: CollageProject, things: readonly CollageItem[], blend?: BlendMode): Layer => ({
  x: 0,
  y: 0,
  width: page.width,
  height: page.height,
  page: { ...page, decor: undefined, items: withTiles(page, things) },
  transparent: true,
  enter: 'none',
  ...(blend && { blend }),
});

const blendOf = (item: CollageItem): BlendMode | undefined =>
  'blend' in item && item.blend !== 'normal' ? item.blend : undefined;

/** A thing by itself. How it mixes with what is below is up to the video, as nothing is below it here. */
function alone(page: CollageProject, item: CollageItem): Layer[] {
  const box = drawnArea(page, item);
  const blend = blendOf(item);
  const plain = blend ? ({ ...item, blend: 'normal' } as CollageItem) : item;
  const shown = { ...page, decor: undefined, items: withTiles(page, [plain]) };
  const { enter } = item;
  return box
    ? [{ ...box, page: shown, transparent: true, ...(enter && { enter }), ...(blend && { blend }) }]
    : [];
}

/** The things above the first one that moves; neighbours that stay still share a picture. */
function layersAbove(
  page: CollageProject,
  things: readonly CollageItem[],
  moves: (item: CollageItem) => boolean,
) {
  const layers: Layer[] = [];
  let resting: CollageItem[] = [];
  const rest = (): void => {
    if (resting.length) layers.push(still(page, resting));
    resting = [];
  };
  for (const item of things) {
    const blend = blendOf(item);
    if (!moves(item) && !blend) resting.push(item);
    else {
      rest();
      layers.push(
        ...(moves(item)
          ? alone(page, item)
          : [still(page, [{ ...item, blend: 'normal' } as CollageItem], blend)]),
      );
    }
  }
  rest();
  return layers;
}

/** A page in pictures. A thing that comes in by itself has its own, and so has whatever lies in front of it. */
function layersOf(page: CollageProject, { enter }: PageMotion): Layer[] {
  const things = page.items.filter((item) => !isTile(item) && !isHidden(page, item));
  const moves = (item: CollageItem): boolean => (item.enter ?? enter) !== 'none';
  const first = things.findIndex(moves);
  const below = first < 0 ? things : things.slice(0, first);
  const background = page.background.kind === 'none' ? WHITE : page.background;
  const base = { ...still(page, below), page: { ...page, background, items: withTiles(page, below) } };
  return [
    { ...base, transparent: false },
    ...(first < 0 ? [] : layersAbove(page, things.slice(first), moves)),
  ];
}

/** All pictures of a collage's video in the order in which they are first seen. */
export function collageLayers(collage: CollageProject): { pages: PageLayers[]; layers: DrawnLayer[] } {
  const layers: DrawnLayer[] = [];
  const pages = pageProjects(collage).map(([{ motion }, page]): PageLayers => {
    const own = layersOf(page, motion).map((layer, index) => ({
      ...layer,
      ref: `layer:${layers.length + index}`,
    }));
    layers.push(...own);
    const [base, ...items] = own.map(({ page: _page, transparent: _transparent, ...picture }) => picture);
    return { base: base!, items };
  });
  return { pages, layers };
}
