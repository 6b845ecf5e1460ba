import { TestBed } from '@angular/core/testing';
import type { ElementRecord } from '@vantelle/design-format';
import { expect, test } from 'vitest';
import { board, box, words } from '../../testing/board.fixture.ts';
import { bendAs, TRANSFORMATIONS } from './inspector/text/curve/transformations.table.ts';
import { Choosing } from './page/arranging/choosing.ts';
import { Outlines } from './page/effects/outlines.ts';
import { Masks } from './page/groups/masks.ts';
import { EFFECT_PRESETS, TEXT_BOX_PRESETS } from './page/letters/text-looks.table.ts';
import { Lines } from './page/lines-and-tables/lines.ts';
import type { OpenPage } from './page/open-page.ts';
import { setFillOn } from './page/paint/painting.ts';
import { PagePictures } from './page/pictures/pictures.ts';
import { ShapeLooks } from './page/shapes/shape-looks.ts';
import { SvgShapes } from './page/shapes/svg-shapes.ts';
import { TextBoxes } from './page/texts/text-boxes.ts';
import { TextLooks } from './page/texts/text-looks.ts';

type Act = (page: OpenPage) => unknown;

/** Something that panels offer: as somebody has set it, something else in its place, and the first one chosen again. */
interface Choice {
  name: string;
  on: ElementRecord;
  set: Act;
  other: Act;
  back: Act;
  /** It can't come back, for this reason. */
  lost?: string;
}

/** A picture of which each part looks different, at an address such as the library gives. */
async function file(width: number, height: number): Promise<string> {
  const canvas = new OffscreenCanvas(width, height);
  const context = canvas.getContext('2d')!;
  const colours = context.createLinearGradient(0, 0, width, height);
  ['#ff0000', '#00ff00', '#0000ff'].forEach((colour, at) => colours.addColorStop(at / 2, colour));
  context.fillStyle = colours;
  context.fillRect(0, 0, width, height);
  return URL.createObjectURL(await canvas.convertToBlob());
}
const [WIDE, HIGH] = await Promise.all([file(80, 40), file(20, 60)]);

const TEXT = words('it', 'Invitation', { fontSize: 30, left: 40, top: 40, width: 300 });
const SHAPE = box('it', { left: 60, top: 50, width: 90, height: 60 });
const PHOTO = box('it', {
  type: 'image',
  qtvElementType: 'image',
  src: WIDE,
  width: 80,
  height: 40,
  left: 60,
  top: 50,
});
const svgFile = (width: number, height: number): string =>
  `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}"><path d="M0 0H${width}V${height}H0z"/></svg>`)}`;

const shape =
  (width: number, height: number): Act =>
  (page) =>
    page.use(SvgShapes).replaceShapeWith(svgFile(width, height), `${width}.svg`);
const photo =
  (url: string): Act =>
  (page) =>
    page.use(PagePictures).replaceImage(url, 'image/png');
const crop =
  (id: string, ratio: number): Act =>
  (page) => {
    const part = { x: 0, y: 0, width: 40 * ratio, height: 40 };
    page.use(PagePictures).chooseCrop(part, id === 'square' ? '4-3' : 'square', id);
  };
const size =
  (width: number, height: number): Act =>
  (page) =>
    page.changeDesign((store) => store.resize({ width, height, print: null }, true));

const CHOICES: readonly Choice[] = [
  ...EFFECT_PRESETS.slice(1).map(({ id, name }) => ({
    name: `the effect ${name}`,
    on: TEXT,
    set: (page: OpenPage) => page.use(TextLooks).applyEffectPreset(id, 80, '#ff2288'),
    other: (page: OpenPage) => page.use(TextLooks).applyEffectPreset(id === 'glow' ? 'none' : 'glow'),
    back: (page: OpenPage) => page.use(TextLooks).applyEffectPreset(id),
  })),
  ...TEXT_BOX_PRESETS.flatMap(({ id, name, box: look }) =>
    ['none', 'label', 'solid']
      .filter((other) => other !== id)
      .map((other) => ({
        name: `the box ${name}, with ${other} between`,
        on: TEXT,
        set(page: OpenPage) {
          page.use(TextBoxes).applyTextBoxPreset(id);
          if (look) page.use(TextBoxes).setTextBox({ color: '#2288ff', padX: 0.9, padY: 0.6, radius: 0.4 });
        },
        other: (page: OpenPage) => page.use(TextBoxes).applyTextBoxPreset(other),
        back: (page: OpenPage) => page.use(TextBoxes).applyTextBoxPreset(id),
      })),
  ),
  ...TRANSFORMATIONS.filter(({ legacy }) => !legacy).map((one) => ({
    name: `the bend ${one.label}`,
    on: TEXT,
    async set(page: OpenPage) {
      await bendAs(page, one);
      const [control] = one.controls;
      control?.write(page, page.selection()!.textStyle!, control.kind === 'number' ? 60 : true);
    },
    other: (page: OpenPage) =>
      bendAs(
        page,
        TRANSFORMATIONS.find(({ id }) => id === (one.id === 'wave' ? 'arch' : 'wave'))!,
      ),
    back: (page: OpenPage) => bendAs(page, one),
  })),
  { name: 'a photo', on: PHOTO, set: () => {}, other: photo(HIGH), back: photo(WIDE) },
  {
    name: 'the part of a photo in its frame',
    on: PHOTO,
    async set(page) {
      await page.use(Masks).maskImage('frame', 'it');
      page.use(Choosing).selectLayer('it');
      page.use(PagePictures).setCrop({ x: 5, y: 0, width: 30, height: 20 });
    },
    other: photo(HIGH),
    back: photo(WIDE),
  },
  {
    name: 'a crop that was moved',
    on: PHOTO,
    set(page) {
      crop('square', 1)(page);
      page.use(PagePictures).setCrop({ x: 33, y: 0, width: 40, height: 40 });
    },
    other: crop('4-3', 4 / 3),
    back: crop('square', 1),
  },
  {
    name: 'the colour of a shadow',
    on: PHOTO,
    set: (page) => page.use(Outlines).setShadowPreset('drop', '#ff2288'),
    other: (page) => page.use(Outlines).setShadowPreset('none'),
    back: (page) => page.use(Outlines).setShadowPreset('drop'),
  },
  {
    name: 'a drawing and its colour',
    on: SHAPE,
    async set(page) {
      await shape(80, 40)(page);
      page.change(page.activeObject(), (element) => setFillOn(element, '#ff2288'));
    },
    other: shape(20, 60),
    back: shape(80, 40),
  },
  {
    name: 'the strength of a shape’s effect',
    on: SHAPE,
    set: (page) => page.use(ShapeLooks).applyShapeEffect('neon', 2),
    other: (page) => page.use(ShapeLooks).applyShapeEffect('sticker'),
    back: (page) => page.use(ShapeLooks).applyShapeEffect('neon'),
  },
  { name: 'the page’s size', on: TEXT, set: () => {}, other: size(300, 400), back: size(400, 300) },
  {
    name: 'the rows of a table',
    on: SHAPE,
    set: (page) => page.use(Lines).addTable(3, 3),
    other: (page) => page.use(Lines).setTableGrid({ rows: 5 }),
    back: (page) => page.use(Lines).setTableGrid({ rows: 3 }),
  },
  {
    name: 'a crop of its own proportions',
    on: PHOTO,
    set: (page) => page.use(PagePictures).setCrop({ x: 10, y: 5, width: 50, height: 20 }),
    other: crop('4-3', 4 / 3),
    back: crop('original', 2),
    lost: 'no tile stands for it: undo has it',
  },
];

/** What the page looks like. */
function pictureOf({ canvas }: OpenPage): Uint8ClampedArray {
  const picture = canvas!.toCanvasElement();
  return picture.getContext('2d')!.getImageData(0, 0, picture.width, picture.height).data;
}

/** How many of a picture's values are others to the eye. */
const changes = (one: Uint8ClampedArray, other: Uint8ClampedArray): number =>
  one.length === other.length
    ? one.filter((value, at) => Math.abs(value - other[at]!) > 40).length
    : Infinity;

test.each(CHOICES)('$name: there and back', async ({ on, set, other, back, lost }) => {
  for (const between of ['nothing', 'another change', 'leaving and coming back']) {
    TestBed.resetTestingModule();
    const frame = box('frame', { left: 200, top: 100, width: 60, height: 60 });
    const { openPage, store, show } = await board([structuredClone(on), frame]);
    const act = async (one: Act): Promise<void> => {
      const token = store.pageToken();
      await one(openPage);
      if (token !== store.pageToken()) await show();
    };
    openPage.use(Choosing).selectLayer('it');
    await act(set);
    const before = pictureOf(openPage);
    await act(other);
    if (between === 'another change') {
      openPage.change(openPage.activeObject(), (element) => element.set({ qtvLink: 'https://example.com' }));
    }
    if (between === 'leaving and coming back') {
      const chosen = openPage.activeObject()?.id;
      openPage.foldPage();
      store.open(JSON.parse(JSON.stringify(store.document())));
      await show();
      if (chosen) openPage.use(Choosing).selectLayer(chosen);
    }
    await act(back);
    const found = changes(before, pictureOf(openPage));
    if (lost) expect(found).toBeGreaterThan(20);
    else expect([between, found <= 20 ? 'the same' : found]).toEqual([between, 'the same']);
  }
});
