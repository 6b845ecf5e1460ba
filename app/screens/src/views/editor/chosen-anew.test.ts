import { TestBed } from '@angular/core/testing';
import { PATTERN_FILLS } from '@vantelle/canvas-engine';
import type { ElementRecord } from '@vantelle/design-format';
import { expect, test } from 'vitest';
import { board, box, sceneText, words } from '../../testing/board.fixture.ts';
import { png } from '../../testing/pictures.fixture.ts';
import { Choosing } from './page/arranging/choosing.ts';
import { BorderLooks } from './page/effects/border-looks.ts';
import { ElementEffects } from './page/effects/element-effects.ts';
import { Gradients } from './page/effects/gradients.ts';
import { Outlines } from './page/effects/outlines.ts';
import type { OpenPage } from './page/open-page.ts';
import { PatternFills } from './page/shapes/pattern-fills.ts';
import { ShapeLooks } from './page/shapes/shape-looks.ts';
import { PageBackgrounds } from './page/sheet/background.ts';
import { TextBoxes } from './page/texts/text-boxes.ts';
import { TextLooks } from './page/texts/text-looks.ts';

type Act = (page: OpenPage) => unknown;

/** What somebody has set about a choice, another one in its place, and the first one chosen again. */
type Row = [name: string, on: ElementRecord, set: Act, other: Act, again: Act];

const TEXT = words('it', 'Invitation', { fontSize: 40 });
const SHAPE = box('it', { left: 60, top: 50, width: 90, height: 60 });
const [DOTS, TINY] = PATTERN_FILLS;

const ROWS: readonly Row[] = [
  [
    'an effect of a text',
    TEXT,
    (page) => page.use(TextLooks).applyEffectPreset('neon', 80, '#ff2288'),
    (page) => page.use(TextLooks).applyEffectPreset('none'),
    (page) => page.use(TextLooks).applyEffectPreset('neon'),
  ],
  [
    'a box behind a text',
    TEXT,
    (page) => {
      page.use(TextBoxes).applyTextBoxPreset('solid');
      page.use(TextBoxes).setTextBox({ padX: 0.9, radius: 0.4 });
    },
    (page) => page.use(TextBoxes).applyTextBoxPreset('none'),
    (page) => page.use(TextBoxes).applyTextBoxPreset('solid'),
  ],
  [
    'an effect of a shape',
    SHAPE,
    (page) => page.use(ShapeLooks).applyShapeEffect('neon', 2),
    (page) => page.use(ShapeLooks).applyShapeEffect('sticker'),
    (page) => page.use(ShapeLooks).applyShapeEffect('neon'),
  ],
  [
    'a pattern',
    SHAPE,
    async (page) => {
      await page.use(PatternFills).setPatternFill({ preset: DOTS!.id });
      await page.use(PatternFills).setPatternFill({ scale: 200, rotation: 30 });
    },
    (page) => page.use(PatternFills).setPatternFill({ preset: TINY!.id }),
    (page) => page.use(PatternFills).setPatternFill({ preset: DOTS!.id }),
  ],
  [
    'a ready-made gradient',
    SHAPE,
    (page) => {
      page.use(Gradients).setGradientPreset('sunset');
      page.use(Gradients).setGradientAngle(30);
    },
    (page) => page.use(Gradients).setGradientPreset('ocean'),
    (page) => page.use(Gradients).setGradientPreset('sunset'),
  ],
];

test.each(ROWS)('%s starts from its usual values when it is chosen again', async (_name, on, ...acts) => {
  const [set, other, again] = acts;
  const pages: string[] = [];
  for (const way of [
    [other, again],
    [set, other, again],
  ]) {
    TestBed.resetTestingModule();
    const { openPage } = await board([structuredClone(on)]);
    openPage.use(Choosing).selectLayer('it');
    for (const act of way) await act(openPage);
    pages.push(sceneText(openPage));
  }
  expect(pages[1]).toBe(pages[0]);
});

test('no effect takes everything off at once, and gives the letters their colour back', async () => {
  const { openPage } = await board([TEXT]);
  openPage.use(Choosing).selectLayer('it');
  const looks = openPage.use(TextLooks);
  openPage.use(ElementEffects).addShadow();
  looks.applyEffectPreset('hollow');
  openPage.use(ElementEffects).addShadow();
  looks.applyEffectPreset('none');
  expect([looks.ownEffects(), openPage.activeObject()!.fill]).toEqual([[], TEXT['fill']]);
});

test('the picture behind the page comes as it is, whatever was set about the one before', async () => {
  const { openPage } = await board([]);
  const backgrounds = openPage.use(PageBackgrounds);
  await backgrounds.setBackgroundImage(png(40, 40));
  backgrounds.setBackgroundLook({ opacity: 0.4, blend: 'multiply' });
  await backgrounds.setBackgroundImage(png(20, 20));
  await backgrounds.setBackgroundImage(png(40, 40));
  expect(backgrounds.background()).toMatchObject({ opacity: 1, blend: 'source-over' });
});

test('a border that was dashed is one line again, as wide as it is now', async () => {
  const { openPage } = await board([SHAPE]);
  openPage.use(Choosing).selectLayer('it');
  openPage.use(Outlines).setBorderPreset('double', '#ff2288');
  const strokes = () => openPage.selection()!.effects.strokes.map(({ width }) => width);
  const [first] = strokes();
  for (const look of ['decorative', 'decorative', 'solid'] as const)
    openPage.use(BorderLooks).setBorderLook(look);
  expect(strokes()).toEqual([Math.max(3, Math.round(first! * 1.6))]);
});
