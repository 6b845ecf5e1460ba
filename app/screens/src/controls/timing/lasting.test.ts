import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { lasting } from './lasting.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('only what goes on for a while shows, and it ends at once', () => {
  const flag = signal(false);
  const shown = TestBed.runInInjectionContext(() => lasting(flag));
  const after = (value: boolean, milliseconds: number): boolean => {
    flag.set(value);
    TestBed.tick();
    vi.advanceTimersByTime(milliseconds);
    return shown();
  };
  expect([after(true, 100), after(false, 1000), after(true, 1000), after(false, 0)]).toEqual([
    false,
    false,
    true,
    false,
  ]);
});
