import { TestBed } from '@angular/core/testing';
import type { PdfPreview, PdfPreviewOptions } from '@vantelle/host-bridge';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { EscapeStack } from '../../controls/floating/escape-stack.ts';
import { DesignStore } from '../../services/open-work/design-store.ts';
import { design } from '../../testing/board.fixture.ts';
import { ExportMenu } from './export-menu.component.ts';
import type { ExportRequest, ExportSize, PreviewPdf } from './export-request.ts';
import { ExportRun } from './export-run.ts';

const SIZE: ExportSize = {
  width: 1500,
  height: 2100,
  inches: { width: 5, height: 7 },
  still: true,
  motion: null,
  pageCount: 3,
  bleed: 0.125,
  bleedOn: true,
};
const SHEET: PdfPreview = {
  image: 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg"/>',
  copies: 1,
  rotated: false,
  fill: 'repeat',
  page: 1,
  pages: [1],
  sheetIndex: 0,
  sheets: 3,
  route: 'vector',
  bleed: 0.125,
  marks: false,
  background: true,
  transparent: false,
  sheet: { width: 5.25, height: 7.25, paper: 'the design size' },
};

/** The menu over a host whose previews are answered by hand. */
const shown = async (inputs: Record<string, unknown> = {}) => {
  const asked: { options: PdfPreviewOptions; answer: (sheet: Awaited<ReturnType<PreviewPdf>>) => void }[] =
    [];
  const previewPdf: PreviewPdf = (options) =>
    new Promise((answer) => {
      asked.push({ options, answer });
    });
  TestBed.inject(DesignStore).open(design([], [], []));
  const fixture = TestBed.createComponent(ExportMenu);
  const all = { size: SIZE, pelluAvailable: true, previewPdf, ...inputs };
  for (const [name, value] of Object.entries(all)) fixture.componentRef.setInput(name, value);
  const requests: ExportRequest[] = [];
  fixture.componentInstance.export.subscribe((request) => requests.push(request));
  await fixture.whenStable();
  const root = fixture.nativeElement as HTMLElement;
  const find = (selector: string) => root.querySelector<HTMLElement>(selector);
  const press = async (selector: string): Promise<void> => {
    await userEvent.click(find(selector)!);
    await fixture.whenStable();
  };
  return { fixture, root, find, press, asked, requests };
};

test('a format is chosen and exported in three presses', async () => {
  const { find, press, requests } = await shown();
  await press('.primary');
  await press('[data-format=png]');
  await press('.go');
  expect(requests).toEqual([{ format: 'png', dpi: 300 }]);
  expect(find('.go')).toBeNull();
});

test('the menu opens for a key, too, which then goes on among the formats', async () => {
  const { fixture, find } = await shown();
  TestBed.inject(ExportRun).isAsked.set(true);
  await fixture.whenStable();
  expect(document.activeElement).toBe(find('[data-format=pdf]'));
});

test('a picture is as large as its menu says, trim marks included', async () => {
  const { press, root } = await shown({ size: { ...SIZE, width: 750, height: 1050 } });
  await press('.primary');
  await press('[data-format=png]');
  expect(root.textContent).toContain('1500 × 2100 pixels');
  expect(root.textContent).toContain('Twice the page’s pixels, 300 DPI');
  await press('pellu-picture-section pellu-export-tick:last-of-type input');
  expect(root.textContent).toContain('1650 × 2250 pixels');
});

test('a page behind a link offers only the options that it can do itself', async () => {
  const { press, root } = await shown({ browserRasterPdf: true, previewPdf: null });
  await press('.primary');
  const boxesOf = async (format: string) => {
    await press(`[data-format=${format}]`);
    return [...root.querySelectorAll('.options label:has([type=checkbox])')].map((box) =>
      box.textContent.trim(),
    );
  };
  expect([await boxesOf('pdf'), await boxesOf('png'), await boxesOf('jpeg')]).toEqual([
    [],
    ['Transparent background'],
    [],
  ]);
});

test('a PDF without a print size says how many of the pixels that people read make an inch', async () => {
  const story = { width: 540, height: 960, screen: { width: 1080, height: 1920 }, inches: null };
  const { press, root } = await shown({ size: { ...SIZE, ...story } });
  await press('.primary');
  await press('[data-format=pdf]');
  expect(root.textContent).toContain('5.63 × 10 in');
  expect(root.textContent).toContain('192 of its pixels make an inch');
});

test('the list of formats unfolds, and Escape folds it before it closes the menu', async () => {
  const { find, press, root } = await shown();
  await press('.primary');
  await press('pellu-format-list > button');
  expect(root.textContent).toContain('For print shops and your own printer');
  await userEvent.keyboard('{Escape}');
  expect(root.textContent).not.toContain('For print shops');
  expect(find('.go')).not.toBeNull();
  await userEvent.keyboard('{Escape}');
  expect([find('.go'), document.activeElement]).toEqual([null, find('.primary')]);
});

test('the word of a finished export goes with Escape, but leaves the key to what the person is doing', async () => {
  const { find, fixture } = await shown();
  let ended = 0;
  TestBed.inject(EscapeStack).add(() => ended++);
  TestBed.inject(ExportRun).tell({ files: ['Badges.pdf'], what: '12 pages.' });
  await fixture.whenStable();
  expect(find('pellu-export-done .popover')).not.toBeNull();
  await userEvent.keyboard('{Escape}');
  await fixture.whenStable();
  expect([find('pellu-export-done .popover'), ended]).toEqual([null, 1]);
});

test('the button that exports keeps its place, and every format of the list can be reached', async () => {
  const { find, press, root } = await shown();
  await press('.primary');
  const tops = new Set<number>();
  for (const format of root.querySelectorAll<HTMLElement>('pellu-format-list [role=radio]')) {
    await userEvent.click(format);
    tops.add(find('.go')!.getBoundingClientRect().top);
  }
  expect(tops.size).toBe(1);
  await press('pellu-format-list > button');
  const last = [...root.querySelectorAll('pellu-format-list [role=radio]')].at(-1)!;
  last.scrollIntoView({ block: 'nearest' });
  const menu = find('.popover')!.getBoundingClientRect();
  expect(last.getBoundingClientRect().bottom).toBeLessThanOrEqual(menu.bottom);
});

test('a box stays under the pointer that ticks it', async () => {
  const { press, root } = await shown();
  await press('.primary');
  const moved: string[] = [];
  for (const format of root.querySelectorAll<HTMLElement>('pellu-format-list [role=radio]')) {
    await userEvent.click(format);
    for (const box of root.querySelectorAll('.options [type=checkbox]:enabled')) {
      const before = box.getBoundingClientRect().top;
      await userEvent.click(box);
      if (box.getBoundingClientRect().top !== before)
        moved.push(`${format.innerText}: ${box.parentElement!.innerText}`);
    }
  }
  expect(moved).toEqual([]);
});

test('changes in a row ask for one sheet, and an older answer never shows', async () => {
  const { find, press, asked, fixture } = await shown();
  await press('.primary');
  await expect.poll(() => asked.length).toBe(1);
  const field = find('footer input') as HTMLInputElement;
  for (const pages of ['2', '2-', '2-3']) {
    field.value = pages;
    field.dispatchEvent(new Event('input'));
    await fixture.whenStable();
  }
  await expect.poll(() => asked.length).toBe(2);
  const usual = {
    bleed: true,
    cropMarks: false,
    background: true,
    paper: null,
    multiple: false,
    fill: 'repeat',
  };
  expect(asked[1]!.options).toEqual({ ...usual, pages: '2-3', sheet: 0, longPx: 680 });
  asked[0]!.answer(SHEET);
  await fixture.whenStable();
  expect([find('img'), find('figure')!.className]).toEqual([null, 'busy']);
  asked[1]!.answer({ ...SHEET, pages: [2] });
  await expect.poll(() => find('img')?.getAttribute('alt')).toBe('Page 2 on 5.25 × 7.25 in, with bleed');
  expect(find('figure')!.className).toBe('');
});

test('the sheets are walked through, and a failure stands in the picture’s place', async () => {
  const { find, press, asked, root } = await shown();
  await press('.primary');
  await expect.poll(() => asked.length).toBe(1);
  asked[0]!.answer(SHEET);
  await expect.poll(() => find('.sheets')?.innerText.replace(/\s+/g, ' ')).toBe('‹ Sheet 1 of 3 ›');
  expect(root.querySelectorAll('.sheets :disabled')).toHaveLength(1);
  await press('.sheets :enabled');
  await expect.poll(() => asked[1]?.options.sheet).toBe(1);
  expect(find('img')!.checkVisibility()).toBe(true);
  asked[1]!.answer({ error: 'The design does not fit.' });
  await expect.poll(() => find('figure')!.innerText).toBe('The design does not fit.');
});

test('a sheet for a printer at home that shows something at its edge says so', async () => {
  const { find, press, asked, root } = await shown({ size: { ...SIZE, bleedOn: false } });
  await press('.primary');
  const pictureOf = (x: number) =>
    `data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="525" height="725"><rect x="${x}" y="50" width="99" height="99"/></svg>`;
  const isTold = () => root.textContent.includes('choose “Borderless”');
  const sheets = [
    { x: 20, told: true },
    { x: 30, told: false },
    { x: 20, told: true },
    // Trim marks are cut off.
    { x: 10, marks: true, told: false },
  ];
  for (const [index, { x, marks = false, told }] of sheets.entries()) {
    await expect.poll(() => asked.length).toBe(index + 1);
    asked[index]!.answer({ ...SHEET, bleed: 0, marks, sheetIndex: index % 2, image: pictureOf(x) });
    await expect.poll(isTold).toBe(told);
    // A button that has the focus is only called disabled.
    await press('.sheets :enabled:not([aria-disabled=true])');
  }
  expect(find('img')).not.toBeNull();
});

test('another design closes the menu and takes the old one’s picture away', async () => {
  const { find, press, asked, fixture } = await shown();
  await press('.primary');
  await expect.poll(() => asked.length).toBe(1);
  asked[0]!.answer(SHEET);
  await expect.poll(() => find('img')).not.toBeNull();
  TestBed.inject(DesignStore).open({ ...design([]), id: 'next' });
  await fixture.whenStable();
  expect(find('.go')).toBeNull();
  await press('.primary');
  expect([find('.go') !== null, find('img')]).toEqual([true, null]);
  TestBed.inject(DesignStore).close();
  fixture.componentRef.setInput('size', null);
  await fixture.whenStable();
  expect(find('.go')).toBeNull();
});

test('a page that gets another size takes the picture of the old one away', async () => {
  const { find, press, asked, fixture } = await shown();
  await press('.primary');
  await expect.poll(() => asked.length).toBe(1);
  asked[0]!.answer(SHEET);
  await expect.poll(() => find('img')).not.toBeNull();
  fixture.componentRef.setInput('size', { ...SIZE, inches: { width: 4, height: 6 } });
  await fixture.whenStable();
  expect(find('img')).toBeNull();
});

test('nothing can be exported while an export runs', async () => {
  const { find } = await shown({ busy: true });
  const button = find('.primary') as HTMLButtonElement;
  expect([button.disabled, button.ariaBusy]).toEqual([true, 'true']);
});

test('the box takes the keyboard, and a page list that can not be read holds the export back', async () => {
  const { find, press, requests, fixture } = await shown();
  await press('.primary');
  await expect.poll(() => document.activeElement).toBe(find('[data-format=pdf]'));
  const field = find('footer input') as HTMLInputElement;
  await userEvent.fill(field, '7');
  await userEvent.keyboard('{Enter}');
  await fixture.whenStable();
  expect([requests, find('#export-pages')!.textContent, field.ariaInvalid]).toEqual([
    [],
    'No pages in "7": the design has 3',
    'true',
  ]);
  await userEvent.fill(field, '2–3');
  await userEvent.keyboard('{Enter}');
  expect(requests).toMatchObject([{ pages: '2–3' }]);
  await press('.primary');
  await press('.go');
  // The next export begins with the same choices.
  expect(requests[1]).toMatchObject({ pages: '2–3' });
});
