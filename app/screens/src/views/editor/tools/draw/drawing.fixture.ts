/*
 * Sets up the whole editor in a browser test and returns helpers that act on it like a hand with a
 * pointer. Corners are given in page pixels and turned into screen places for real pointer events
 * on the canvas, so the tools run through the same path as in use. A tool has to be taken up
 * before a press can draw or erase.
 */
import { TestBed } from '@angular/core/testing';
import type { ElementRecord } from '@vantelle/design-format';
import { expect, onTestFinished, vi } from 'vitest';
import { page } from 'vitest/browser';
import { DesignTabs } from '../../open-designs/index.ts';
import { FakeLibrary } from '../../../../testing/editing.fixture.ts';
import { setViewport } from '../../../../testing/viewport.fixture.ts';
import { installKeptFocus } from '../../../../controls/keys-and-pointer/kept-focus.ts';
import { PenSettings } from '../../../../shared/pens/index.ts';
import { OpenPage } from '../../page/open-page.ts';
import { PLATFORM_BRIDGE } from '../../../../services/host/platform.ts';
import { Board } from '../../board/index.ts';
import { OpenPanel } from '../../sidebar/open-panel.ts';
import { Workspace } from '../../workspace.component.ts';
import { ToolInHand } from '../tool-in-hand.ts';

export type Corner = readonly [x: number, y: number];

/** The editor with these elements on the board, and a pointer that moves in page pixels. */
export async function drawingBoard(...elements: ElementRecord[]) {
  await setViewport(1200, 800);
  installKeptFocus();
  // Local storage outlasts a test, so what an earlier one kept has to go before the services are
  // created.
  localStorage.removeItem('pellu.prefs');
  const library = new FakeLibrary();
  library.add('a', elements);
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: library.bridge }] });
  const fixture = TestBed.createComponent(Workspace);
  fixture.nativeElement.style.cssText = 'position: fixed; inset: 0';
  await TestBed.inject(DesignTabs).openDesign('a');
  const openPage = TestBed.inject(OpenPage);
  // The page appears some time after the design is opened, and the helpers below need its canvas.
  await vi.waitFor(() => expect(openPage.shownPage).not.toBeNull());
  await fixture.whenStable();
  const tools = TestBed.inject(ToolInHand);
  // Browsers throw when a pointer that isn't active is captured, and events made by script have no
  // active pointer.
  vi.spyOn(Element.prototype, 'setPointerCapture').mockReturnValue();
  onTestFinished(() => void vi.restoreAllMocks());

  const point = (type: string, [x, y]: Corner, more: PointerEventInit = {}): void => {
    const canvas = openPage.canvas!.upperCanvasEl;
    const { left, top } = canvas.getBoundingClientRect();
    // Read anew for each event, so a zoom between two presses is followed. With a zoom of 0.5, a
    // shift of 100 and the canvas 20 from the left, x = 200 lands at 20 + 100 + 100 = 220.
    const [zoom, , , , shiftX, shiftY] = openPage.canvas!.viewportTransform;
    const at = { clientX: left + shiftX + x * zoom, clientY: top + shiftY + y * zoom };
    canvas.dispatchEvent(new PointerEvent(type, { bubbles: true, cancelable: true, ...at, ...more }));
  };
  /** Presses at the first corner and goes to each other one in small steps. */
  const press = (corners: readonly Corner[], more?: PointerEventInit): void => {
    point('pointerdown', corners[0]!, more);
    // The slice drops the first corner, so `index` points at the corner before this one in the
    // full list. A way of 80 pixels becomes 20 moves of 4; two equal corners give no move at all.
    corners.slice(1).forEach(([x, y], index) => {
      const [fromX, fromY] = corners[index]!;
      const steps = Math.ceil(Math.hypot(x - fromX, y - fromY) / 4);
      for (let step = 1; step <= steps; step++)
        point(
          'pointermove',
          [fromX + ((x - fromX) * step) / steps, fromY + ((y - fromY) * step) / steps],
          more,
        );
    });
  };
  const drag = (corners: readonly Corner[], more?: PointerEventInit): void => {
    press(corners, more);
    point('pointerup', corners.at(-1)!, more);
  };
  /** Opens the dock and takes something out of it. */
  const takeUp = async (name: string): Promise<void> => {
    if (TestBed.inject(OpenPanel).tab() !== 'draw')
      await page.getByRole('button', { name: 'Draw', exact: true }).click();
    await page.getByRole('toolbar', { name: 'Drawing' }).getByRole('button', { name, exact: true }).click();
    // The tools set the cursor from an effect, which runs later than the click.
    await vi.waitFor(() => expect(TestBed.inject(Board).cursor()).not.toBe(''));
  };
  return { openPage, tools, pens: TestBed.inject(PenSettings), point, press, drag, takeUp };
}
