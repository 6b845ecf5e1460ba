import { TestBed } from '@angular/core/testing';
import type { ResolvedDocument } from '@vantelle/design-format';
import { emphasisDefaults, motionDefaults, type VisualClip } from '@vantelle/design-format/video/index';
import { overlay, picture, shape, text, track, video } from '@vantelle/design-format/video/video.fixture';
import { expect, test, vi } from 'vitest';
import { choicesIn, lostByTrying } from '../../../shared/studio/inspector/there-and-back.fixture.ts';
import { openVideo } from '../video-studio.fixture.ts';
import { VideoInspector } from './video-inspector.component.ts';

const SET: Partial<VisualClip> = {
  transition: { kind: 'wipe', direction: 'up', duration: 150 },
  in: { ...motionDefaults('slide', 'in', 600), duration: 90 },
  emphasis: { ...emphasisDefaults('pulse'), intensity: 77 },
};
const LOOKS = {
  stroke: { color: '#123456', width: 9 },
  shadow: { color: '#654321', blur: 3, x: 9, y: 9 },
  glow: { color: '#abcdef', blur: 5 },
  gradient: { color: '#00ff00', angle: 12 },
};
const PLATE = { color: '#ff0000', padding: 31, radius: 3 };

test.each([
  text('words', [0, 600], { ...SET, ...LOOKS, background: PLATE } as object),
  shape('shape', [0, 600], { ...SET, ...LOOKS } as object),
  picture('photo', [0, 600], {
    ...SET,
    kind: 'image',
    crop: { x: 0.1, y: 0, width: 0.5, height: 1 },
  } as object),
  {
    ...overlay('petals', [0, 600]),
    overlay: 'petals',
    shape: 'cherry',
    palette: ['#112233', '#445566'],
  } as const,
])('whatever is tried about a clip, the former choice brings all back: $id', async (clip) => {
  const { host, studio, edits } = await openVideo(video([track('video', [clip])]));
  const fixture = TestBed.createComponent(VideoInspector);
  studio.select([clip.id]);
  await fixture.whenStable();
  const reopen = async () => {
    edits.setProject({ background: studio.project()!.background === '#000000' ? '#ffffff' : '#000000' });
    await studio.work.close();
    await studio.work.open(structuredClone(host.designs.get('reel')) as unknown as ResolvedDocument);
    TestBed.tick();
    studio.select([clip.id]);
  };
  const root = fixture.nativeElement as HTMLElement;
  const whenStable = () => fixture.whenStable();
  const tabs = [...root.querySelectorAll<HTMLElement>('[data-tab]')].map(({ dataset }) => dataset['tab']);
  const all: string[] = [];
  for (const key of tabs) {
    const choices = () =>
      vi.waitFor(async () => {
        await whenStable();
        const tab = root.querySelector<HTMLElement>(`[data-tab="${key}"]`)!;
        if (tab.ariaSelected !== 'true') tab.click();
        await whenStable();
        expect(root.querySelector('pellu-lazy-screen > *')).not.toBeNull();
        return choicesIn(root);
      });
    const { tried, lost } = await lostByTrying({
      choices,
      whenStable,
      meanwhile: reopen,
      now: () => edits.clip(clip.id),
    });
    all.push(...tried);
    expect([key, lost]).toEqual([key, []]);
  }
  expect(all).not.toEqual([]);
});
