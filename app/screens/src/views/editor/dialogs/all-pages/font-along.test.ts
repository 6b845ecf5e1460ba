import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { editing, FakeLibrary } from '../../../../testing/editing.fixture.ts';
import { words } from '../../../../testing/board.fixture.ts';
import { FontRegistry } from '../../../../services/media/font-registry.ts';
import { Choosing } from '../../page/arranging/choosing.ts';
import { ElementMarks } from '../../page/incoming/element-marks.ts';
import { TextStyles } from '../../page/texts/text-styles.ts';
import { ApplyAll } from './apply-all.ts';

const NAMES = ['Book Roman', 'Book Bold', 'Book Oblique', 'Inter', 'Inter Bold', 'Ornaments'];
const idOf = (name: string): string => `qtvFont${`${NAMES.indexOf(name)}`.repeat(24)}`;
const wearing = (name: string) => ({ fontFamily: idOf(name) });

test('words that are bold or italic on other pages only follow their text into its new font, and an ornament stays', async () => {
  const library = new FakeLibrary();
  const styles = { 0: { 0: wearing('Book Bold'), 1: wearing('Book Oblique'), 2: wearing('Ornaments') } };
  library.add(
    'one',
    [words('t', 'Anna', wearing('Book Roman'))],
    [words('t', 'Robert', { ...wearing('Book Roman'), styles })],
  );
  const { open, openPage } = await editing(library);
  await open('one');
  TestBed.inject(FontRegistry).setLibrary(NAMES.map((name) => ({ name, family: idOf(name), url: '' })));
  openPage.use(Choosing).selectLayer('t');
  TestBed.inject(ElementMarks).markElement('update');
  openPage.use(TextStyles).setTextStyle('fontFamily', idOf('Inter'));
  await TestBed.inject(ApplyAll).apply('design');
  const other = library.designs.get('one')!.pages[1]!.elements[0]!;
  expect([other['fontFamily'], other['styles']]).toEqual([
    idOf('Inter'),
    { 0: { 0: wearing('Inter Bold'), 1: { fontStyle: 'italic' }, 2: wearing('Ornaments') } },
  ]);
});
