import { expect, onTestFinished, test, vi } from 'vitest';
import { board, box } from '../board.fixture.ts';

test('an element’s timing is that of its page until it gets its own, and goes with the animation that it suited', async () => {
  const { bridge, store } = await board([box('a'), box('b', { qtvAnimationType: 'fade' })]);
  store.setPageMotion({ effect: 'effect1', time: 4 });
  bridge.selectLayer('b');
  const automatic = { startTime: 0.5, duration: 0.5, easing: 'power1.out', splitText: false };
  expect([bridge.selection()!.motion, bridge.automaticTiming()]).toMatchObject([
    { type: 'fade', timing: null, choices: { direction: 'right', intensity: 1 } },
    automatic,
  ]);
  bridge.setTiming({ startTime: -2, duration: 0, easing: '', splitText: true });
  const least = { startTime: 0, duration: 0.1, easing: 'power1.out', splitText: true };
  expect([bridge.selection()!.motion!.timing, bridge.automaticTiming()]).toEqual([least, automatic]);
  bridge.setAnimation('fade-out');
  const last = { startTime: 3, duration: 0.8, easing: 'power1.in', splitText: false };
  expect([bridge.selection()!.motion!.timing, bridge.automaticTiming()]).toEqual([least, last]);
  bridge.setTiming(last);
  bridge.setAnimation('rise');
  expect(bridge.selection()!.motion).toMatchObject({ type: 'rise', timing: null });
  expect(bridge.canUndo()).toBe(true);
});

test('a photo in a frame has a timing, too', async () => {
  const clipPath = box('frame', { absolutePositioned: true });
  const { bridge } = await board([box('frame'), box('photo', { clipPath, qtvAnimationType: 'fade' })]);
  for (const chosen of ['photo', 'frame']) {
    bridge.selectLayer(chosen);
    expect(bridge.automaticTiming()).toMatchObject({ startTime: 0, duration: 0.5 });
  }
});

test('an animation that is tried is never stored and changes nothing; it plays on meanwhile', async () => {
  const { bridge } = await board([box('a')]);
  bridge.selectLayer('a');
  const before = JSON.stringify(bridge.serialisePage());
  vi.useFakeTimers({ toFake: ['requestAnimationFrame', 'cancelAnimationFrame', 'performance'] });
  onTestFinished(() => void vi.useRealTimers());
  const angleLater = (): number => {
    vi.advanceTimersByTime(200);
    return bridge.find('a')!.angle;
  };
  for (const type of ['fade', 'tumble', 'none', 'spin']) bridge.previewAnimation(type);
  const angle = angleLater();
  expect(angle).not.toBe(0);
  expect(JSON.stringify(bridge.serialisePage())).toBe(before);
  expect([0, angle]).not.toContain(angleLater());
  bridge.stopAnimationPreview();
  expect([bridge.dirty(), bridge.canUndo(), bridge.find('a')!.angle]).toEqual([false, false, 0]);
});
