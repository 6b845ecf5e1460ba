import { ApplicationRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { PlatformBridge, UpdateState } from '@vantelle/host-bridge';
import { expect, test, vi } from 'vitest';
import { OpenWorks, type WorkPlace } from '../../services/open-work/open-works.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { UpdateChip } from './update-chip.component.ts';

const IDLE: UpdateState = { status: 'idle', current: '0.1.0', hasFeed: true };
const NEXT: UpdateState = { ...IDLE, version: '0.2.0' };

async function show(state: UpdateState, operations: PlatformBridge = {}) {
  const bridge: PlatformBridge = { updateState: async () => state, ...operations };
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: bridge }] });
  const fixture = TestBed.createComponent(UpdateChip);
  const root = fixture.nativeElement as HTMLElement;
  await vi.waitFor(() => expect(root.textContent.trim()).not.toBe(''));
  const words = () => root.innerText.replace(/\s+/g, ' ').trim();
  return { root, words, press: () => root.querySelector('button')!.click() };
}

test.each<[UpdateState, string, buttons: number]>([
  [{ ...IDLE, hasFeed: false }, 'v0.1.0', 0],
  [IDLE, 'v0.1.0', 1],
  [{ ...NEXT, status: 'available' }, 'v0.1.0 Update', 1],
  [{ ...NEXT, status: 'downloading' }, 'Downloading v0.2.0… 0%', 0],
  [
    { ...NEXT, status: 'failed', error: 'No connection' },
    'Update to v0.2.0 failed: No connection. Try again',
    1,
  ],
  [{ ...NEXT, status: 'failed', error: '' }, 'Update to v0.2.0 failed. Try again', 1],
  [{ ...NEXT, status: 'ready' }, 'Ready — restart to update to v0.2.0', 1],
])('%o reads "%s"', async (state, text, buttons) => {
  const { root, words } = await show(state);
  expect([words(), root.querySelectorAll('button').length]).toEqual([text, buttons]);
});

test('a look by hand tells what came of it, and what the host finds later shows by itself', async () => {
  const answers = [{ ...IDLE, checkFailed: true }, IDLE];
  let tell: (state: UpdateState) => void = () => {};
  const { words, press } = await show(IDLE, {
    checkForUpdate: async () => answers.shift()!,
    onUpdateState: (listener) => {
      tell = listener;
      return () => {};
    },
  });
  press();
  await vi.waitFor(() => expect(words()).toBe('Could not check: no connection. Try again'));
  press();
  await vi.waitFor(() => expect(words()).toBe("You're on the latest version"));
  tell({ ...NEXT, status: 'available' });
  await vi.waitFor(() => expect(words()).toBe('v0.1.0 Update'));
});

test('restarting closes the window as people do, and only when the new version is there', async () => {
  const close = vi.spyOn(window, 'close').mockImplementation(() => {});
  const installUpdate = vi.fn<() => Promise<boolean>>().mockResolvedValueOnce(false).mockResolvedValue(true);
  const { press } = await show({ ...NEXT, status: 'ready' }, { installUpdate });
  press();
  await vi.waitFor(() => expect(installUpdate).toHaveBeenCalledOnce());
  expect(close).not.toHaveBeenCalled();
  press();
  await vi.waitFor(() => expect(close).toHaveBeenCalledOnce());
});

test('who keeps the window open because of unsaved changes asks for no restart', async () => {
  const installUpdate = vi.fn<() => Promise<boolean>>().mockResolvedValue(true);
  const { press } = await show({ ...NEXT, status: 'ready' }, { installUpdate });
  const close = vi.fn<() => Promise<boolean>>().mockResolvedValue(false);
  const card: Partial<WorkPlace> = { view: 'editor', isUnsaved: () => true, keepCopy() {}, close };
  TestBed.inject(OpenWorks).add(card as WorkPlace);
  press();
  await vi.waitFor(() => expect(close).toHaveBeenCalledOnce());
  await TestBed.inject(ApplicationRef).whenStable();
  expect(installUpdate).not.toHaveBeenCalled();
});
