import { fakeDesktop } from '@vantelle/desktop/fake';
import type { ResolvedDocument } from '@vantelle/design-format';
import sharp from 'sharp';
import { expect, test } from 'vitest';
import { startExportDesktop } from '../../../testing/desktop.ts';
import type { DesignFacts } from '../design-facts.ts';
import { copyPicture } from './copy-picture.ts';

test('The picture for an AI is as large as it can be read, whatever the design’s size', async () => {
  const started = await startExportDesktop();
  const desktop = Object.assign(fakeDesktop(), { openPage: started.desktop.openPage });
  const sizes: number[][] = [];
  for (const [width, height] of [
    [200, 100],
    [3000, 2000],
  ]) {
    const page = { page_num: 1, elements: [], background: '#fff', backgroundImage: null };
    const doc = { width, height, pages: [page, { ...page, page_num: 2 }] } as unknown as ResolvedDocument;
    expect(await copyPicture(desktop, { doc } as DesignFacts)).toEqual({ copied: true });
    const picture = await sharp((await desktop.clipboard.readPicture())!).metadata();
    sizes.push([picture.width, picture.height]);
  }
  await started.end();
  expect(sizes).toEqual([
    [800, 400],
    [1200, 800],
  ]);
}, 60_000);
