import { TestBed } from '@angular/core/testing';
import { expect, test, vi } from 'vitest';
import { ShortcutService } from '../../services/shortcuts/shortcut.service.ts';
import { collage, frame, mosaic, openCollage, photo } from './collage-studio.fixture.ts';
import { COLLAGE_KEYS } from './keys.ts';

const PARTS = ['one', 'two'].map((id, place) => {
  const { cell: _cell, ...part } = frame(id, [0, 1]);
  return { ...part, tile: { of: 'heart', x: place / 2, y: 0, w: 0.5, h: 1 } };
});
const HEART = mosaic('heart', { rows: 1 });
const FREE = {
  ...frame('free', [0, 1], 'a'),
  cell: undefined,
  box: { x: 10, y: 10, width: 100, height: 100, rotation: 0 },
};

async function withKeys() {
  const project = collage([frame('tiled', [0, 1]), FREE, HEART, ...PARTS], { media: [photo('a')] });
  const open = await openCollage(project);
  const detach = TestBed.inject(ShortcutService).attach({ isShown: () => true, commands: COLLAGE_KEYS });
  const press = (code: string, more: KeyboardEventInit = {}): void => {
    const key = code.replace(/^Key/, '').toLowerCase();
    const event = { key: key.length > 1 ? code : key, code, bubbles: true, cancelable: true, ...more };
    document.body.dispatchEvent(new KeyboardEvent('keydown', event));
  };
  return { ...open, press, detach };
}

test('Enter begins and ends a crop; Escape gives up a part of a mosaic, then the choice', async () => {
  const { studio, press, detach } = await withKeys();
  studio.select(['free']);
  press('Enter');
  expect(studio.editing()).toBe('free');
  press('Enter');
  expect([studio.editing(), studio.selection()]).toEqual([null, ['free']]);
  studio.select(['one']);
  press('Escape');
  expect(studio.selection()).toEqual(['heart']);
  press('Escape');
  expect(studio.selection()).toEqual([]);
  detach();
});

test('Enter leaves the photo of a locked frame alone', async () => {
  const { studio, edits, press, detach } = await withKeys();
  edits.patch('free', { locked: true });
  studio.select(['free']);
  press('Enter');
  expect(studio.editing()).toBeNull();
  detach();
});

test('arrows move what stands free, and holding one is one step', async () => {
  vi.spyOn(performance, 'now').mockReturnValue(0);
  const { studio, press, detach } = await withKeys();
  studio.select(['tiled', 'free']);
  for (const shiftKey of [false, false, true]) press('ArrowRight', { shiftKey });
  expect(studio.project()!.items).toMatchObject([{ cell: { x: 0, w: 1 } }, { box: { x: 22 } }, {}, {}, {}]);
  studio.work.undo();
  expect([studio.project()!.items[1], studio.work.canUndo()]).toMatchObject([{ box: { x: 10 } }, false]);
  detach();
});

test('the stage zooms from a quarter to eight times', async () => {
  const { studio, press, detach } = await withKeys();
  studio.zoom.set(7);
  press('Equal', { ctrlKey: true });
  expect(studio.zoom()).toBe(8);
  studio.zoom.set(0.3);
  press('Minus', { ctrlKey: true });
  expect(studio.zoom()).toBe(0.25);
  press('Digit0', { ctrlKey: true });
  expect(studio.zoom()).toBe(1);
  detach();
});
