/*
 * Runs the whole editor in a real browser with a fake library, and drags guides by sending pointer
 * events to a ruler or to the page's canvas. The outcome is read from the stored design, from the
 * guide state or from the painted pixels. Each test calls `start` first, which opens design "a"
 * and waits until the left ruler is there.
 */
import { TestBed } from '@angular/core/testing';
import { expect, onTestFinished, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { DesignTabs } from '../../open-designs/index.ts';
import { FakeLibrary } from '../../../../testing/editing.fixture.ts';
import { box } from '../../../../testing/board.fixture.ts';
import { setViewport } from '../../../../testing/viewport.fixture.ts';
import { OpenPage } from '../../page/open-page.ts';
import { Choosing } from '../../page/arranging/choosing.ts';
import { GuideLines } from '../../page/sheet/guides.ts';
import { PLATFORM_BRIDGE } from '../../../../services/host/platform.ts';
import { Workspace } from '../../workspace.component.ts';
import { Board } from '../index.ts';

/** The editor with an empty page of 400 × 300 and its rulers. */
async function start(bleed = 0) {
  // A choice kept from another test would decide whether the rulers show, and the click below
  // would then switch them off.
  localStorage.removeItem('pellu.rulers');
  await setViewport(1200, 800);
  const library = new FakeLibrary();
  library.add('a', [box('box', { left: 300 })]);
  // The bleed is on only with a value above zero, which is also what makes the rulers show without
  // a choice.
  Object.assign(library.designs.get('a')!, { bleed: bleed > 0, bleed_value: bleed });
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: library.bridge }] });
  const fixture = TestBed.createComponent(Workspace);
  fixture.nativeElement.style.cssText = 'position: fixed; inset: 0';
  await TestBed.inject(DesignTabs).openDesign('a');
  const openPage = TestBed.inject(OpenPage);
  await vi.waitFor(() => expect(openPage.shownPage).not.toBeNull());
  // A design with a bleed has them from the start.
  if (!bleed) await userEvent.click(page.getByTitle('Rulers', { exact: true }));
  const ruler = (side: string) => document.querySelector<HTMLElement>(`[data-ruler="${side}"]`)!;
  await vi.waitFor(() => expect(ruler('left')).toBeTruthy());
  await fixture.whenStable();
  // The events are made by hand, so no pointer with this id is active, and the real method would
  // throw.
  vi.spyOn(Element.prototype, 'setPointerCapture').mockReturnValue();
  onTestFinished(() => {
    vi.restoreAllMocks();
    localStorage.removeItem('pellu.rulers');
  });
  const board = TestBed.inject(Board);
  /** Drags from an element, or a place on the page, to another place on the page. */
  const drag = (from: HTMLElement | number, to: number, end = 'pointerup') => {
    // Places on the page become window places, at half the height of the page; only the place
    // across differs, which is enough for vertical guides.
    const at = (x: number) => {
      const place = board.toScreen({ x, y: 150 });
      return { bubbles: true, pointerId: 1, clientX: place.x, clientY: place.y };
    };
    const target = typeof from === 'number' ? openPage.canvas!.upperCanvasEl : from;
    // A press on a ruler may lie anywhere, since a new guide takes its place from the later
    // events.
    target.dispatchEvent(new PointerEvent('pointerdown', at(typeof from === 'number' ? from : 0)));
    target.dispatchEvent(new PointerEvent('pointermove', at(to)));
    target.dispatchEvent(new PointerEvent(end, at(to)));
  };
  // The list is undefined as long as the design has no grid.
  return { openPage, ruler, drag, places: () => openPage.store.document()!.grid?.v };
}

test('a guide comes out of a ruler, goes elsewhere, and is gone beside the page', async () => {
  const { openPage, ruler, drag, places } = await start();
  // 120.3 comes down as 120, and no element gets chosen by the drag.
  drag(ruler('left'), 120.3);
  expect([places(), openPage.selection()]).toEqual([[120], null]);
  drag(ruler('left'), 200);
  // A press one pixel beside the guide at 120 still takes it. Moved to 60, it is listed before
  // 200.
  drag(121, 60);
  expect(places()).toEqual([60, 200]);
  // A cancelled drag leaves the guide at 60, though it had already been moved to 90.
  drag(60, 90, 'pointercancel');
  expect(openPage.use(GuideLines).guides().v).toEqual([60, 200]);
  // Let go beyond the page's edge, a guide is removed rather than held at 0.
  drag(60, -10);
  expect(places()).toEqual([200]);
});

test('a guide stays where it is while a chosen element that lies on it is dragged', async () => {
  const { openPage, ruler, drag, places } = await start();
  // The box now covers 100 to 200 both ways, so the press at 150, 150 falls on the box and on the
  // guide alike.
  openPage.find('box')!.set({ left: 100, top: 100, width: 100, height: 100 }).setCoords();
  drag(ruler('left'), 150);
  openPage.use(Choosing).selectLayer('box');
  drag(150, 60);
  expect(places()).toEqual([150]);
  // With nothing chosen, the same press takes the guide, though the box still lies there.
  openPage.use(Choosing).clearSelection();
  drag(150, 60);
  expect(places()).toEqual([60]);
});

test('undo takes back a guide, and not what was done before it', async () => {
  const { openPage, ruler, drag, places } = await start();
  const left = () => openPage.find('box')!.left;
  openPage.find('box')!.left = 310;
  // Makes the move of the box a step of its own, before the guide is added.
  openPage.changeLayers();
  drag(ruler('left'), 100);
  await openPage.undo();
  // The first undo takes back the guide alone: the grid is gone, and the box keeps its 310.
  expect([places(), left()]).toEqual([undefined, 310]);
  await openPage.undo();
  expect(left()).toBe(300);
  await openPage.redo();
  await openPage.redo();
  expect([places(), left(), openPage.canRedo()]).toEqual([[100], 310, false]);
});

test('hidden guides can not be taken, and a new one shows them all', async () => {
  const { openPage, ruler, drag, places } = await start();
  drag(ruler('left'), 100);
  await userEvent.click(page.getByTitle('Guides', { exact: true }));
  // With the guides hidden, the press at 100 finds none, so the guide does not go to 50.
  drag(100, 50);
  expect([places(), openPage.use(GuideLines).guides().show]).toEqual([[100], false]);
  drag(ruler('left'), 250);
  expect([places(), openPage.use(GuideLines).guides().show]).toEqual([[100, 250], true]);
});

test('rulers that are switched off and on again have their marks', async () => {
  const { ruler } = await start();
  // The canvas is looked up each time, because switching the rulers off and on replaces it. A new
  // one is fully transparent, so any byte other than zero means paint.
  const isPainted = () => {
    const { width, height } = ruler('top') as HTMLCanvasElement;
    const context = (ruler('top') as HTMLCanvasElement).getContext('2d')!;
    return context.getImageData(0, 0, width, height).data.some(Boolean);
  };
  await vi.waitFor(() => expect(isPainted()).toBe(true));
  await userEvent.click(page.getByTitle('Rulers', { exact: true }));
  // Waiting until the old ruler is gone keeps the last check from passing on its marks.
  await vi.waitFor(() => expect(ruler('top')).toBeNull());
  await userEvent.click(page.getByTitle('Rulers', { exact: true }));
  await vi.waitFor(() => expect(isPainted()).toBe(true));
});

test('the line of the bleed lies round the page, where files are cut, and says what it is', async () => {
  const { openPage } = await start(0.25);
  const { canvas } = openPage;
  const board = TestBed.inject(Board);
  // 24 pixels of the page.
  const tipAt = (x: number) => {
    const { x: clientX, y: clientY } = board.toScreen({ x, y: 150 });
    const move = { bubbles: true, clientX, clientY };
    canvas!.upperCanvasEl.dispatchEvent(new PointerEvent('pointermove', move));
    return board.stage()!.title;
  };
  // The line lies 24 pixels outside the page, at -24 and at 400 + 24. The same distance inside it
  // and the page's own edge give no tip.
  expect([tipAt(-24), tipAt(24), tipAt(424), tipAt(0)].map(Boolean)).toEqual([true, false, true, false]);
  // Looks for one strongly red, nearly opaque pixel in a patch 4 wide and 12 high round the place.
  const isRedAt = (x: number) => {
    const [zoom, , , , left, top] = canvas!.viewportTransform;
    const density = canvas!.getRetinaScaling();
    // Image data is read in device pixels, whatever the viewport. With a zoom of 0.5, an offset of
    // 300 and a density of 2, -24 lies at 576, and the patch begins 2 before it.
    const place = [(x * zoom + left) * density - 2, (150 * zoom + top) * density] as const;
    const { data } = canvas!.getContext().getImageData(...place, 4, 12);
    return data.some(
      (value, at) => at % 4 === 0 && value > 200 && data[at + 1]! < 100 && data[at + 3]! > 200,
    );
  };
  await vi.waitFor(() => expect([isRedAt(-24), isRedAt(424)]).toEqual([true, true]));
  expect(isRedAt(24)).toBe(false);
});
