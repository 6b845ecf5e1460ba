import { TestBed } from '@angular/core/testing';
import type { ListedMockup } from '@vantelle/design-format/mockup/types';
import { expect, onTestFinished, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { LazyEditor } from '../../services/window/lazy-editor.ts';
import { WindowState } from '../../services/window/window-state.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { MockupFiles } from './mockup-files.ts';
import { MockupStudio } from './mockup-studio.ts';
import { MockupsPage } from './mockups-page.component.ts';

const mug = { id: 'mug', name: 'Mug', kinds: ['mug'], tags: [] } as unknown as ListedMockup;

test.each<[string, boolean, (state: WindowState, search: HTMLElement) => void]>([
  ['opens before whoever waits for it', true, () => {}],
  ['leaves whoever has gone on where they are', false, (state) => state.show('library')],
  ['leaves whoever types in peace', false, (_, search) => search.focus()],
])('a finished design of mockups %s', async (_, opens, goOn) => {
  const { promise, resolve } = Promise.withResolvers<{ id: string; name: string }>();
  const openDesign = vi.fn(async () => {});
  TestBed.configureTestingModule({
    providers: [
      { provide: PLATFORM_BRIDGE, useValue: {} },
      { provide: MockupFiles, useValue: { makeDesign: () => promise } },
      { provide: LazyEditor, useValue: { openDesign } },
    ],
  });
  const state = TestBed.inject(WindowState);
  const studio = TestBed.inject(MockupStudio);
  state.show('mockups');
  studio.mockups.set([mug]);
  studio.selected.set(['mug']);
  const page = TestBed.createComponent(MockupsPage);
  await page.whenStable();
  const element = page.nativeElement as HTMLElement;
  await userEvent.click(element.querySelector('.choice .primary')!);
  const search = document.body.appendChild(document.createElement('input'));
  onTestFinished(() => search.remove());
  goOn(state, search);
  resolve({ id: 'made', name: 'mockup-mug' });
  await expect.poll(() => openDesign.mock.calls.length || state.ready()?.name).toBe(opens ? 1 : 'mockup-mug');
  await state.ready()?.open();
  expect(openDesign.mock.calls).toEqual([['made']]);
});

test('whoever has no graphics card hears why products stay blank, and what to do', async () => {
  const { getContext } = HTMLCanvasElement.prototype;
  const asked = vi.spyOn(HTMLCanvasElement.prototype, 'getContext');
  asked.mockImplementation(function (this: HTMLCanvasElement, kind: string) {
    return kind === 'webgl2' ? null : getContext.call(this, kind);
  } as typeof getContext);
  onTestFinished(() => asked.mockRestore());
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: {} }] });
  const photo = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>';
  TestBed.inject(MockupStudio).mockups.set([{ ...mug, url: photo, maskUrl: null }]);
  TestBed.inject(MockupStudio).selected.set(['mug']);
  const page = TestBed.createComponent(MockupsPage);
  page.autoDetectChanges();
  await expect.poll(() => page.nativeElement.querySelector('.said')?.textContent).toMatch(/open it again/);
});
