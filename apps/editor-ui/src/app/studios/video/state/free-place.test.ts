import { clipEnd, isVisual, type VisualClip } from '@vantelle/design-format/video/index';
import { expect, test } from 'vitest';
import { TEXT_GROUPS } from '../items/texts.table.ts';
import { openVideo } from '../video-studio.fixture.ts';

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
