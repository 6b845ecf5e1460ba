import { expect, test } from 'vitest';
import { board } from '../../../../testing/board.fixture.ts';
import { png } from '../../../../testing/pictures.fixture.ts';
import { PageBackgrounds } from './background.ts';

test('a picture behind the page fills it or lies in it, with a look of its own', async () => {
  const { openPage } = await board([]);
  const place = (): unknown[] => {
    const { left, top, scaleX } = openPage.canvas!.backgroundImage!;
    return [left, top, scaleX];
  };
  const { width, height } = openPage.store.document()!;
  expect(
    await openPage.use(PageBackgrounds).setBackgroundImage(png(width * 2, height), 'fill', { opacity: 1.7 }),
  ).toBe(true);
  expect([place(), openPage.use(PageBackgrounds).background().opacity]).toEqual([[-width / 2, 0, 1], 1]);
  expect(await openPage.use(PageBackgrounds).setBackgroundImage(png(width * 2, height), 'fit')).toBe(true);
  expect(place()).toEqual([0, height / 4, 0.5]);
  openPage.use(PageBackgrounds).setBackgroundLook({ blend: '', opacity: -1 });
  expect(openPage.use(PageBackgrounds).background()).toMatchObject({ opacity: 0, blend: 'source-over' });
  expect(await openPage.use(PageBackgrounds).setBackgroundImage('data:image/png;base64,AAAA')).toBe(false);
  openPage.use(PageBackgrounds).removeBackgroundImage();
  expect(openPage.use(PageBackgrounds).background().image).toBeNull();
  await openPage.undo();
  expect(openPage.use(PageBackgrounds).background().image).toContain('data:image/png');
});

test('the colour behind the page is one step', async () => {
  const { openPage } = await board([]);
  const before = openPage.use(PageBackgrounds).background().color;
  openPage.use(PageBackgrounds).setBackgroundColor('#112233', { live: true });
  openPage.use(PageBackgrounds).setBackgroundColor('#445566');
  expect(openPage.lastPage()!.background).toBe('#445566');
  await openPage.undo();
  expect(openPage.use(PageBackgrounds).background().color).toBe(before);
});
