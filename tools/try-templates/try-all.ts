import fs from 'node:fs';
import path from 'node:path';
import { RENDERER_HTML } from '../../app/base/paths.ts';
import type { ExportPage } from '../../app/exports/pages/export-page.ts';
import { PagePool } from '../../app/exports/pages/page-pool.ts';
import { buildScript, startExportDesktop } from '../../app/testing/desktop.ts';
import { fontOf } from '../../content/text-templates/dsl/fonts.ts';
import type { LaidOut } from '../../content/text-templates/group.ts';
import type { Page } from '@vantelle/desktop';
import { fitTemplate, type ResolvedDocument, templateToObjects } from '@vantelle/design-format';
import type { Trial, TrialRequest } from './page.ts';

export interface Tried extends Trial {
  template: LaidOut;
}

/** A card of 5 × 7 inches. */
const CARD = { width: 1500, height: 2100 };
const PAGES = 6;
const FREE: ReadonlySet<string> = new Set(['words', 'column']);
/** Pixels of a picture for each of the page. */
const ZOOM = 0.25;

/** The page that a template is put on: a whole one has its own. */
function pageOf({ elements, size, fills }: LaidOut): ResolvedDocument {
  const page = fills ? { width: CARD.width, height: (CARD.width * size.height) / size.width } : CARD;
  let count = 0;
  const objects = templateToObjects(
    { elements },
    {
      ...fitTemplate(size, page, fills ? 1 : 0.8),
      newId: () => `e${count++}`,
      family: (key) => `tpl-${key}`,
    },
  );
  const fonts = [...new Set(elements.flatMap(({ font }) => font ?? []))];
  return {
    ...page,
    pages: [{ elements: objects, background: '#ffffff' }],
    fontUrls: Object.fromEntries(fonts.map((key) => [`tpl-${key}`, `pellu://app/fonts/${fontOf(key).file}`])),
  } as ResolvedDocument;
}

/** Gives the texts of templates longer words, each template on a page of its own. Layered ones are free in how words stand to each other. */
export async function tryAll(templates: readonly LaidOut[], layered: ReadonlySet<string>): Promise<Tried[]> {
  const { desktop, library, end } = await startExportDesktop(
    path.join(import.meta.dirname, '../../content/assets'),
  );
  const script = fs.readFileSync(buildScript('tools/try-templates/page.ts', library), 'utf8');
  const pages = new PagePool(async () => {
    const page = await desktop.openPage(CARD);
    await page.load(RENDERER_HTML);
    await page.protocol('Runtime.evaluate', { expression: script });
    return page as ExportPage;
  });
  const attempt = async (page: ExportPage, template: LaidOut): Promise<Tried> => {
    const request: TrialRequest = { design: pageOf(template), template, zoom: ZOOM };
    const { problems, pictures } = await (page as Page).call<Trial>('tryTemplate', request);
    const isFree = layered.has(template.id);
    return { template, pictures, problems: problems.filter(({ what }) => !isFree || !FREE.has(what)) };
  };
  try {
    return await pages.each(templates, attempt, PAGES);
  } finally {
    pages.end();
    await end();
  }
}
