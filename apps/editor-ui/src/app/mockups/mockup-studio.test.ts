import { TestBed } from '@angular/core/testing';
import { expect, test, vi } from 'vitest';
import { PLATFORM_BRIDGE } from '../state/platform.ts';
import { MockupStudio } from './mockup-studio.ts';

test('whoever asks for the mockups while they are being read waits for them, too', async () => {
  const { promise, resolve } = Promise.withResolvers<object>();
  const mockups = vi.fn(() => promise);
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: { mockups } }] });
  const studio = TestBed.inject(MockupStudio);
  void studio.load();
  const late = studio.load().then(() => studio.mockups().length);
  setTimeout(() => resolve({ mockups: [{ id: 'poster' }] }));
  expect(await late).toBe(1);
  expect(mockups).toHaveBeenCalledOnce();
});
