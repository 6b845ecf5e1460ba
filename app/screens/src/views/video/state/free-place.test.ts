import { TestBed } from '@angular/core/testing';
import { clipEnd, isVisual, type VisualClip } from '@vantelle/design-format/video/index';
import { expect, test, vi } from 'vitest';
import { text } from '../../../shared/studio/items/makers.ts';
import { SHAPE_ITEMS } from '../../../shared/studio/items/shapes.table.ts';
import { TEXT_GROUPS } from '../../../shared/studio/items/texts.table.ts';
import { openVideo } from '../video-studio.fixture.ts';
import { VideoInk } from './video-ink.ts';

test('texts that are added at one moment lie beside each other, later ones in the usual place', async () => {
  const { items, play, studio } = await openVideo();
  const item = TEXT_GROUPS[0]!.items[0]!;
  const added = (): VisualClip => {
    items.addItem(item);
    return studio.only()!.clip as VisualClip;
  };
  const boxes = [added(), added(), added()].toSorted((one, other) => one.y - other.y);
  for (const [index, box] of boxes.slice(1).entries())
    expect(box.y).toBeGreaterThanOrEqual(boxes[index]!.y + boxes[index]!.height);
  expect(boxes.every((box) => isVisual(box) && box.y >= 0 && box.y + box.height <= 1920)).toBe(true);
  const [first] = studio.project()!.tracks.at(-1)!.clips as VisualClip[];
  studio.apply((project) => ({ ...project, duration: 2400 }));
  play.seek(clipEnd(first!));
  expect(added().y).toBe(first!.y);
});

test('a new text has a box as tall as its words, about the same middle, in the step that adds it', async () => {
  const { items, studio } = await openVideo();
  items.addItem(text('long', 'Long', 'Open all night and all day', { size: 200, tall: 100 }));
  const box = () => studio.only()!.clip as VisualClip;
  const middle = box().y + box().height / 2;
  await vi.waitFor(() => expect(box().height).toBeGreaterThan(400));
  expect(Math.abs(box().y + box().height / 2 - middle)).toBeLessThan(2);
  studio.work.undo();
  expect(studio.project()!.tracks).toEqual([]);
});

test('what is drawn on a shape stays where the pen was', async () => {
  const { items, studio } = await openVideo();
  items.addItem(SHAPE_ITEMS[0]!);
  studio.select([]);
  const settings = { color: '#ff0000', size: 8, opacity: 1 };
  const pts = [500, 540, 600].map((x) => ({ x, y: 960 }));
  TestBed.inject(VideoInk).addStroke({ pen: 'pen', settings, pts });
  const { x, y, width, height } = studio.only()!.clip as VisualClip;
  expect([x + width / 2, y + height / 2].map(Math.round)).toEqual([550, 960]);
});
