import type { MediaKind, VideoProject } from '@vantelle/design-format/video/index';
import { picture, track, video } from '@vantelle/design-format/video/video.fixture';
import { Mp4OutputFormat, WebMOutputFormat } from 'mediabunny';
import { expect, test, vi } from 'vitest';
import { MediaHost } from './media-host.ts';
import { greyClip } from './media/grey-clip.fixture.ts';

const project = (kind: Exclude<MediaKind, 'audio'>, clips: [id: string, trimIn: number][]): VideoProject => {
  const tracks = clips.map(([id, trimIn]) => track(kind, [picture(id, [0, 1200], { kind, trimIn })], { id }));
  return video(tracks, { media: [{ id: 'm', kind, source: 'library', ref: 'a' }] });
};

const hostOf = (url: string | null) => new MediaHost({ family: () => 'serif', urlOf: () => url });

/** What a clip shows, drawn small: the lightness of its middle right, or of another place. */
function lightness(host: MediaHost, id: string, [x, y] = [48, 16]): number {
  const shown = host.picture({} as never, 0, id)!;
  const g = new OffscreenCanvas(shown.width, shown.height).getContext('2d')!;
  const place = [0, 0, shown.width, shown.height] as const;
  if (shown.draw) shown.draw(g, ...place, ...place);
  else g.drawImage(shown.source, 0, 0);
  return g.getImageData(x!, y!, 1, 1).data[0]!;
}

test.each([
  ['clips', new Mp4OutputFormat()],
  ['recordings without a length', new WebMOutputFormat({ appendOnly: true })],
])('%s show the right picture at every moment', async (_name, format) => {
  // Onwards, after jumps and at the end; two clips show one file at once.
  // The frame rate changes on the way.
  const times = [
    0, 0.1, 0.2, 0.3, 0.35, 0.4, 0.45, 0.5, 0.7, 0.9, 1.1, 1.3, 1.4, 1.5, 1.6, 1.7, 1.8, 1.9, 2, 2.1,
  ];
  const host = hostOf(await greyClip(times, { format }));
  const both = project('video', [
    ['one', 0],
    ['other', 60],
  ]);
  const shownAt = (seconds: number) => times.findLastIndex((time) => time <= seconds + 1e-6);
  for (const tick of [0, 6, 12, 18, 40, 46, 52, 130, 20, 21, 200, 60, 1100]) {
    await host.prepare(tick, both);
    for (const [id, trimIn] of [
      ['one', 0],
      ['other', 60],
    ] as const) {
      const expected = shownAt((tick + trimIn) / 120) * 10;
      expect(Math.abs(lightness(host, id) - expected), `${id} at ${tick}`).toBeLessThan(5);
    }
  }
  host.dispose();
});

test('a clip that a phone has stored on its side stands upright', async () => {
  const host = hostOf(await greyClip([0, 0.1, 0.2, 0.3, 0.4, 0.5], { rotation: 90 }));
  await host.prepare(60, project('video', [['one', 0]]));
  expect(host.picture({} as never, 0, 'one')).toMatchObject({ width: 32, height: 64 });
  expect(lightness(host, 'one', [16, 10])).toBeLessThan(10);
  expect(lightness(host, 'one', [16, 50])).toBeGreaterThan(40);
  host.dispose();
});

/** Two pictures, red and blue; the second lasts as long as people's programs write "no time". */
const GIF =
  'data:image/gif;base64,R0lGODlhAQABAIEAAP8AAAAA/wAAAAAAACH5BAQyAAAALAAAAAABAAEAAAICRAEAIfkEBAAAAAAsAAAAAAEAAQAAAgJMAQA7';

test('animated pictures go round, whatever times their frames have', async () => {
  const host = hostOf(GIF);
  const shown: number[] = [];
  for (const tick of [0, 59, 61, 71, 73, 133]) {
    await host.prepare(tick, project('gif', [['one', 0]]));
    shown.push(lightness(host, 'one', [0, 0]));
  }
  expect(shown).toEqual([255, 255, 0, 0, 255, 0]);
});

test('a file that is gone or broken is missing, and everything else is drawn', async () => {
  const broken = URL.createObjectURL(new Blob(['no picture']));
  for (const [kind, url] of [
    ['video', broken],
    ['image', broken],
    ['gif', broken],
    ['image', null],
  ] as const) {
    const host = hostOf(url);
    await host.prepare(0, project(kind, [['one', 0]]));
    expect([...host.missing], kind).toEqual(['m']);
    expect(host.picture({} as never, 0, 'one')).toBeNull();
  }
});

test('a clip that never answers is given up, and shows its later moments', async () => {
  const host = hostOf(await greyClip([0, 0.1, 0.2, 0.3]));
  const clip = project('video', [['one', 0]]);
  const flush = vi.spyOn(VideoDecoder.prototype, 'flush').mockReturnValue(new Promise(() => {}));
  const decode = vi.spyOn(VideoDecoder.prototype, 'decode').mockReturnValue();
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const stuck = expect(host.prepare(12, clip)).rejects.toThrow('a clip would not go to 0.10 s');
  await vi.waitFor(() => expect(flush).toHaveBeenCalled());
  vi.advanceTimersByTime(5000);
  vi.useRealTimers();
  await stuck;
  for (const stub of [flush, decode]) stub.mockRestore();
  await host.prepare(24, clip);
  expect([lightness(host, 'one') > 15, host.missing.size]).toEqual([true, 0]);
  host.dispose();
});

test('the worker that makes generated sounds leaves with the video, after its last sound', async () => {
  const worker = { postMessage: vi.fn(), terminate: vi.fn() } as never as Worker;
  const host = new MediaHost({ family: () => 'serif', urlOf: () => null, worker: () => worker });
  const sound = host.synthesise!({ type: 'silence' } as never, 1, { from: 0, until: 1 });
  host.dispose();
  expect(worker.terminate).not.toHaveBeenCalled();
  const samples = new Float32Array(4);
  worker.onmessage!({ data: samples } as MessageEvent);
  expect(await sound).toBe(samples);
  expect(worker.terminate).toHaveBeenCalledTimes(1);
});
