import { expect, onTestFinished, test, vi } from 'vitest';
import { board, box } from '../../../../testing/board.fixture.ts';
import { Choosing } from '../arranging/choosing.ts';
import { ElementMotion } from './motion.ts';
import { OpenGroups } from '../groups/open-groups.ts';

test('an element’s timing is that of its page until it gets its own, and goes with the animation that it suited', async () => {
  const { openPage, store } = await board([box('a'), box('b', { qtvAnimationType: 'fade' })]);
  store.setPageMotion({ effect: 'effect1', time: 4 });
  openPage.use(Choosing).selectLayer('b');
  const automatic = { startTime: 0.5, duration: 0.5, easing: 'power1.out', splitText: false };
  expect([openPage.selection()!.motion, openPage.use(ElementMotion).automaticTiming()]).toMatchObject([
    { type: 'fade', timing: null, choices: { direction: 'right', intensity: 1 } },
    automatic,
  ]);
  openPage.use(ElementMotion).setTiming({ startTime: -2, duration: 0, easing: '', splitText: true });
  const least = { startTime: 0, duration: 0.1, easing: 'power1.out', splitText: true };
  expect([openPage.selection()!.motion!.timing, openPage.use(ElementMotion).automaticTiming()]).toEqual([
    least,
    automatic,
  ]);
  openPage.use(ElementMotion).setAnimation('fade-out');
  const last = { startTime: 3, duration: 0.8, easing: 'power1.in', splitText: false };
  expect([openPage.selection()!.motion!.timing, openPage.use(ElementMotion).automaticTiming()]).toEqual([
    least,
    last,
  ]);
  openPage.use(ElementMotion).setTiming(last);
  openPage.use(ElementMotion).setAnimation('rise');
  expect(openPage.selection()!.motion).toMatchObject({ type: 'rise', timing: null });
  expect(openPage.canUndo()).toBe(true);
});

test('a part of a group is known to move with the group, whatever animation it had', async () => {
  const objects = [box('a'), box('b', { qtvAnimationType: 'fade' })];
  const { openPage } = await board([box('both', { type: 'group', qtvElementType: 'group', objects })]);
  openPage.use(Choosing).selectLayer('both');
  expect(openPage.selection()!.motion).toMatchObject({ isGrouped: false, hasAnimatedParts: true });
  openPage.use(OpenGroups).enterIsolation(openPage.find('both'));
  openPage.choose([openPage.find('b')!]);
  expect(openPage.selection()!.motion).toMatchObject({ type: 'fade', isGrouped: true });
});

test('a photo in a frame has a timing, too', async () => {
  const clipPath = box('frame', { absolutePositioned: true });
  const { openPage } = await board([box('frame'), box('photo', { clipPath, qtvAnimationType: 'fade' })]);
  for (const chosen of ['photo', 'frame']) {
    openPage.use(Choosing).selectLayer(chosen);
    expect(openPage.use(ElementMotion).automaticTiming()).toMatchObject({ startTime: 0, duration: 0.5 });
  }
});

test('an animation that is tried is never stored and changes nothing; it plays on meanwhile', async () => {
  const { openPage } = await board([box('a')]);
  openPage.use(Choosing).selectLayer('a');
  const before = JSON.stringify(openPage.serialisePage());
  vi.useFakeTimers({ toFake: ['requestAnimationFrame', 'cancelAnimationFrame', 'performance'] });
  onTestFinished(() => void vi.useRealTimers());
  const angleLater = async (): Promise<number> => {
    await vi.advanceTimersByTimeAsync(200);
    return openPage.find('a')!.angle;
  };
  for (const type of ['fade', 'tumble', 'none', 'spin']) openPage.use(ElementMotion).previewAnimation(type);
  const angle = await angleLater();
  expect(angle).not.toBe(0);
  expect(JSON.stringify(openPage.serialisePage())).toBe(before);
  expect([0, angle]).not.toContain(await angleLater());
  openPage.use(ElementMotion).stopAnimationPreview();
  expect([openPage.dirty(), openPage.canUndo(), openPage.find('a')!.angle]).toEqual([false, false, 0]);
});
