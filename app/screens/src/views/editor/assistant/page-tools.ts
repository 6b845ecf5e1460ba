import { numeric } from '@vantelle/design-format';
import type { ToolAnswer } from '@vantelle/host-bridge';
import { DesignTabs } from '../open-designs/index.ts';
import { flagIn, numberIn } from '../../../services/tool-calls/arguments.ts';
import { clamp } from '../../../controls/rounding.ts';
import { paintPage } from '../sidebar/pages/draw-page.ts';
import type { PageCall } from './page-call.ts';
import { StandingPage } from './standing-page.ts';

/** Pixels on the longer side of a preview. */
const [LEAST, USUAL, MOST] = [256, 1024, 1600];

/** Lets another page come to the board, and reads it. */
async function turn(page: PageCall, open: () => void): Promise<ToolAnswer> {
  page.refuseWhileTyping();
  open();
  await page.get(StandingPage).ready();
  return page.facts();
}

export async function goToPage(page: PageCall): Promise<ToolAnswer> {
  const { store } = page.bridge;
  const [number, count] = [numberIn(page.args, 'page'), store.pageCount()];
  if (!number || !Number.isInteger(number) || number < 1 || number > count)
    throw new Error(`There are ${count} pages; choose 1 to ${count}.`);
  if (number === store.pageIndex() + 1) return page.facts();
  await page.free();
  await page.bridge.catchUp();
  return turn(page, () => page.get(DesignTabs).goToPage(number - 1));
}

export async function addPage(page: PageCall): Promise<ToolAnswer> {
  const copy = flagIn(page.args, 'copy') ?? false;
  const facts = await turn(page, () => page.bridge.addPage(copy));
  page.tell(copy ? `copied the page to page ${facts.currentPage}` : `added page ${facts.currentPage}`);
  return facts;
}

export async function undo(page: PageCall): Promise<ToolAnswer> {
  const { bridge } = page;
  page.refuseWhileTyping();
  if (!bridge.canUndo()) throw new Error('Nothing to undo.');
  await bridge.undo();
  page.tell('took back the last change', 'Redo brings it back');
  return { ok: true };
}

export async function preview({ args, bridge }: PageCall): Promise<ToolAnswer> {
  const { store } = bridge;
  const [content, design, page] = [bridge.lastPage(), store.document()!, store.pageIndex() + 1];
  if (!content) throw new Error('The page is still being drawn; try again in a moment.');
  const longest = clamp(Math.round(numeric(args.size) || USUAL), LEAST, MOST);
  const surface = await paintPage(
    content,
    design,
    (design.width * longest) / Math.max(design.width, design.height),
  );
  const { width, height } = surface;
  return { image: surface.toDataURL('image/png'), page, width, height };
}
