import { TestBed } from '@angular/core/testing';
import { text, track, video } from '@vantelle/design-format/video/video.fixture';
import { expect, test, vi } from 'vitest';
import { OpenDialog } from '../../../controls/floating/dialogs/dialogs.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { VideoEngines } from '../../../shared/studio/items/engine/video-engines.ts';
import { TemplatePreview } from './template-preview.dialog.ts';

const PROJECT = video([track('text', [text('a', [0, 1200])])], { duration: 1200 });
const CARD = { id: 'sale', name: 'Sale', aspectRatio: '16:9', duration: 10, keywords: [], mediaTypes: [] };

test('a template plays anew from its end; closed while it is read, it stays silent', async () => {
  let now = 0;
  const drawn = vi.fn(async () => {});
  const play = vi.fn(async (_project: unknown, _from: number) => () => now);
  const engine = { play, draw: drawn, stop: () => {}, dispose: () => {} };
  const read = vi.fn(() => PROJECT);
  const found = Object.defineProperty({}, 'project', { get: read });
  const template = vi.fn(async () => found);
  TestBed.configureTestingModule({
    providers: [
      { provide: PLATFORM_BRIDGE, useValue: { video: { template } } },
      { provide: VideoEngines, useValue: { create: () => engine } },
      { provide: OpenDialog, useValue: new OpenDialog(CARD, () => {}) },
    ],
  });
  const fixture = TestBed.createComponent(TemplatePreview);
  const button = (title: string) =>
    vi.waitFor(() => {
      const one = (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>(`[title=${title}]`);
      expect(one).not.toBeNull();
      return one!;
    });
  await button('Pause');
  now = 1197;
  await vi.waitFor(() => expect(drawn).toHaveBeenLastCalledWith(expect.anything(), PROJECT, 1197));
  now = 1200;
  (await button('Play')).click();
  expect(play.mock.lastCall).toEqual([PROJECT, 0]);
  fixture.destroy();

  play.mockClear();
  read.mockClear();
  const reading = Promise.withResolvers<typeof found>();
  template.mockReturnValue(reading.promise);
  const closed = TestBed.createComponent(TemplatePreview);
  await vi.waitFor(() => expect(template).toHaveBeenCalledTimes(2));
  closed.destroy();
  reading.resolve(found);
  await vi.waitFor(() => expect(read).toHaveBeenCalled());
  expect(play).not.toHaveBeenCalled();
});
