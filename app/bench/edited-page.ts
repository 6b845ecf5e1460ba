/** Lets the editor itself make elements, in a window of its own, with the files of a library. */
import path from 'node:path';
import type { ElementRecord } from '@vantelle/design-format';
import type { Bench } from '../screens/bench/page.ts';
import { buildPage, openPage } from '../screens/bench/window.ts';
import { type Edit, STORED } from './random-edits.ts';
import type { Cell } from './random-looks.ts';

declare const bench: Bench;

/** The room for an element before it gets its looks, in pixels of its page. */
const ROOM = { width: 150, height: 90 };

/** Does one thing after the other in the editor's window, and answers the page's elements. */
async function makeInPage(page: number, edits: readonly Edit[], room: typeof ROOM): Promise<ElementRecord[]> {
  const { openPage: onBoard, store } = bench;
  await bench.goToPage(page);
  for (const [index, [name, ...given]] of edits.entries()) {
    await bench.operate(name, ...given);
    if (index > 0) continue;
    await bench.nextAdded(300);
    const element = onBoard.activeObject()!;
    const { width, height } = element.getBoundingRect();
    const centre = element.getCenterPoint();
    const scale = Math.min(room.width / width, room.height / height);
    element.set({ scaleX: element.scaleX * scale, scaleY: element.scaleY * scale });
    element.setPositionByOrigin(centre, 'center', 'center');
    onBoard.changed([element]);
  }
  onBoard.foldPage();
  return store.page()!.elements;
}

/** An element in another place of a larger page, with the cut-outs that are placed on the page. */
function moved(record: ElementRecord, { left, top }: Cell, isOnPage = true): ElementRecord {
  const { clipPath, objects } = record as { clipPath?: ElementRecord; objects?: ElementRecord[] };
  const cell = { left, top } as Cell;
  return {
    ...record,
    ...(isOnPage && { left: Number(record.left) + left, top: Number(record.top) + top }),
    ...(clipPath && { clipPath: moved(clipPath, cell, !!clipPath.absolutePositioned) }),
    ...(objects && { objects: objects.map((member) => moved(member, cell, false)) }),
  };
}

/** The editor with pages as large as a cell; `fonts` are files of the library by family. */
export async function openEditor(library: string, cells: readonly Cell[], fonts: Record<string, string>) {
  const { page, close } = await openPage(buildPage());
  const headers = { 'access-control-allow-origin': '*' };
  await page.route(`${STORED}**`, (route) =>
    route.fulfill({ path: path.join(library, new URL(route.request().url()).pathname), headers }),
  );
  const { width, height } = cells[0]!;
  const pages = cells.map((_, at) => ({ page_num: at + 1, elements: [], background: '#f1ede4' }));
  const print = { width: width / 100, height: height / 100, unit: 'in' };
  const design = { id: 'edits', name: 'Edits', width, height, unit: 'px', dpi: 100, print, pages };
  await page.evaluate(
    async ([stored, files]) => {
      for (const [family, file] of Object.entries(files))
        document.fonts.add(await new FontFace(family, `url(${stored}${file})`).load());
    },
    [STORED, fonts] as const,
  );
  return {
    close,
    /** A fresh design for as many elements as there are cells. */
    begin: () => page.evaluate((text) => bench.open(text), JSON.stringify(design)),
    async make(at: number, edits: readonly Edit[]): Promise<ElementRecord[]> {
      const made = await page.evaluate(
        `(${makeInPage.toString()})(${at}, ${JSON.stringify(edits)}, ${JSON.stringify(ROOM)})`,
      );
      const stored = JSON.stringify(made).replaceAll(STORED, 'pellu://vault/');
      return (JSON.parse(stored) as ElementRecord[]).map((record) => moved(record, cells[at]!));
    },
  };
}
