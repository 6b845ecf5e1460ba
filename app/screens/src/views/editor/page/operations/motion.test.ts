import { expect, onTestFinished, test, vi } from 'vitest';
import { board, box } from '../../../../testing/board.fixture.ts';
import { Choosing } from './choosing.ts';
import { ElementMotion } from './motion.ts';

test('an element’s timing is that of its page until it gets its own, and goes with the animation that it suited', async () => {
  const { bridge, store } = await board([box('a'), box('b', { qtvAnimationType: 'fade' })]);
  store.setPageMotion({ effect: 'effect1', time: 4 });
  bridge.use(Choosing).selectLayer('b');
  const automatic = { startTime: 0.5, duration: 0.5, easing: 'power1.out', splitText: false };
  expect([bridge.selection()!.motion, bridge.use(ElementMotion).automaticTiming()]).toMatchObject([
    { type: 'fade', timing: null, choices: { direction: 'right', intensity: 1 } },
    automatic,
  ]);
  bridge.use(ElementMotion).setTiming({ startTime: -2, duration: 0, easing: '', splitText: true });
  const least = { startTime: 0, duration: 0.1, easing: 'power1.out', splitText: true };
  expect([bridge.selection()!.motion!.timing, bridge.use(ElementMotion).automaticTiming()]).toEqual([
    least,
    automatic,
  ]);
  bridge.use(ElementMotion).setAnimation('fade-out');
  const last = { startTime: 3, duration: 0.8, easing: 'power1.in', splitText: false };
  expect([bridge.selection()!.motion!.timing, bridge.use(ElementMotion).automaticTiming()]).toEqual([
    least,
    last,
  ]);
  bridge.use(ElementMotion).setTiming(last);
  bridge.use(ElementMotion).setAnimation('rise');
  expect(bridge.selection()!.motion).toMatchObject({ type: 'rise', timing: null });
  expect(bridge.canUndo()).toBe(true);
});

test('a photo in a frame has a timing, too', async () => {
  const clipPath = box('frame', { absolutePositioned: true });
  const { bridge } = await board([box('frame'), box('photo', { clipPath, qtvAnimationType: 'fade' })]);
  for (const chosen of ['photo', 'frame']) {
    bridge.use(Choosing).selectLayer(chosen);
    expect(bridge.use(ElementMotion).automaticTiming()).toMatchObject({ startTime: 0, duration: 0.5 });
  }
});

test('an animation that is tried is never stored and changes nothing; it plays on meanwhile', async () => {
  const { bridge } = await board([box('a')]);
  bridge.use(Choosing).selectLayer('a');
  const before = JSON.stringify(bridge.serialisePage());
  vi.useFakeTimers({ toFake: ['requestAnimationFrame', 'cancelAnimationFrame', 'performance'] });
  onTestFinished(() => void vi.useRealTimers());
  const angleLater = async (): Promise<number> => {
    await vi.advanceTimersByTimeAsync(200);
    return bridge.find('a')!.angle;
  };
  for (const type of ['fade', 'tumble', 'none', 'spin']) bridge.use(ElementMotion).previewAnimation(type);
  const angle = await angleLater();
  expect(angle).not.toBe(0);
  expect(JSON.stringify(bridge.serialisePage())).toBe(before);
  expect([0, angle]).not.toContain(await angleLater());
  bridge.use(ElementMotion).stopAnimationPreview();
  expect([bridge.dirty(), bridge.canUndo(), bridge.find('a')!.angle]).toEqual([false, false, 0]);
});
