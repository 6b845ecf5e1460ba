/*
 * Opens the dialog in a real page and presses Enter twice while the editor is still busy with the
 * first design. A promise that the test holds decides when the editor is done, so the second key
 * surely falls into the wait.
 */
import { TestBed } from '@angular/core/testing';
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { LazyEditor } from '../../services/window/lazy-editor.ts';
import { Dialogs } from '../../controls/floating/dialogs/dialogs.ts';
import { ShownDialogs } from '../../controls/floating/dialogs/shown-dialogs.component.ts';
import { NEW_DESIGN } from './index.ts';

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
  const fixture = TestBed.createComponent(ShownDialogs);
  fixture.autoDetectChanges();
  const closed = vi.fn();
  void TestBed.inject(Dialogs).open(NEW_DESIGN).then(closed);
  // Enter works only once the focus has reached the dialog's field.
  await vi.waitFor(() => expect(document.activeElement!.tagName).toBe('INPUT'));
  await userEvent.keyboard('{Enter}');
  // Lets the busy state reach the page before the second key.
  await fixture.whenStable();
  await userEvent.keyboard('{Enter}');
  // One design was made, and the dialog hasn't answered yet.
  expect([createDesign.mock.calls.length, closed.mock.calls.length]).toEqual([1, 0]);
  opened.resolve();
  await vi.waitFor(() => expect(closed).toHaveBeenCalled());
});
