/*
 * Writes words of different lengths into a template's text and follows the size that comes out.
 * The film serves as its own template, so the text's place is its own box of 400 by 88 with size
 * 80.
 */
import { TestBed } from '@angular/core/testing';
import { text, track, video } from '@vantelle/design-format/video/video.fixture';
import type { PlatformBridge } from '@vantelle/host-bridge';
import { expect, test, vi } from 'vitest';
import { ClipEditing } from '../inspector/clip-editing.ts';
import { openVideo } from '../video-studio.fixture.ts';

test('longer words of a template get smaller until they fit its place, and large again with short ones', async () => {
  const project = video(
    [track('text', [text('t', [0, 600], { width: 400, height: 88, size: 80, text: 'New' })])],
    {
      templateId: 'sale',
    },
  );
  const template = vi.fn(async () => ({ project, fonts: {} }));
  const host = {
    mediaUrls: async () => ({}),
    fonts: async () => ({}),
    saveCover: async () => true,
    template,
  };
  const { studio } = await openVideo(project, { video: host } as unknown as Partial<PlatformBridge>);
  const editing = TestBed.inject(ClipEditing);
  studio.select(['t']);
  TestBed.tick();
  // Without an engine nothing can be measured, and a new text would keep its old size.
  await studio.engine()!.ready(studio.project()!);
  await vi.waitFor(() => expect(template).toHaveBeenCalledWith('sale'));
  const write = (words: string) => {
    editing.set({ text: words });
    return editing.text()!;
  };
  // Written again until it fits: the template's places are stored a little after it was asked for,
  // and until then the size stays 80.
  await vi.waitFor(() => expect(write(`Everything ${'must '.repeat(8)}go`).size).toBeLessThan(40));
  const long = editing.text()!;
  // The box may be one taller than its place of 88, and its middle stays at 860 + 44 = 904.
  expect([long.height <= 89, Math.abs(long.y + long.height / 2 - (860 + 44)) < 2]).toEqual([true, true]);
  expect(write('Now').size).toBe(80);
  // A size of the person's own stays.
  editing.set({ size: 60 });
  // 60 is neither the template's 80 nor the size that fits "Now", also 80, so it counts as chosen
  // and longer words leave it alone.
  expect(write('Everything must go').size).toBe(60);
});
