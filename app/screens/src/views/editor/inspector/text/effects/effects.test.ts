import { TestBed } from '@angular/core/testing';
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { board, box, words, sceneText } from '../../../../../testing/board.fixture.ts';
import { TextEffects } from './effects.component.ts';
import { replacedWords } from './replaced-words.ts';
import { Choosing } from '../../../page/arranging/choosing.ts';
import { ElementEffects } from '../../../page/effects/element-effects.ts';
import { Masks } from '../../../page/groups/masks.ts';
import { png } from '../../../../../testing/pictures.fixture.ts';

test.each([
  [[], 'Neon', null],
  [['stroke'], 'Neon', 'Neon replaced your own stroke.'],
  [['stroke', 'shadow', 'glow'], 'Neon', 'Neon replaced your own stroke, shadow and glow.'],
  [['glow'], null, 'Your own glow was removed.'],
  [['shadow', 'glow'], null, 'Your own shadow and glow were removed.'],
] as const)('%j replaced by %s reads “%s”', (own, preset, words) => {
  expect(replacedWords(own, preset)).toBe(words);
});

test('looks are tried by pointing, taken by a click, and refined in one step', async () => {
  const { openPage } = await board([words('t', 'Hello', { fontSize: 40 })]);
  openPage.use(Choosing).selectLayer('t');
  openPage.use(ElementEffects).setShadowAt(0, { enabled: true });
  const fixture = TestBed.createComponent(TextEffects);
  document.body.append(fixture.nativeElement);
  await fixture.whenStable();
  const find = (selector: string): HTMLElement => fixture.nativeElement.querySelector(selector);
  const before = sceneText(openPage);
  await userEvent.hover(find('[data-effect=glow]'));
  expect(sceneText(openPage)).not.toBe(before);
  await userEvent.hover(find('[data-effect=background]'));
  expect(sceneText(openPage)).toBe(before);
  const look = (): unknown => openPage.activeObject()!.shadow;
  const worn = look();
  await userEvent.hover(find('[data-effect=glow]'));
  expect(look()).not.toEqual(worn);
  // Whatever closes the panel, no pointer leaves the tile.
  fixture.nativeElement.remove();
  await vi.waitFor(() => expect(look()).toEqual(worn));
  document.body.append(fixture.nativeElement);
  await userEvent.click(find('[data-effect=glow]'));
  await fixture.whenStable();
  expect(find('[role=status]').textContent).toContain('Glow replaced your own shadow.');
  const step = openPage.historyMark();
  const strength = find('pellu-slider input[type=range]') as HTMLInputElement;
  for (const [value, type] of [
    [60, 'input'],
    [80, 'input'],
    [80, 'change'],
  ] as const) {
    strength.value = String(value);
    strength.dispatchEvent(new Event(type));
  }
  await fixture.whenStable();
  expect([openPage.selection()!.textEffect!.amount, openPage.historyMark() - step]).toEqual([80, 1]);
  expect(find('[role=status]')).toBeNull();
});

test('letters that a photo fills can’t be hollow', async () => {
  const picture = { type: 'image', qtvElementType: 'image', src: png(40, 20), width: 40, height: 20 };
  const { openPage } = await board([words('t', 'Hello'), box('p', picture)]);
  openPage.use(Choosing).selectLayer('t');
  const fixture = TestBed.createComponent(TextEffects);
  const isOffered = async () => {
    await fixture.whenStable();
    return !fixture.nativeElement.querySelector('[data-effect=hollow]').disabled;
  };
  expect(await isOffered()).toBe(true);
  await openPage.use(Masks).maskImage('t', 'p');
  openPage.use(Choosing).selectLayer('t');
  expect(await isOffered()).toBe(false);
});

test('one click curves a straight text, and one step takes that back', async () => {
  const { openPage } = await board([words('t', 'Hello')]);
  openPage.use(Choosing).selectLayer('t');
  const fixture = TestBed.createComponent(TextEffects);
  await fixture.whenStable();
  const curve: HTMLElement = fixture.nativeElement.querySelector('[data-effect=curve]');
  curve.click();
  await vi.waitFor(() => expect(openPage.selection()!.textStyle!.curved).toMatchObject({ on: true }));
  await fixture.whenStable();
  curve.click();
  await fixture.whenStable();
  expect([curve.ariaExpanded, openPage.selection()!.textStyle!.curved!.on]).toEqual(['false', true]);
  const marked = [...fixture.nativeElement.querySelectorAll('.tiles [aria-pressed=true]')] as HTMLElement[];
  expect(marked).toEqual([curve]);
  fixture.nativeElement.querySelector('[data-effect=none]').click();
  await vi.waitFor(() => expect(openPage.selection()!.textStyle!.curved).toMatchObject({ on: false }));
  await openPage.undo();
  await openPage.undo();
  expect([openPage.selection()?.textStyle?.curved?.on ?? false, openPage.canUndo()]).toEqual([false, false]);
});
