/*
 * Checks who gets presses and keys while a tool is in hand, in the whole editor with a design
 * opened from a fake library. A probe tool is added to the editor's list and writes down what it
 * is told, so a test can compare the order of entering, presses and leaving with what it expects.
 * A second entry fails to load, to show what happens then. The tests take a tool, act on the board
 * or the bars, and read the probe's notes beside the state of the page.
 */
import { Injectable } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, onTestFinished, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { DesignTabs } from '../open-designs/index.ts';
import { FakeLibrary } from '../../../testing/editing.fixture.ts';
import { box, words } from '../../../testing/board.fixture.ts';
import { setViewport } from '../../../testing/viewport.fixture.ts';
import { OpenPage } from '../page/open-page.ts';
import { Choosing } from '../page/arranging/choosing.ts';
import { Words } from '../page/texts/words.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { Workspace } from '../workspace.component.ts';
import type { CanvasTool } from './canvas-tool.ts';
import { CANVAS_TOOLS } from './canvas-tools.ts';
import { ToolInHand } from './tool-in-hand.ts';

/** Writes down what happens to it. */
@Injectable({ providedIn: 'root' })
class Probe implements CanvasTool {
  readonly heard: unknown[] = [];
  /**
   * What was passed on taking the tool is noted as it is, so the first entry tells which call won.
   */
  enter = (given: unknown) => void this.heard.push(given);
  press = () => {
    this.heard.push('press');
    return { end: () => void this.heard.push('end') };
  };
  leave = () => void this.heard.push('leave');
}

/** The editor with two elements on the board, and a tool that isn't in its list otherwise. */
const start = async () => {
  await setViewport(1200, 800);
  // The cast lifts the list's readonly type, so that entries can be added to the very array the
  // editor uses.
  const rows = CANVAS_TOOLS as (typeof CANVAS_TOOLS)[number][];
  const own = [
    { name: 'probe', load: () => Promise.resolve(Probe) },
    { name: 'broken', load: () => Promise.reject(new Error('no file')) },
  ];
  rows.push(...own);
  // The list outlives a test, so the two entries are cut off its end again; otherwise they would
  // pile up from test to test.
  onTestFinished(() => void rows.splice(-own.length));
  const library = new FakeLibrary();
  library.add('a', [box('box'), words('words', 'Hello', { top: 100 })]);
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: library.bridge }] });
  const fixture = TestBed.createComponent(Workspace);
  fixture.nativeElement.style.cssText = 'position: fixed; inset: 0';
  await TestBed.inject(DesignTabs).openDesign('a');
  const openPage = TestBed.inject(OpenPage);
  await vi.waitFor(() => expect(openPage.shownPage).not.toBeNull());
  await fixture.whenStable();
  // On a busy machine the first key can come before the page has the keyboard.
  window.focus();
  await vi.waitFor(() => expect(document.hasFocus()).toBe(true));
  const tools = TestBed.inject(ToolInHand);
  // Positions count from the corner of the canvas element, not of the page.
  const press = (x: number, y: number) =>
    userEvent.click(openPage.canvas!.upperCanvasEl, { position: { x, y } });
  return { openPage, tools, press, heard: TestBed.inject(Probe).heard };
};

test('the tool in hand has the presses; Escape puts it down and leaves the choice', async () => {
  const { openPage, tools, press, heard } = await start();
  openPage.use(Choosing).selectLayer('words');
  await tools.take('probe', 'given');
  await press(150, 150);
  // The press reached the probe and did not change the choice on the board.
  expect([heard, openPage.selection()?.id]).toEqual([['given', 'press', 'end'], 'words']);
  await userEvent.keyboard('{Escape}');
  expect([heard.at(-1), tools.name(), openPage.selection()?.id]).toEqual(['leave', null, 'words']);
  await userEvent.keyboard('{Escape}');
  // Still four entries, given, press, end and leave: the second Escape no longer concerns the tool
  // and clears the choice instead.
  expect([heard.length, openPage.selection()]).toEqual([4, null]);
});

test('the tool that was taken last is in hand; one that can not be loaded is not', async () => {
  const { tools, heard } = await start();
  // Both calls start before either has loaded, and the earlier one must not enter at all, not even
  // briefly.
  await Promise.all([tools.take('probe', 'one'), tools.take('probe', 'two')]);
  expect(heard).toEqual(['two']);
  await expect(tools.take('broken')).rejects.toThrow('no file');
  // The probe was in hand before, so the failed call leaves the hand empty and does not bring the
  // former tool back.
  expect(tools.name()).toBeNull();
});

test('Escape puts the tool down before it ends typing', async () => {
  const { openPage, tools } = await start();
  openPage.use(Choosing).selectLayer('words');
  openPage.use(Words).startTyping();
  await tools.take('probe');
  await userEvent.keyboard('{Escape}');
  // The first Escape goes to the tool alone and the text stays open; the second ends the typing.
  expect([tools.name(), openPage.isEditingText()]).toEqual([null, true]);
  await userEvent.keyboard('{Escape}');
  expect(openPage.isEditingText()).toBe(false);
});

test('a tool that is put down during a press hears no more of it', async () => {
  const { openPage, tools, heard } = await start();
  await tools.take('probe', 'given');
  const press = (type: string, pointerId = 1) =>
    openPage.canvas!.upperCanvasEl.dispatchEvent(new PointerEvent(type, { bubbles: true, pointerId }));
  // Events made by hand have no active pointer behind them, and the browser's own
  // setPointerCapture would throw for their ids.
  vi.spyOn(Element.prototype, 'setPointerCapture').mockReturnValue();
  onTestFinished(() => void vi.restoreAllMocks());
  press('pointerdown');
  // A second finger changes nothing.
  press('pointerdown', 2);
  // Lifting the second finger must not end the press of the first, so no end is noted.
  press('pointerup', 2);
  expect(heard).toEqual(['given', 'press']);
  tools.putDown();
  press('pointerup');
  // Leaving comes in the middle of the press, and the later pointerup adds no end.
  expect(heard).toEqual(['given', 'press', 'leave']);
});

test('the bars on the page keep their presses while a tool is in hand', async () => {
  const { openPage, tools, heard } = await start();
  openPage.use(Choosing).selectLayer('box');
  await tools.take('probe', 'given');
  await userEvent.click(page.getByTitle('Delete', { exact: true }));
  // The click deleted the box through its bar, and the probe heard nothing beyond being taken.
  expect([heard, openPage.find('box')]).toEqual([['given'], null]);
});
