import { expect, test } from 'vitest';
import { board } from '../../../../testing/board.fixture.ts';
import { png } from '../pictures.fixture.ts';
import { PageBackgrounds } from './background.ts';

test('a picture behind the page fills it or lies in it, with a look of its own', async () => {
  const { bridge } = await board([]);
  const place = (): unknown[] => {
    const { left, top, scaleX } = bridge.canvas!.backgroundImage!;
    return [left, top, scaleX];
  };
  const { width, height } = bridge.store.document()!;
  expect(
    await bridge.use(PageBackgrounds).setBackgroundImage(png(width * 2, height), 'fill', { opacity: 1.7 }),
  ).toBe(true);
  expect([place(), bridge.use(PageBackgrounds).background().opacity]).toEqual([[-width / 2, 0, 1], 1]);
  expect(await bridge.use(PageBackgrounds).setBackgroundImage(png(width * 2, height), 'fit')).toBe(true);
  expect(place()).toEqual([0, height / 4, 0.5]);
  bridge.use(PageBackgrounds).setBackgroundLook({ blend: '', opacity: -1 });
  expect(bridge.use(PageBackgrounds).background()).toMatchObject({ opacity: 0, blend: 'source-over' });
  expect(await bridge.use(PageBackgrounds).setBackgroundImage('data:image/png;base64,AAAA')).toBe(false);
  bridge.use(PageBackgrounds).removeBackgroundImage();
  expect(bridge.use(PageBackgrounds).background().image).toBeNull();
  await bridge.undo();
  expect(bridge.use(PageBackgrounds).background().image).toContain('data:image/png');
});

test('the colour behind the page is one step', async () => {
  const { bridge } = await board([]);
  const before = bridge.use(PageBackgrounds).background().color;
  bridge.use(PageBackgrounds).setBackgroundColor('#112233', { live: true });
  bridge.use(PageBackgrounds).setBackgroundColor('#445566');
  expect(bridge.lastPage()!.background).toBe('#445566');
  await bridge.undo();
  expect(bridge.use(PageBackgrounds).background().color).toBe(before);
});
