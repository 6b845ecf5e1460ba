import fs from 'node:fs';
import path from 'node:path';
import type { Page } from '@vantelle/desktop';
import { type ResolvedDocument, templateToObjects } from '@vantelle/design-format';
import type { ExportPage } from '../../../app/exports/pages/export-page.ts';
import { PagePool } from '../../../app/exports/pages/page-pool.ts';
import { RENDERER_HTML } from '../../../app/base/paths.ts';
import { buildScript, startExportDesktop } from '../../../app/testing/desktop.ts';
import { fontOf } from '../dsl/fonts.ts';
import type { LaidOut } from '../group.ts';
import type { CardRequest, DrawnCard } from './card-page.ts';
import type { Drawing } from './checks.ts';

/** The side of the drawing that is looked at, and that of its picture. */
const SIDE = 900;
const SMALL = 320;
const PAGES = 4;

/** Where a template lies on its drawing. */
function placeOf({ size }: LaidOut) {
  const longest = Math.max(size.width, size.height);
  const scale = SIDE / longest;
  const [left, top] = [size.width, size.height].map((length) => ((longest - length) / 2) * scale);
  return { scale, left: left!, top: top! };
}

/** The page that a template is drawn on: a square, with the objects that a click on its card adds. */
function pageOf(template: LaidOut): ResolvedDocument {
  const { elements } = template;
  let count = 0;
  const objects = templateToObjects(
    { elements },
    {
      ...placeOf(template),
      newId: () => `e${count++}`,
      family: (key) => `tpl-${key}`,
    },
  );
  const fonts = [...new Set(elements.flatMap(({ font }) => font ?? []))];
  return {
    width: SIDE,
    height: SIDE,
    pages: [{ elements: objects, background: '#ffffff' }],
    fontUrls: Object.fromEntries(fonts.map((key) => [`tpl-${key}`, `pellu://app/fonts/${fontOf(key).file}`])),
  } as ResolvedDocument;
}

/** Draws templates as their cards show them, in the engine that draws them on a page. */
export async function drawCards(
  templates: readonly LaidOut[],
  layered: ReadonlySet<string>,
): Promise<Drawing[]> {
  const { desktop, library, end } = await startExportDesktop(path.join(import.meta.dirname, '../../assets'));
  const script = fs.readFileSync(
    buildScript('content/text-templates/pictures/card-page.ts', library),
    'utf8',
  );
  const pages = new PagePool(async () => {
    const page = await desktop.openPage({ width: SIDE, height: SIDE });
    await page.load(RENDERER_HTML);
    await page.protocol('Runtime.evaluate', { expression: script });
    return page as ExportPage;
  });
  const draw = async (page: ExportPage, template: LaidOut): Promise<Drawing> => {
    const { scale, left, top } = placeOf(template);
    const { width, height } = template.size;
    const request: CardRequest = {
      design: pageOf(template),
      side: SMALL,
      ...(template.fills && { page: [left, top, width * scale, height * scale] }),
    };
    const drawn = await (page as Page).call<DrawnCard>('drawCard', request);
    return { ...drawn, template, layered: layered.has(template.id), side: SIDE, small: SMALL };
  };
  try {
    return await pages.each(templates, draw, PAGES);
  } finally {
    pages.end();
    await end();
  }
}
