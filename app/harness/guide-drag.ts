import type { HostContext } from '../base/context.ts';
import { pause } from './editor-window.ts';
import { Hand } from './hand.ts';
import { openLibraryDesign } from './library-design.ts';

interface Point {
  x: number;
  y: number;
}

/** Runs in the page: where the upright guide through the middle is seen, where it goes, and a place beside the page. */
function placesOnBoard(): { from: Point; to: Point; off: Point } {
  const canvas = window.quorrinCanvas!;
  const board = canvas.lowerCanvasEl.getBoundingClientRect();
  const scale = board.width / canvas.getWidth();
  const view = canvas.viewportTransform;
  const { qtv_canvas_width: width = 0, qtv_canvas_height: height = 0 } = canvas;
  const at = (x: number, y: number): Point => ({
    x: board.left + (x * view[0] + view[4]) * scale,
    y: board.top + (y * view[3] + view[5]) * scale,
  });
  const beside = at(0, height / 4);
  return {
    from: at(width / 2, height / 5),
    to: at(width * 0.3, height / 4),
    off: { ...beside, x: beside.x - 60 },
  };
}

interface Board {
  guides: string[];
  isSelected: boolean;
  objects: number;
}

/** Runs in the page. */
const readBoard = (): Board => ({
  guides: [...document.querySelectorAll('pellu-inspector .guide-chip')].map((chip) =>
    chip.textContent!.replace(/[\s×]+/g, ' ').trim(),
  ),
  isSelected: !!window.quorrinCanvas?.getActiveObject(),
  objects: window.quorrinCanvas?.getObjects().length ?? -1,
});

/** Drags a guide over the page and then off it; the mouse must never reach the elements beneath. */
export async function guideDragRun(host: HostContext): Promise<boolean> {
  await openLibraryDesign(host);
  const window = host.mainWindow!;
  const hand = new Hand(window);
  const read = () => window.evaluate<Board>(`(${readBoard})()`);
  const mouse = (type: string, at: Point, more: object = {}) =>
    window.protocol('Input.dispatchMouseEvent', { type, ...at, ...more });
  const drag = async (from: Point, to: Point): Promise<Board> => {
    const held = { button: 'left', buttons: 1, clickCount: 1 };
    await mouse('mouseMoved', from);
    await mouse('mousePressed', from, held);
    for (let step = 1; step <= 5; step++) {
      const along = (a: number, b: number): number => a + ((b - a) * step) / 5;
      await mouse('mouseMoved', { x: along(from.x, to.x), y: along(from.y, to.y) }, held);
    }
    await mouse('mouseReleased', to, { ...held, buttons: 0 });
    await pause(500);
    return read();
  };
  await hand.press('Centre');
  await hand.see(`document.querySelectorAll('pellu-inspector .guide-chip').length === 2`, 'Two guides');
  const before = await read();
  const { from, to, off } = await window.evaluate<ReturnType<typeof placesOnBoard>>(`(${placesOnBoard})()`);
  const moved = await drag(from, to);
  const removed = await drag(to, off);
  let ok = true;
  const check = (label: string, holds: boolean, { guides }: Board): void => {
    ok &&= holds;
    console.log(`  ${holds ? 'PASS' : 'FAIL'}  ${label} — ${guides.join(', ') || 'no guides'}`);
  };
  const isMoved = moved.guides.length === 2 && moved.guides.join() !== before.guides.join();
  check('a guide is moved by dragging it', isMoved, moved);
  check('a guide goes when it is dragged off the page', removed.guides.length === 1, removed);
  const isLeft = [moved, removed].every((now) => !now.isSelected && now.objects === before.objects);
  check('the elements beneath stay as they are', isLeft, removed);
  console.log(`RESULT: ${ok ? 'PASS' : 'FAIL'}`);
  return ok;
}
