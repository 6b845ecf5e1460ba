import path from 'node:path';
import { fontFamily } from '@vantelle/design-format/video/font-family';
import type { ExportPage } from '../../app/exports/pages/export-page.ts';
import { PagePool } from '../../app/exports/pages/page-pool.ts';
import { RENDERER_HTML } from '../../app/base/paths.ts';
import { startExportDesktop } from '../../app/testing/desktop.ts';
import { fontOf } from '../../content/text-templates/dsl/fonts.ts';
import type { Composed } from '../../content/video-templates/library.ts';

/** A picture of a template at a moment. */
export interface Still {
  template: Composed;
  ticks: number;
  /** The picture's longer side, in pixels. */
  side: number;
  file: string;
}

const PAGES = 4;
const requestFor = ({ template: { project, fonts }, ticks, side }: Still) => {
  const scale = side / Math.max(project.width, project.height);
  return {
    project,
    ticks,
    type: 'image/webp',
    quality: 0.82,
    width: Math.round(project.width * scale),
    height: Math.round(project.height * scale),
    fontUrls: Object.fromEntries(
      fonts.map((key) => [fontFamily(key), `pellu://app/fonts/${fontOf(key).file}`]),
    ),
  };
};

/** Draws moments of templates as the video studio shows them, and hands each picture over when it is there. */
export async function drawStills(
  stills: readonly Still[],
  keep: (still: Still, picture: Buffer) => void,
): Promise<void> {
  const { desktop, end } = await startExportDesktop(path.join(import.meta.dirname, '../../content/assets'));
  // An export gives a page seconds to open; nobody waits for these.
  const pages = new PagePool(async () => {
    const page = await desktop.openPage({ width: 700, height: 700 });
    await page.load(RENDERER_HTML);
    return page as ExportPage;
  });
  try {
    await pages.each(
      stills,
      async (page, still) => {
        const picture = await page.call('videoProjectFrame', requestFor(still));
        keep(still, Buffer.from(picture.slice(picture.indexOf(',') + 1), 'base64'));
      },
      PAGES,
    );
  } finally {
    pages.end();
    await end();
  }
}
