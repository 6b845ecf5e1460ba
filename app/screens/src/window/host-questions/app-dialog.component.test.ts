import { TestBed } from '@angular/core/testing';
import type { PlatformBridge, Question } from '@vantelle/host-bridge';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { AppDialog } from './app-dialog.component.ts';
import { AppDialogs } from '../../services/window/app-dialogs.ts';
import { buttonKinds } from './button-kinds.ts';

const show = async () => {
  const answers: unknown[] = [];
  let ask: (question: Question) => void = () => {};
  const bridge: PlatformBridge = {
    onAsk: (listener) => {
      ask = listener;
      return () => {};
    },
    answerAsk: async (id, button) => {
      answers.push([id, button]);
      return null;
    },
  };
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: bridge }] });
  const fixture = TestBed.createComponent(AppDialog);
  const dialogs = TestBed.inject(AppDialogs);
  const part = (name: string): HTMLElement | null =>
    fixture.nativeElement.querySelector(name ? `[data-app-dialog-${name}]` : '[data-app-dialog]');
  const press = async (keys: string): Promise<void> => {
    await fixture.whenStable();
    await userEvent.keyboard(keys);
    await fixture.whenStable();
  };
  return { fixture, dialogs, part, press, answers, ask: (question: Question) => ask(question) };
};

const HOST = { type: 'warning', title: '', message: 'Save?', detail: 'One\nTwo', defaultId: 0, cancelId: 1 };

test('questions of window and host are answered one after the other', async () => {
  const { fixture, dialogs, part, press, answers, ask } = await show();
  const deleted = dialogs.confirm({ title: 'Pages', message: 'Delete?', ok: 'Delete 3 pages', danger: true });
  const renamed = dialogs.confirm({ title: '', message: 'Rename?', ok: 'Rename' });
  ask({ ...HOST, id: 7, buttons: ['Save', 'Cancel', "Don't save"] });
  await fixture.whenStable();
  expect([part('')!.role, part('title')!.textContent, part('detail')]).toEqual([
    'alertdialog',
    'Pages',
    null,
  ]);
  expect(document.activeElement!.textContent.trim()).toBe('Cancel');
  await press('{Enter}');
  expect([await deleted, part('message')!.textContent, part('title')]).toEqual([false, 'Rename?', null]);
  await press('{Enter}');
  expect([await renamed, part('detail')!.innerText]).toEqual([true, 'One\nTwo']);
  await press('{Escape}');
  expect([answers, part('')]).toEqual([[[7, 1]], null]);
});

test('only what can be taken back looks like the way to go', () => {
  const kinds = (buttons: string[], defaultId: number, cancelId: number) =>
    buttonKinds({ buttons, defaultId, cancelId });
  expect(kinds(['Cancel', 'Delete 2 pages'], 0, 0)).toEqual(['plain', 'danger']);
  expect(kinds(['Save', "Don't save", 'Cancel'], 0, 2)).toEqual(['primary', 'plain', 'plain']);
});
