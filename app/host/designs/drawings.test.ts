import { expect, test } from 'vitest';
import { emptyProject } from '@vantelle/design-format/video/index';
import type { ExportPage } from '../../exports/pages/export-page.ts';
import { testHost } from '../test-host.ts';
import { drawingsOf } from './drawings.ts';

test('a long video is drawn moment by moment, each without what shows at other times and clips whose files are gone', async () => {
  const host = await testHost();
  const { id, document } = host.vault.createDesign({ name: 'Credits', width: 100, height: 100 });
  const lines = Array.from({ length: 50 }, (_, index) => ({
    id: `line ${index}`,
    kind: 'text',
    text: `Name ${index}`,
    start: index * 120,
    duration: 120,
  }));
  const project = emptyProject({ id, name: 'Credits', aspectRatio: '1:1' });
  const lost = { id: 'lost', kind: 'image', media: 'gone', start: 0, duration: 6000 };
  const timeline = {
    ...project,
    tracks: [
      { id: 'names', kind: 'text', clips: lines },
      { id: 'photos', kind: 'video', clips: [lost] },
    ],
    media: [{ id: 'gone', kind: 'image', source: 'library', ref: 'assets/gone.png' }],
  };
  host.vault.updateDocument(id, { ...document, timeline });
  const sent: string[] = [];
  const page = { call: async (_name: string, request: unknown) => sent.push(JSON.stringify(request)) };
  for (const draw of await drawingsOf(host, id)) await draw(page as unknown as ExportPage);
  expect(sent.join('')).not.toContain('gone');
  expect(sent.map((request) => request.match(/Name \d+/g)!.length)).toEqual(lines.map(() => 1));
});
