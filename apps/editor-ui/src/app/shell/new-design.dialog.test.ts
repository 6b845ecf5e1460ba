import { TestBed } from '@angular/core/testing';
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { PLATFORM_BRIDGE } from '../state/platform.ts';
import { LazyEditor } from './lazy-editor.ts';
import { NewDesignDialog } from './new-design.dialog.ts';
import { WindowState } from './window-state.ts';

test('pressing Enter again makes no second design, and the dialog stays until the first is open', async () => {
  const createDesign = vi.fn(() => Promise.resolve({ id: 'new' }));
  const opened = Promise.withResolvers<void>();
  const editor = { openDesign: () => opened.promise };
  TestBed.configureTestingModule({
    providers: [
      { provide: PLATFORM_BRIDGE, useValue: { createDesign } },
      { provide: LazyEditor, useValue: editor },
    ],
  });
  const { showNew } = TestBed.inject(WindowState);
  showNew.set(true);
  const fixture = TestBed.createComponent(NewDesignDialog);
  await vi.waitFor(() => expect(document.activeElement!.tagName).toBe('INPUT'));
  await userEvent.keyboard('{Enter}');
  await fixture.whenStable();
  await userEvent.keyboard('{Enter}');
  expect([createDesign.mock.calls.length, showNew()]).toEqual([1, true]);
  opened.resolve();
  await vi.waitFor(() => expect(showNew()).toBe(false));
});
