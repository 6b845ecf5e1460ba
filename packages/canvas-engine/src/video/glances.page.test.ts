import { picture, track, video } from '@vantelle/design-format/video/video.fixture';
import { expect, test } from 'vitest';
import { Glances } from './glances.ts';
import { MediaHost } from './media-host.ts';
import { greyClip } from './media/grey-clip.fixture.ts';

test('a moment far away shows from copies, where they are, and the next frame from the file', async () => {
  const url = await greyClip(Array.from({ length: 20 }, (_, frame) => frame / 10));
  const clips = [
    picture('one', [0, 240]),
    picture('same', [0, 240]),
    picture('later', [0, 180], { trimIn: 60 }),
  ];
  const project = video(
    clips.map((clip) => track('video', [clip], { id: clip.id })),
    { duration: 240, media: [{ id: 'm', kind: 'video', source: 'library', ref: 'a' }] },
  );
  const host = new MediaHost({ family: () => 'serif', urlOf: () => url });
  const glances = new Glances(host, () => url);
  await host.prepare(0, project);
  expect(await glances.at(project, 120)).toBeNull();
  await glances.prepare(project, 0);
  expect(await glances.at(project, 12)).toBeNull();
  const glance = (await glances.at(project, 120))!;
  const lightness = (id: string): number => {
    const g = new OffscreenCanvas(64, 32).getContext('2d')!;
    g.drawImage(glance.picture({} as never, 0, id)!.source, 0, 0);
    return g.getImageData(48, 16, 1, 1).data[0]!;
  };
  for (const [id, expected] of Object.entries({ one: 100, same: 100, later: 150 }))
    expect(Math.abs(lightness(id) - expected), id).toBeLessThan(5);
  glance.close();
  glances.close();
  host.dispose();
});
