import { TestBed } from '@angular/core/testing';
import type { LocalProfile, PlatformBridge } from '@vantelle/host-bridge';
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { PLATFORM_BRIDGE } from '../services/host/platform.ts';
import { AuthStore } from '../services/host/auth-store.ts';
import { SignIn } from './sign-in.component.ts';

const profile = (displayName: string): LocalProfile => ({
  userId: 'local_1',
  displayName,
  plan: 'none',
  provider: 'local-profile',
});

const show = async (bridge: PlatformBridge) => {
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: bridge }] });
  const fixture = TestBed.createComponent(SignIn);
  await fixture.whenStable();
  const element = fixture.nativeElement as HTMLElement;
  return { fixture, element, auth: TestBed.inject(AuthStore), field: element.querySelector('input')! };
};

test('the name is sent without the spaces round it; a refusal shows and can be tried again', async () => {
  const sent: string[] = [];
  const { fixture, element, auth, field } = await show({
    signIn: async (name) => {
      sent.push(name);
      if (sent.length === 1) throw new Error('The disk is full.');
      return profile(name);
    },
  });
  await userEvent.type(field, '   {Enter}');
  expect([sent, element.querySelector('button')!.disabled]).toEqual([[], true]);
  await userEvent.type(field, 'émile {Enter}');
  await fixture.whenStable();
  expect(element.querySelector('[role=alert]')!.textContent).toBe('The disk is full.');
  await userEvent.click(element.querySelector('button')!);
  await fixture.whenStable();
  expect([sent, auth.signedIn(), auth.initial()]).toEqual([['émile', 'émile'], true, 'É']);
});

test('the name can be typed at once, after signing out too', async () => {
  const first = await show({});
  await vi.waitFor(() => expect(document.activeElement).toBe(first.field));
  first.fixture.destroy();
  const again = TestBed.createComponent(SignIn).nativeElement as HTMLElement;
  await vi.waitFor(() => expect(document.activeElement).toBe(again.querySelector('input')));
});

test('the check ends whatever the host answers', async () => {
  const { auth } = await show({ currentSession: () => Promise.reject(new Error('No library.')) });
  await auth.check();
  expect([auth.checked(), auth.signedIn(), auth.error(), auth.initial()]).toEqual([
    true,
    false,
    'No library.',
    '?',
  ]);
});
