/*
 * Tries the row of pages in a real browser, with an opened collage and its engine behind it. The
 * tests cover the edits made through the row, its width, coming to a page from elsewhere, and when
 * the pictures are drawn.
 */
import { TestBed } from '@angular/core/testing';
import { pagesOf } from '@vantelle/design-format/collage/index';
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { OpenWorks } from '../../../services/open-work/open-works.ts';
import { collage, frame, openCollage } from '../collage-studio.fixture.ts';
import { CollagePageEdits } from '../state/page-edits.ts';
import { CollagePages } from './pages.component.ts';
import { setViewport } from '../../../testing/viewport.fixture.ts';

/**
 * Opens a collage with one frame and renders the row. What is given as size replaces those fields
 * of the collage, so a test can ask for an upright page.
 */
async function strip(size = {}) {
  await setViewport(900, 300);
  const opened = await openCollage({ ...collage([frame('a', [0, 1])]), ...size });
  // Watched before the component is made, so that its first drawings are counted, too.
  const draw = vi.spyOn(opened.studio.engine()!, 'draw');
  const fixture = TestBed.createComponent(CollagePages);
  const root = fixture.nativeElement as HTMLElement;
  await fixture.whenStable();
  const press = async (selector: string) => {
    await userEvent.click(root.querySelector(selector)!);
    await fixture.whenStable();
  };
  return { ...opened, root, fixture, draw, press };
}

test('pages are added, shown, moved and removed, and told how they arrive', async () => {
  const { studio, root, press, fixture } = await strip();
  const words = () => root.querySelector('.summary')!.textContent;
  // With a single page there is neither a transition to choose nor a tool to move or remove it.
  expect([words(), root.querySelector('select, .tools')]).toEqual(['1 page · 4 s video', null]);
  await press('.add button');
  await press('[data-page="1"]');
  await press('.add button:last-child');
  // Page 1 was shown when the third page was added, so the new one comes right after it, as number
  // 2, and not at the end.
  expect([words(), root.querySelector('[aria-current=page]')!.getAttribute('data-page')]).toEqual([
    '3 pages · 12 s video',
    '2',
  ]);
  const second = studio.pageId();
  await press('[title="Move the page later"]');
  // The index counts from 0, while the data attributes count from 1: index 2 here is the page with
  // the transition "3" below.
  expect(pagesOf(studio.project()!).findIndex(({ id }) => id === second)).toBe(2);
  await userEvent.selectOptions(root.querySelector('[data-page-transition="3"]')!, 'Wipe');
  await fixture.whenStable();
  expect(pagesOf(studio.project()!)[2]!.motion.transition).toBe('wipe');
  await press('[title="Remove the page"]');
  // The moved page is still the one that shows, so it is the one removed, and another page has to
  // show in its place.
  expect([words(), studio.pageId() === second]).toEqual(['2 pages · 8 s video', false]);
});

test('two upright pages fit their row, so that no arrow lies over the first', async () => {
  const { root, press } = await strip({ width: 1080, height: 1920 });
  await press('.add button');
  const { scrollWidth, clientWidth } = root.querySelector('ol')!;
  // One pixel is allowed, as both widths are rounded to whole pixels.
  expect(scrollWidth - clientWidth).toBeLessThanOrEqual(1);
});

test('whoever chooses a page in the library comes to that page, whether the collage lies open or not', async () => {
  const { studio, host } = await openCollage();
  TestBed.inject(CollagePageEdits).addPage();
  const shown = () => pagesOf(studio.project()!).findIndex(({ id }) => id === studio.pageId());
  expect(TestBed.inject(OpenWorks).show('wall', 0)).toBe(true);
  expect(shown()).toBe(0);
  await studio.work.close();
  // The last argument is the index of the page to come to, here the second.
  await studio.work.open((await host.bridge.loadDesign!('wall'))!, false, 1);
  expect(shown()).toBe(1);
  // Coming to a page is no step: the last one has added it.
  studio.work.undo();
  // If showing a page were a step of its own, this undo would take back only that, and two pages
  // would be left.
  expect(pagesOf(studio.project()!)).toHaveLength(1);
});

test('a picture is drawn anew when its own page has changed, and not while something is dragged', async () => {
  const { studio, press, draw } = await strip();
  await press('.add button');
  // Waits for two frames, so that a drawing requested for the next frame has been done when the
  // promise resolves.
  const frames = () => new Promise((resolve) => requestAnimationFrame(() => requestAnimationFrame(resolve)));
  await frames();
  // Forgets the drawings that the new page itself has caused.
  draw.mockClear();
  studio.work.preview((project) => ({ ...project, margin: 100 }));
  // Runs the effects that are due, as they are what requests a frame.
  TestBed.tick();
  await frames();
  expect(draw).not.toHaveBeenCalled();
  studio.work.settle();
  TestBed.tick();
  await frames();
  // Exactly one drawing: the other page keeps its margin, so its picture is left alone.
  expect(draw.mock.calls.map(([, project]) => project.margin)).toEqual([100]);
});
