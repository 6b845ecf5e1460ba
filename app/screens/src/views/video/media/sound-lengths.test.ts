import { effect } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, test, vi } from 'vitest';
import { SoundLengths } from './sound-lengths.ts';

test('a screen that shows the lengths as they come has each sound read once', async () => {
  const files = ['a', 'b', 'c', 'd', 'e', 'f'].map((hash) => ({ hash, url: `data:audio/wav,${hash}` }));
  const opened = vi.spyOn(document, 'createElement');
  const lengths = TestBed.runInInjectionContext(() => {
    const reader = new SoundLengths();
    effect(() => reader.read(files));
    return reader;
  });
  await vi.waitFor(() => {
    TestBed.tick();
    expect(files.map(({ hash }) => lengths.of(hash))).toEqual(files.map(() => null));
  });
  expect(opened.mock.calls.filter(([name]) => name === 'audio')).toHaveLength(files.length);
  opened.mockRestore();
});
