import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { board, box, words, sceneText } from '../../../../testing/board.fixture.ts';
import { png } from '../../../../testing/pictures.fixture.ts';
import { setViewport } from '../../../../testing/viewport.fixture.ts';
import { PickImage } from '../../../../shared/files/index.ts';
import { FocusPanel } from '../focus-panel.ts';
import { Inspector } from '../inspector.component.ts';
import { ReplacePicture } from './controls/replace-picture.ts';
import { Choosing } from '../../page/arranging/choosing.ts';
import { PagePictures } from '../../page/pictures/pictures.ts';
import { Masks } from '../../page/groups/masks.ts';
import { ElementMotion } from '../../page/effects/motion.ts';

const photo = (more: object = {}) =>
  box('photo', {
    type: 'image',
    qtvElementType: 'image',
    qtvName: 'Beach.png',
    qtvMineType: 'image/png',
    src: png(400, 200),
    width: 400,
    height: 200,
    scaleX: 0.5,
    scaleY: 0.5,
    ...more,
  });

/** The inspector beside a photo, with ways to look at it as a person does. */
async function inspector(...others: ReturnType<typeof box>[]) {
  await setViewport(1200, 800);
  const { openPage } = await board([photo(), ...others]);
  openPage.use(Choosing).selectLayer('photo');
  const fixture = TestBed.createComponent(Inspector);
  document.body.append(fixture.nativeElement);
  const find = (selector: string): HTMLElement => fixture.nativeElement.querySelector(selector);
  const click = async (selector: string): Promise<void> => {
    await fixture.whenStable();
    await expect.poll(() => find(selector)).not.toBeNull();
    await userEvent.click(find(selector));
    await fixture.whenStable();
  };
  const row = async (key: string): Promise<[string, boolean]> => {
    await fixture.whenStable();
    const button = find(`[data-row=${key}]`);
    return [button.querySelector('.value')!.textContent!, button.classList.contains('in-use')];
  };
  return { openPage, find, click, row, fixture };
}

test('rows say what is set; a cut, a shadow and a border are one step each', async () => {
  const { openPage, click, row } = await inspector();
  expect(await row('crop')).toEqual(['None', false]);
  const start = openPage.historyMark();
  await click('[data-row=crop]');
  await click('[data-ratio=square]');
  expect(openPage.use(PagePictures).cropRect()).toMatchObject({ x: 100, y: 0, width: 200, height: 200 });
  await click('.back');
  expect(await row('crop')).toEqual(['Square', true]);
  await click('[data-row=shadows]');
  await click('[data-shadow=floating]');
  await click('.back');
  expect(await row('shadows')).toEqual(['Floating', true]);
  await click('[data-row=border]');
  await click('[data-border=double]');
  await click('.back');
  expect(await row('border')).toEqual(['Double', true]);
  expect(openPage.historyMark() - start).toBe(3);
});

test('looks that the pointer rests on leave no trace', async () => {
  const { openPage, find, click } = await inspector();
  const before = sceneText(openPage);
  await click('[data-row=border]');
  await expect.poll(() => find('[data-border=thick]')).not.toBeNull();
  await userEvent.hover(find('[data-border=thick]'));
  expect(sceneText(openPage)).not.toBe(before);
  await userEvent.hover(find('.back'));
  expect([sceneText(openPage), openPage.dirty()]).toEqual([before, false]);
});

test('a photo goes into a frame, and from that into another one, each in one step', async () => {
  const { openPage, click, find, row } = await inspector(words('title', 'Hello'));
  await click('[data-row=frame]');
  const start = openPage.historyMark();
  await click('[data-frame=circle]');
  await expect
    .poll(() => openPage.selection()?.mask)
    .toMatchObject({ clippedTo: { name: 'Frame · Circle' } });
  await click('[data-frame=heart]');
  await expect.poll(() => openPage.selection()?.mask).toMatchObject({ clippedTo: { name: 'Frame · Heart' } });
  expect([openPage.historyMark() - start, openPage.pageElements().length]).toEqual([2, 3]);
  await click('.back');
  expect(await row('frame')).toEqual(['Heart', true]);
  await click('[data-row=crop]');
  await expect.poll(() => find('.hint')?.textContent).toContain('fills its frame');
  expect(find('[data-ratio=square]')).toBeNull();
  await click('.back');
  await openPage.undo();
  await openPage.undo();
  expect(openPage.pageElements().map(({ id }) => id)).toEqual(['photo', 'title']);
});

test('the border of a framed photo is that of its frame', async () => {
  const { openPage, click, find } = await inspector(box('frame', { qtvName: 'Frame · Heart' }));
  await openPage.use(Masks).maskImage('frame', 'photo');
  await click('[data-row=border]');
  await click('.hint + .button');
  await click('[data-border=thick]');
  expect(openPage.selection()).toMatchObject({ id: 'frame', effects: { strokes: [{ enabled: true }] } });
  openPage.use(Choosing).selectLayer('photo');
  await click('[data-row=border]');
  await expect.poll(() => find('.hint + .button')).not.toBeNull();
  expect(find('[data-border]')).toBeNull();
});

test('the row of the animation tells whether the page moves what has none of its own', async () => {
  const { openPage, row } = await inspector();
  expect(await row('animation')).toEqual(['None', false]);
  openPage.changeDesign((store) => store.setPageMotion({ effect: 'effect1' }));
  expect(await row('animation')).toEqual(["Page's effect", false]);
  openPage.use(ElementMotion).setAnimation('none');
  expect(await row('animation')).toEqual(['Still', true]);
});

test('another picture takes the place of the chosen one; Escape leads out of a panel first', async () => {
  const { openPage, click, find, fixture } = await inspector();
  const picked = { url: png(50, 50), name: 'Cat.png', mime: 'image/png' };
  TestBed.inject(PickImage).choose = async () => picked;
  await TestBed.inject(ReplacePicture).replace();
  expect(openPage.use(PagePictures).cropRect()).toMatchObject({ fullWidth: 50, fullHeight: 50 });
  const panels = TestBed.inject(FocusPanel);
  await click('[data-row=crop]');
  await click('[data-ratio=square]');
  expect([panels.escape(), panels.escape()]).toEqual([true, false]);
  await fixture.whenStable();
  expect(find('[data-row=crop]')).not.toBeNull();
});
