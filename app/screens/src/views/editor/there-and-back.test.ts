import { TestBed } from '@angular/core/testing';
import type { LineArt, LineParts, LineStyle } from '@vantelle/artwork';
import { PATTERN_FILLS } from '@vantelle/canvas-engine';
import type { GradientPatch, Stop } from '../../controls/colour.ts';
import { BorderLooks } from './page/effects/border-looks.ts';
import { Gradients } from './page/effects/gradients.ts';
import { ElementMotion } from './page/effects/motion.ts';
import { Patterns } from './page/effects/patterns.ts';
import type { ListKind } from './page/letters/list-marks.ts';
import { LineArtDrawing } from './page/lines-and-tables/line-art-drawing.ts';
import type { BorderLook } from './page/paint/border-dashes.ts';
import type { BorderId } from './page/paint/effect-presets.ts';
import { PhotoFilters } from './page/pictures/photo-filters.ts';
import { Corners } from './page/shapes/corners.ts';
import { PatternFills } from './page/shapes/pattern-fills.ts';
import { PageBackgrounds } from './page/sheet/background.ts';
import { Lists } from './page/texts/lists.ts';
import { TextStyles } from './page/texts/text-styles.ts';
import { Words } from './page/texts/words.ts';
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
  /** What can't be seen on the page at rest. */
  besides?: (page: OpenPage) => unknown;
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

const font =
  (name: string): Act =>
  (page) =>
    page.use(TextStyles).setTextStyle('fontFamily', name);
const border =
  (id: BorderId | 'none'): Act =>
  (page) =>
    page.use(Outlines).setBorderPreset(id, page.selection()!.effects.strokes[0]!.color);
const dashes =
  (look: BorderLook): Act =>
  (page) =>
    page.use(BorderLooks).setBorderLook(look);
const course =
  (parts: Partial<LineParts>): Act =>
  (page) =>
    page.use(LineArtDrawing).setLineArt(parts);
const line =
  (style: LineStyle): Act =>
  (page) =>
    page.use(Lines).setLineStyle(style);
const gradient =
  (patch: GradientPatch): Act =>
  (page) =>
    page.use(Gradients).setGradient(patch);
const filling =
  (preset: string): Act =>
  (page) =>
    page.use(PatternFills).setPatternFill({ preset });
const behind =
  (url: string): Act =>
  (page) =>
    page.use(PageBackgrounds).setBackgroundImage(url);
const moving =
  (type: string | null): Act =>
  (page) =>
    page.use(ElementMotion).setAnimation(type);
const listed =
  (kind: ListKind | null): Act =>
  (page) =>
    page.use(Lists).setTextList(kind);

const ARROW: LineArt = {
  id: 'arrow',
  tags: '',
  name: 'Arrow',
  dash: 'solid',
  body: 'straight',
  start: 'none',
  end: 'arrow',
};
const STOPS: Stop[] = [
  { pos: 0.2, color: '#ff0000', opacity: 1 },
  { pos: 0.9, color: '#0000ff', opacity: 1 },
];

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
  { name: 'a font', on: TEXT, set: () => {}, other: font('monospace'), back: font('Inter Variable') },
  {
    name: 'small letters, with a typography in capitals between',
    on: TEXT,
    set: () => {},
    other: (page) => page.use(Words).setCapitals(true),
    back: (page) => page.use(Words).setCapitals(false),
  },
  {
    name: 'the colour of a border',
    on: SHAPE,
    set: (page) => page.use(Outlines).setBorderPreset('thick', '#ff2288'),
    other: border('none'),
    back: border('thick'),
  },
  {
    name: 'the two lines of a frame',
    on: { ...SHAPE, fill: 'transparent' },
    set: (page) => page.use(Outlines).setBorderPreset('double', '#ff2288'),
    other: border('none'),
    back: border('double'),
  },
  {
    name: 'a border of several lines, with dashes between',
    on: SHAPE,
    set: (page) => page.use(Outlines).setBorderPreset('double', '#ff2288'),
    other: dashes('dashed'),
    back: dashes('solid'),
  },
  {
    name: 'the thickness of a border, with beads between',
    on: SHAPE,
    set: (page) => page.use(Outlines).setBorderPreset('thick', '#ff2288'),
    other: dashes('decorative'),
    back: dashes('solid'),
  },
  {
    name: 'beads',
    on: SHAPE,
    set(page) {
      border('thick')(page);
      dashes('decorative')(page);
    },
    other: dashes('solid'),
    back: dashes('decorative'),
  },
  {
    name: 'the dashes of a line',
    on: SHAPE,
    set(page) {
      page.use(Lines).addLine('dashed');
      page.use(Lines).setLineWidth(9);
    },
    other: line('dotted'),
    back: line('dashed'),
  },
  {
    name: 'the course of a line',
    on: SHAPE,
    set(page) {
      page.use(LineArtDrawing).addLineArt({ ...ARROW, body: 'wave' });
      page.change(page.activeObject(), (element) => element.set({ scaleX: 2, scaleY: 3 }));
      course({})(page);
    },
    other: course({ body: 'straight' }),
    back: course({ body: 'wave' }),
  },
  {
    name: 'the end of a line',
    on: SHAPE,
    set: (page) => page.use(LineArtDrawing).addLineArt(ARROW),
    other: course({ end: 'dot' }),
    back: course({ end: 'arrow' }),
  },
  {
    name: 'a list that begins with a later number',
    on: { ...TEXT, text: '5. Eggs\n6. Milk', qtvList: 'number' },
    set: () => {},
    other: listed('bullet'),
    back: listed('number'),
  },
  {
    name: 'a filter',
    on: PHOTO,
    set: (page) => page.use(PhotoFilters).setFilterPreset('warm-amber', 0.4),
    other: (page) => page.use(PhotoFilters).setFilterPreset(null),
    back: (page) => page.use(PhotoFilters).setFilterPreset('warm-amber', 0.4),
  },
  {
    name: 'the direction of a gradient, with a round one between',
    on: SHAPE,
    set: gradient({ on: true, style: 'linear', angle: 30 }),
    other: gradient({ style: 'radial' }),
    back: gradient({ style: 'linear' }),
  },
  {
    name: 'a gradient',
    on: SHAPE,
    set: gradient({ on: true, style: 'linear', angle: 30, stops: STOPS }),
    other: gradient({ on: false }),
    back: gradient({ on: true }),
  },
  {
    name: 'the direction of a ready-made gradient',
    on: SHAPE,
    set(page) {
      page.use(Gradients).setGradientPreset('sunset');
      page.use(Gradients).setGradientAngle(30);
    },
    other: (page) => page.use(Gradients).setGradientPreset('ocean'),
    back: (page) => page.use(Gradients).setGradientPreset('sunset'),
  },
  {
    name: 'corners',
    on: SHAPE,
    set: (page) => page.use(Corners).setCornerRadius(12),
    other: (page) => page.use(Corners).setCornerRadius(30),
    back: (page) => page.use(Corners).setCornerRadius(12),
  },
  {
    name: 'a drawn pattern',
    on: SHAPE,
    async set(page) {
      await filling(PATTERN_FILLS[0]!.id)(page);
      await page.use(PatternFills).setPatternFill({ scale: 200, rotation: 30 });
    },
    other: filling(PATTERN_FILLS[1]!.id),
    back: filling(PATTERN_FILLS[0]!.id),
  },
  {
    name: 'a picture that repeats itself',
    on: PHOTO,
    async set(page) {
      await page.use(Patterns).setPattern(true);
      page.use(Patterns).setPatternLayout({ hSpacing: 30, vOffset: 20 });
    },
    other: (page) => page.use(Patterns).setPattern(false),
    back: (page) => page.use(Patterns).setPattern(true),
  },
  {
    name: 'the colour of the page',
    on: SHAPE,
    set: (page) => page.use(PageBackgrounds).setBackgroundColor('#ff2288'),
    other: (page) => page.use(PageBackgrounds).setBackgroundColor('#00ff00'),
    back: (page) => page.use(PageBackgrounds).setBackgroundColor('#ff2288'),
  },
  {
    name: 'the picture behind the page',
    on: SHAPE,
    async set(page) {
      await behind(WIDE)(page);
      page.use(PageBackgrounds).setBackgroundLook({ opacity: 0.4 });
    },
    other: behind(HIGH),
    back: behind(WIDE),
  },
  {
    name: 'an animation',
    on: TEXT,
    set(page) {
      moving('slide-out')(page);
      page.use(ElementMotion).setAnimationChoices({ direction: 'up', intensity: 2 });
      page.use(ElementMotion).setTiming({ startTime: 1, duration: 2, easing: 'none', splitText: true });
    },
    other: moving('fade-out'),
    back: moving('slide-out'),
    besides: (page) => page.selection()!.motion,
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

test.each(CHOICES)('$name: there and back', async ({ on, set, other, back, besides, lost }) => {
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
    const aside = besides?.(openPage);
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
    expect(besides?.(openPage)).toEqual(aside);
    if (lost) expect(found).toBeGreaterThan(20);
    else expect([between, found <= 20 ? 'the same' : found]).toEqual([between, 'the same']);
  }
});
