/*
 * Runs the chooser on a library of 620 designs and follows one search from the typed words to the
 * answer. The design it looks for is the last one, far beyond the 200 tiles that show at once.
 */
import { TestBed } from '@angular/core/testing';
import { expect, test, vi } from 'vitest';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { OpenDialog } from '../../controls/floating/dialogs/dialogs.ts';
import { DesignChooser } from './design-chooser.dialog.ts';

test('a search finds every design of a large library, also those that were edited long ago', async () => {
  const rows = Array.from({ length: 620 }, (_, index) => ({
    id: `d${index}`,
    name: `Card ${index}`,
    pageCount: 1,
  }));
  // Answers in slices as a host does, so the last design is found only when the chooser has
  // fetched them all.
  const listDesigns = async (_query: string, { offset = 0, limit = 0 }) => rows.slice(offset, offset + limit);
  const close = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: PLATFORM_BRIDGE, useValue: { listDesigns } },
      { provide: OpenDialog, useValue: new OpenDialog(undefined, close) },
    ],
  });
  const page: HTMLElement = TestBed.createComponent(DesignChooser).nativeElement;
  // Without given choices the chooser starts with the pictures, so the test has to change the tab
  // first.
  await vi.waitFor(() =>
    expect(page.querySelector('[aria-selected=true]')!.textContent).toContain('Pictures'),
  );
  page.querySelector<HTMLElement>('[aria-selected=false]')!.click();
  await vi.waitFor(() => expect(page.querySelectorAll('[data-chooser-design]')).toHaveLength(200));
  const field = page.querySelector<HTMLInputElement>('[type="search"]')!;
  field.value = 'card 619';
  field.dispatchEvent(new Event('input'));
  await vi.waitFor(() => expect(page.querySelector('[data-chooser-design="d619"]')).not.toBeNull());
  // Enter in the search field takes the best match without a click on its tile.
  field.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }));
  expect(close).toHaveBeenCalledExactlyOnceWith({ design: 'd619' });
});
