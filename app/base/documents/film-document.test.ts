/*
 * Stores one video design three times, with another file or with its track hidden, and looks at
 * what comes out for its media and fonts. A file that the vault holds turns into an address, a
 * lost one into an empty text. That empty text refuses the export only when a clip on a shown
 * track uses the medium.
 */
import path from 'node:path';
import { picture, text, track, video } from '@vantelle/design-format/video/video.fixture';
import { expect, test } from 'vitest';
import { exportHandlers } from '../../exports/exports.ts';
import { designOf } from '../../exports/export-format.ts';
import { testHost } from '../../host/test-host.ts';
import { filmDocument } from './film-document.ts';

test('a video is drawn from the addresses of its files and fonts; one that lacks a file is refused before anybody is asked for a name', async () => {
  const host = await testHost();
  const { id, document } = host.vault.createDesign({ name: 'Film', width: 1080, height: 1920 });
  const { ref } = await host.vault.addAsset(id, new Uint8Array([1, 2, 3]), { ext: 'mp4' });
  const [added] = await host.desktop.call<{ family: string }[]>('fonts:add', [
    path.resolve('content/assets/fonts/allura.ttf'),
  ]);
  const font = added!.family;
  const clips = [picture('p', [0, 120]), text('t', [120, 120], { font })];
  const media = (name: string, file: string) =>
    ({ id: name, kind: 'video', source: 'library', ref: file, name }) as const;
  const store = (file: string, hidden = false) => {
    const used = media('m', file);
    const timeline = video([track('video', clips, { hidden })], {
      media: [used, media('unused', 'assets/gone.mp4')],
    });
    host.vault.updateDocument(id, { ...document, timeline: timeline as never });
  };
  store(ref);
  const { timeline, fontUrls } = filmDocument(host, designOf(host, id));
  // The second medium is gone too, yet nothing is thrown, as no clip uses it.
  expect(timeline).toMatchObject({
    media: [{ ref: expect.stringMatching(/^pellu:\/\/vault\//) }, { ref: '' }],
  });
  expect(fontUrls).toEqual({ [`video-${font}`]: expect.stringMatching(/^pellu:\/\/vault\//) });

  store('assets/gone.mp4');
  const write = exportHandlers(host)['export:file'](id, { format: 'video' });
  await expect(write).rejects.toThrow('The library no longer has “m”. Replace it in the video');
  // The refusal has to come first, or people would choose a file name for nothing.
  expect(host.desktop.dialogsAsked).toEqual([]);
  // Same lost file, but clips of hidden tracks don't count as use.
  store('assets/gone.mp4', true);
  expect(() => filmDocument(host, designOf(host, id))).not.toThrow();
});
