/** Collages as people might make them, the same ones in every run. */
import {
  addMosaic,
  applyLayout,
  applyStyle,
  COLLAGE_LAYOUTS,
  COLLAGE_SIZES,
  COLLAGE_STYLES,
  framesOf,
  newCollage,
  PAGE_ENTRANCES,
  PAGE_TRANSITIONS,
  readCollage,
  replaceItem,
  TEXTURES,
  unitOf,
  type CollageBackground,
  type CollageItem,
  type CollageMedia,
  type CollageProject,
  type FrameItem,
} from '../../packages/design-format/src/collage/index.ts';
import { Dice } from './dice.ts';

export const COLLAGE_FONTS = ['poppins-800', 'lobster', 'inter-700'];
/**
 * With an even pick among the four places, 'normal' comes up half the time, because it stands here
 * twice.
 */
const BLENDS = ['normal', 'normal', 'multiply', 'screen'];

/**
 * All four candidates are built before one is taken. So a call makes the same throws whichever
 * kind wins, and media needs at least one entry even when the result is a plain colour.
 */
function background(dice: Dice, media: readonly CollageMedia[]): CollageBackground {
  const color = dice.colour();
  const other = dice.colour();
  return dice.one<CollageBackground>([
    { kind: 'solid', color },
    { kind: 'gradient', colors: [color, other], angle: dice.between(0, 360) },
    { kind: 'texture', texture: dice.one(TEXTURES), color },
    { kind: 'image', media: dice.one(media).id, blur: dice.one([0, 12]), dim: dice.one([0, 0.4]) },
  ]);
}

/**
 * About one frame in ten becomes a plain coloured area and keeps whatever else it had. That early
 * return makes fewer throws, so it also shifts what the frames after it get.
 */
function photo(dice: Dice, media: readonly CollageMedia[], frame: FrameItem): FrameItem {
  if (dice.next() < 0.1) return { ...frame, fill: dice.colour() };
  // Two of the five choices are undefined. Spreading undefined below adds nothing, so such an
  // image has no adjust key at all.
  const adjust = dice.one([
    undefined,
    undefined,
    { saturation: 0.3, contrast: 1.3 },
    { blur: 6 },
    { sepia: 1 },
  ]);
  const pans = { panX: dice.between(-1, 1), panY: dice.between(-1, 1) };
  const turn = { rotation: dice.one([0, 0, 0, 15, 90]), flipX: dice.next() < 0.2 };
  const image = { media: dice.one(media).id, zoom: dice.between(1, 2), ...pans, ...turn };
  return { ...frame, image: { ...image, ...(adjust && { adjust }) } };
}

/** A text or a shape somewhere on the page. */
function thing(dice: Dice, { width, height }: CollageProject, id: string): CollageItem {
  // Shadow and letter size follow the shorter side: with 1080 by 1920 the unit is 1080, the
  // letters are 0.07 * 1080 = 75.6 high, and the shadow's blur is 21.6.
  const unit = Math.min(width, height);
  const shadow = { color: 'rgba(0, 0, 0, 0.6)', blur: 0.02 * unit, x: 0.005 * unit, y: 0.01 * unit };
  // Before it is turned, the box stays on the page: at most 0.5 + 0.45 = 0.95 of the width and 0.7
  // + 0.25 = 0.95 of the height.
  const place = {
    x: dice.between(0, 0.5) * width,
    y: dice.between(0, 0.7) * height,
    width: 0.45 * width,
    height: 0.25 * height,
    rotation: dice.one([0, -8, 30]),
    opacity: dice.one([1, 0.7]),
    blend: dice.one(BLENDS),
    ...(dice.next() < 0.5 && { shadow }),
  };
  const look =
    dice.next() < 0.5
      ? { kind: 'shape', shape: dice.one(['star', 'ellipse', 'rect']), fill: dice.colour() }
      : {
          kind: 'text',
          text: 'Summer at the lake',
          font: dice.one(COLLAGE_FONTS),
          weight: 400,
          size: 0.07 * unit,
          color: dice.colour(),
          align: 'center',
          letterSpacing: 0,
          lineHeight: 1.1,
        };
  return { id, ...place, ...look } as CollageItem;
}

/** A page with a layout, a style, photos, and things on them. */
export function randomCollage(seed: number, media: readonly CollageMedia[]): CollageProject {
  const dice = new Dice(seed + 1);
  // Layout, mosaic and things share this one counter, so that no two of their items get the same
  // id.
  let count = 0;
  const newId = (): string => `i${count++}`;
  const size = dice.one(['square', 'story', 'landscape', 'print-4x6'].filter((key) => COLLAGE_SIZES[key]));
  let page: CollageProject = { ...newCollage({ id: 'random', size }), media };
  // The order counts: the layout brings the frames, the background drawn below replaces that of
  // the style, and photos are put in only after the mosaic, so that its frames get some, too.
  page = applyLayout(page, dice.one(COLLAGE_LAYOUTS), newId);
  if (dice.next() < 0.5) page = applyStyle(page, dice.one(COLLAGE_STYLES));
  if (dice.next() < 0.6) page = { ...page, background: background(dice, media) };
  if (dice.next() < 0.3)
    page = { ...page, border: { on: true, color: dice.colour(), width: 10 * unitOf(page) } };
  if (dice.next() < 0.3) {
    const outline = { kind: 'shape', path: 'M50 95 5 45Q5 5 50 25 95 5 95 45Z' } as const;
    page = addMosaic(page, outline, newId, { rows: 6, cols: 6, gap: dice.between(0, 12) }).project;
  }
  for (const { id } of framesOf(page))
    page = replaceItem(page, id, (frame) => photo(dice, media, frame as FrameItem));
  const enter = dice.one(PAGE_ENTRANCES);
  const motion = { seconds: 2.5, enter, oneByOne: true, transition: dice.one(PAGE_TRANSITIONS) };
  // Rounding down gives none, one or two things. They go behind the frames in the list of items.
  const things = Array.from({ length: Math.floor(dice.between(0, 3)) }, () => thing(dice, page, newId()));
  return readCollage({ ...page, items: [...page.items, ...things], pages: [{ id: 'p', motion }] });
}
