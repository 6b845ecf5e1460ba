import { TestBed } from '@angular/core/testing';
import { text, track, video } from '@vantelle/design-format/video/video.fixture';
import { expect, test } from 'vitest';
import { cdp } from 'vitest/browser';
import { openVideo } from '../video-studio.fixture.ts';
import { VideoTimeline } from './timeline.component.ts';
import { setViewport } from '../../../testing/viewport.fixture.ts';

test('a finger scrolls the tracks where they are empty, moves the playhead with a tap, and moves clips', async () => {
  await setViewport(800, 600);
  localStorage.setItem('pellu.prefs', JSON.stringify({ videoZooms: { reel: 60 } }));
  const { studio, play, edits } = await openVideo(video([track('text', [text('a', [0, 240])])]));
  const root = TestBed.createComponent(VideoTimeline).nativeElement as HTMLElement;
  root.style.cssText = 'position: fixed; inset: 0; width: 800px; height: 300px; max-height: none';
  const scroller = root.querySelector('.scroller')!;
  await expect.poll(() => scroller.scrollWidth).toBeGreaterThan(1000);
  const frame = frameElement!.getBoundingClientRect();
  const scale = frame.width / innerWidth;
  const touch = (type: string, ...across: number[]) => {
    const { top } = root.querySelector('pellu-lane')!.getBoundingClientRect();
    const touchPoints = across.map((x) => ({ x: frame.x + x * scale, y: frame.y + (top + 20) * scale }));
    return cdp().send('Input.dispatchTouchEvent' as 'Input.insertText', { type, touchPoints } as never);
  };
  const swipe = async (from: number, by: number): Promise<void> => {
    await touch('touchStart', from);
    for (let step = 1; step <= 10; step++) await touch('touchMove', from + (by * step) / 10);
    await touch('touchEnd');
  };
  await swipe(200, 60);
  await expect.poll(() => edits.clip('a')!.start).toBe(120);
  const chosen = studio.selection();
  await swipe(700, -200);
  await expect.poll(() => scroller.scrollLeft).toBeGreaterThan(100);
  expect([play.playhead(), studio.selection()]).toEqual([0, chosen]);
  await touch('touchStart', 700);
  await touch('touchEnd');
  await expect.poll(play.playhead).toBeGreaterThan(900);
});
