/*
 * Checks how MockupStudio behaves when calls overlap: two loads share one reading, and a redraw
 * gives way to a newer choice. The bridge is mocked, and the tests steer the timing with a promise
 * they resolve themselves and with a mark they change between calls.
 */
import { TestBed } from '@angular/core/testing';
import { expect, test, vi } from 'vitest';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { bytesOf } from './pictures.ts';
import { MockupStudio } from './mockup-studio.ts';

test('whoever asks for the mockups while they are being read waits for them, too', async () => {
  const { promise, resolve } = Promise.withResolvers<object>();
  const mockups = vi.fn(() => promise);
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: { mockups } }] });
  const studio = TestBed.inject(MockupStudio);
  void studio.load();
  // Called before the first load has settled, so it must join that reading; if it returned at
  // once, the length would be 0.
  const late = studio.load().then(() => studio.mockups().length);
  setTimeout(() => resolve({ mockups: [{ id: 'poster' }] }));
  expect(await late).toBe(1);
  expect(mockups).toHaveBeenCalledOnce();
});

test('a chosen design that was changed since is drawn again', async () => {
  let mark = 'red';
  const bytes = await bytesOf(
    Object.assign(document.createElement('canvas'), { width: 2, height: 2 }),
    'png',
  );
  const mockupDesignPicture = vi.fn(async () => ({ bytes, name: 'Card', mark }));
  // Reads mark at each call, so assigning a new colour word below acts as an edit of the design.
  const platform = { mockupDesignPicture, mockupDesignMarks: async () => [mark] };
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: platform }] });
  const studio = TestBed.inject(MockupStudio);
  await studio.useDesign('card');
  await studio.freshen();
  // The mark is still 'red', as it was when drawn, so freshen() doesn't draw again.
  expect(mockupDesignPicture).toHaveBeenCalledOnce();
  mark = 'blue';
  await studio.freshen();
  expect(studio.source()).toMatchObject({ designId: 'card', mark: 'blue' });
  // It doesn't take the place of one that is chosen meanwhile.
  mark = 'green';
  const freshening = studio.freshen();
  // Chosen while freshen() is still waiting. The count of choices has then moved on, and freshen()
  // starts over with the newer design instead of redrawing 'card'.
  await studio.useDesign('menu');
  await freshening;
  expect(studio.source()).toMatchObject({ designId: 'menu' });
});
