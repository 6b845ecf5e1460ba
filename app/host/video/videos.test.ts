import fs from 'node:fs';
import path from 'node:path';
import { expect, test } from 'vitest';
import { emptyProject } from '@vantelle/design-format/video/index';
import { IncludedFonts } from '../../base/documents/included-fonts.ts';
import { testHost } from '../test-host.ts';
import { VideoTemplates, videoTemplateHandlers } from './templates.ts';

const JPEG = `data:image/jpeg;base64,${Buffer.from('a picture').toString('base64')}`;

test('a video’s media have the addresses of their files, and its studio stores its cover', async () => {
  const host = await testHost();
  const { id } = host.vault.createDesign({ width: 1080, height: 1920 });
  const { ref } = await host.vault.addAsset(id, new Uint8Array([1, 2, 3]), { ext: 'mp4' });
  const media = [
    { id: 'clip', ref },
    { id: 'gone', ref: ref.replace(/[0-9a-f]{8}/, '00000000') },
    { id: 'elsewhere', ref: '../etc/passwd' },
    { id: 'drawn', recipe: {} },
  ];
  const urls = await host.desktop.call<Record<string, string>>('video:media-urls', { media });
  expect(urls).toEqual({ clip: expect.stringMatching(/^pellu:\/\/vault\/assets\/.*\.mp4$/) });

  expect(await host.desktop.call('video:cover', id, JPEG.replace('jpeg', 'png'))).toBe(false);
  expect(await host.desktop.call('video:cover', 'nobody', JPEG)).toBe(false);
  expect(await host.desktop.call('video:cover', id, JPEG)).toBe(true);
  const cover = path.join(host.vault.root, host.vault.rowOf(id)!.cover_path!);
  expect(fs.readFileSync(cover, 'utf8')).toBe('a picture');
});

test('templates come as cards, and one at a time with its video and fonts', async () => {
  const host = await testHost();
  const assets = path.join(host.folder, 'assets');
  const write = (file: string, content: unknown): void => {
    fs.mkdirSync(path.dirname(path.join(assets, file)), { recursive: true });
    fs.writeFileSync(path.join(assets, file), JSON.stringify(content));
  };
  write('fonts/manifest.json', [
    { key: 'plain', name: 'Plain', weight: 400, style: 'normal', file: 'plain.ttf', sha256: 'a'.repeat(64) },
  ]);
  const included = new IncludedFonts(host.vault, assets);
  const handlers = videoTemplateHandlers(new VideoTemplates(host.vault, included, assets));
  expect(() => handlers['video:templates']()).toThrow('comes without video templates');

  const project = emptyProject({ id: 'reels-bakery', name: 'Bakery' });
  const card = { id: 'reels-bakery', name: 'Bakery', group: 'reels', keywords: ['bread'] };
  const template = { ...card, thumbnail: 'thumbs/reels-bakery.webp', fonts: ['plain', 'gone'], project };
  const group = { id: 'reels', name: 'Reels', description: 'Short.' };
  const templates = { version: 1, groups: [{ ...group, kinds: ['Tip'] }], templates: [template] };
  write('video-templates/library.json', templates);

  const { groups, cards } = await handlers['video:templates']();
  expect(groups).toEqual([group]);
  expect(cards).toEqual([
    { ...card, thumbnail: 'pellu://app/video-templates/thumbs/reels-bakery.webp', scenes: 0 },
  ]);
  const fonts = { plain: { family: 'video-plain', url: 'pellu://app/fonts/plain.ttf' } };
  expect(await handlers['video:template']('reels-bakery')).toEqual({ project, fonts });
  expect(await handlers['video:template']('nobody')).toBeNull();
});

test('a font of the library goes by its id', async () => {
  const host = await testHost();
  const font = path.join(host.folder, 'Own.ttf');
  fs.copyFileSync(path.resolve('content/assets/fonts/allura.ttf'), font);
  const [added] = await host.desktop.call<{ family: string }[]>('fonts:add', [font]);
  const family = added!.family;
  const fonts = await host.desktop.call('video:fonts', [family, 'qtvFont']);
  expect(fonts).toEqual({
    [family]: { family: `video-${family}`, url: expect.stringMatching(/^pellu:\/\/vault\/assets\//) },
  });
});
