import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { VideoProject } from '@vantelle/design-format/video/index';
import { expect, test, vi } from 'vitest';
import { VideoEngines } from './engine/video-engines.ts';
import { OVERLAY_GROUPS } from './overlays.table.ts';
import { MUSIC_GROUPS } from './sounds.table.ts';
import { text } from './makers.ts';
import { ItemPictures } from './item-pictures.ts';
import { pictureProject } from './picture-project.ts';

const fontsOf = ({ tracks }: VideoProject) =>
  tracks.flatMap(({ clips }) => clips.map((clip) => 'font' in clip && clip.font));

test('an item stands in the middle of its picture, and an overlay fills it', () => {
  const { project, at } = pictureProject(text('t', 'Words', 'Fresh bread'), 4 / 3)!;
  const [clip] = project.tracks[0]!.clips as { x: number; width: number; duration: number }[];
  expect(clip!.x + clip!.width / 2).toBeCloseTo(project.width / 2);
  expect(project.width / project.height).toBeCloseTo(4 / 3);
  expect(at).toBeLessThan(clip!.duration);
  const overlay = pictureProject(OVERLAY_GROUPS[0]!.items[0]!, 2)!;
  expect(overlay.project.tracks[0]!.clips[0]).toMatchObject({ x: 0, width: overlay.project.width });
  expect(pictureProject(MUSIC_GROUPS[0]!.items[0]!, 1)).toBeNull();
});

test('pictures that are drawn at once all have their fonts, from one engine that goes with the last of them', async () => {
  const drawn: unknown[] = [];
  const dispose = vi.fn();
  const engine = {
    ready: () => Promise.resolve(),
    drawWith: async (loaded: VideoProject) => drawn.push(fontsOf(loaded)),
    fontsArrived: signal(0),
    dispose,
  };
  const create = vi.fn(() => engine);
  TestBed.configureTestingModule({ providers: [{ provide: VideoEngines, useValue: { create } }] });
  const pictures = TestBed.inject(ItemPictures);
  const gone = [pictures.show(), pictures.show()];
  const fonts = ['poppins-800', 'lora-400'];
  const items = fonts.map((font) => text(font, font, 'Words', { font }));
  await Promise.all(items.map((item) => pictures.draw(document.createElement('canvas'), item)));
  expect([drawn, create.mock.calls.length]).toEqual([[fonts, fonts], 1]);
  gone[0]!();
  expect(dispose).not.toHaveBeenCalled();
  gone[1]!();
  expect(dispose).toHaveBeenCalledOnce();
});
