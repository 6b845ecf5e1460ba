import { numeric } from '@vantelle/design-format';
import type { ToolAnswer } from '@vantelle/host-bridge';
import { DesignTabs } from '../open-designs/index.ts';
import { numberIn } from '../../../services/tool-calls/arguments.ts';
import { clamp } from '../../../controls/words-and-numbers/rounding.ts';
import { paintPage } from '../sidebar/pages/draw-page.ts';
import type { PageCall } from './page-call.ts';
import { StandingPage } from './standing-page.ts';

/** Pixels on the longer side of a preview. */
const LEAST = 256;
const USUAL = 1024;
const MOST = 1600;

/** Lets another page come to the board, and reads it. */
async function turn(call: PageCall, open: () => void): Promise<ToolAnswer> {
  call.refuseWhileBusy();
  open();
  await call.get(StandingPage).ready();
  return call.facts();
}

export async function goToPage(call: PageCall): Promise<ToolAnswer> {
  const { store } = call.page;
  const number = numberIn(call.args, 'page');
  const count = store.pageCount();
  if (!number || !Number.isInteger(number) || number < 1 || number > count)
    throw new Error(`There are ${count} pages; choose 1 to ${count}.`);
  if (number === store.pageIndex() + 1) return call.facts();
  await call.free();
  await call.page.catchUp();
  return turn(call, () => call.get(DesignTabs).goToPage(number - 1));
}

export async function addPage(call: PageCall): Promise<ToolAnswer> {
  const copy = call.args.copy === true;
  const facts = await turn(call, () =>
    call.page.onElement(null, () => call.page.changeDesign((store) => store.addPage(copy))),
  );
  call.done(copy ? `copied the page to page ${facts.currentPage}` : `added page ${facts.currentPage}`);
  return facts;
}

export async function undo(call: PageCall): Promise<ToolAnswer> {
  call.refuseWhileBusy();
  if (!call.page.canUndo()) throw new Error('Nothing to undo.');
  return call.takeBack();
}

export async function preview({ args, page }: PageCall): Promise<ToolAnswer> {
  const { store } = page;
  const content = page.lastPage();
  const design = store.document()!;
  const number = store.pageIndex() + 1;
  if (!content) throw new Error('The page is still being drawn; try again in a moment.');
  const longest = clamp(Math.round(numeric(args.size) || USUAL), LEAST, MOST);
  const surface = await paintPage(
    content,
    design,
    (design.width * longest) / Math.max(design.width, design.height),
  );
  const { width, height } = surface;
  return { image: surface.toDataURL('image/png'), page: number, width, height };
}
