import type { IText } from '@vantelle/canvas-engine/scene';
import { expect, test } from 'vitest';
import { board, box, words } from '../../../../testing/board.fixture.ts';
import { png } from '../../../../testing/pictures.fixture.ts';
import {
  backgroundWords,
  blendNote,
  clippedNote,
  effectWords,
  spacingWords,
  stylingNote,
} from './text-words.ts';
import { Choosing } from '../../page/arranging/choosing.ts';
import { TextStyles } from '../../page/texts/text-styles.ts';
import { ElementEffects } from '../../page/effects/element-effects.ts';
import { Bending } from '../../page/texts/bending.ts';
import { TextBoxes } from '../../page/texts/text-boxes.ts';
import { TextLooks } from '../../page/texts/text-looks.ts';
import { Styling } from '../../page/looks/styling.ts';
import { Masks } from '../../page/groups/masks.ts';

const chosen = async () => {
  const { openPage } = await board([
    words('t', 'Hello', { fontSize: 40 }),
    box('p', { type: 'image', qtvElementType: 'image', src: png(20, 20) }),
  ]);
  openPage.use(Choosing).selectLayer('t');
  return { openPage, now: () => openPage.selection()! };
};

test('rows say in a few words what a text wears', async () => {
  const { openPage, now } = await chosen();
  expect([spacingWords(now()), effectWords(now()), backgroundWords(now())]).toEqual([
    'Normal',
    'None',
    'None',
  ]);
  openPage.use(TextStyles).setParagraph({ charSpacing: 0.4 });
  expect(spacingWords(now())).toBe('Normal');
  openPage.use(TextStyles).setParagraph({ charSpacing: -20, lineHeight: 2 });
  openPage.use(ElementEffects).setShadowAt(0, { enabled: true });
  await openPage.use(Bending).setCurved(true);
  openPage.use(TextBoxes).applyTextBoxPreset('pill');
  expect([spacingWords(now()), effectWords(now()), backgroundWords(now())]).toEqual([
    'Tight, open lines',
    'Shadow · Arch',
    'Pill',
  ]);
  openPage.use(TextLooks).applyEffectPreset('neon');
  expect(effectWords(now())).toBe('Neon · Arch');
});

test('a line tells why a colour or an opacity isn’t what is seen', async () => {
  const { openPage, now } = await chosen();
  openPage.use(Styling).applyEach({ opacity: 0.5 });
  expect([clippedNote(now()), blendNote(now())]).toEqual([null, null]);
  const text = openPage.activeObject() as IText;
  text.enterEditing();
  text.setSelectionStart(0);
  text.setSelectionEnd(4);
  openPage.use(TextStyles).setTextStyle('underline', true);
  expect(stylingNote(now())).toBe('Styling characters 1–4 only');
  text.exitEditing();
  expect(stylingNote(now())).toBeNull();
  openPage.use(Styling).setBlendMode('multiply');
  expect(blendNote(now())).toContain('Blends: 50% opacity · Multiply.');
  await openPage.use(Masks).maskImage('t', 'p');
  openPage.use(Choosing).selectLayer('t');
  expect(clippedNote(now())).toMatch(/^Picture is clipped to this shape/);
});
