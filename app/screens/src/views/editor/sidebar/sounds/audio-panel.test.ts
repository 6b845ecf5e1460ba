import { TestBed } from '@angular/core/testing';
import type { LibraryMedia, PlatformBridge } from '@vantelle/host-bridge';
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { hashOf } from '../../../../testing/files.fixture.ts';
import { board } from '../../../../testing/board.fixture.ts';
import { PLATFORM_BRIDGE } from '../../../../services/host/platform.ts';
import { AudioPanel } from './audio-panel.component.ts';

/** A second of silence. */
function silence(): string {
  const bytes = new Uint8Array(44 + 8000).fill(128);
  const view = new DataView(bytes.buffer);
  const text = (at: number, word: string): void => bytes.set(new TextEncoder().encode(word), at);
  text(0, 'RIFF');
  text(8, 'WAVEfmt ');
  text(36, 'data');
  for (const [at, value] of [
    [4, 8036],
    [16, 16],
    [24, 8000],
    [28, 8000],
    [40, 8000],
  ] as const)
    view.setUint32(at, value, true);
  for (const [at, value] of [
    [20, 1],
    [22, 1],
    [32, 1],
    [34, 8],
  ] as const)
    view.setUint16(at, value, true);
  return URL.createObjectURL(new Blob([bytes], { type: 'audio/wav' }));
}

const sound = (number: number, url: string): LibraryMedia => ({
  hash: hashOf(number),
  ext: 'wav',
  mime: 'audio/wav',
  name: `Sound ${number}`,
  url,
  bytes: 1,
  source: 'upload',
  designs: [],
  tags: [],
});

const show = async () => {
  const url = silence();
  const platform: PlatformBridge = {
    listMusic: async () => [sound(1, url), sound(2, url), sound(3, 'data:audio/wav,broken')],
    usePicture: async (_, hash) => ({ ref: hash, url: `${url}#${hash}`, mime: 'audio/wav' }),
  };
  TestBed.overrideProvider(PLATFORM_BRIDGE, { useValue: platform });
  const { store } = await board([]);
  const fixture = TestBed.createComponent(AudioPanel);
  const root = fixture.nativeElement as HTMLElement;
  document.body.append(root);
  await vi.waitFor(() => expect(root.querySelectorAll('li')).toHaveLength(3));
  const listen = [...root.querySelectorAll<HTMLElement>('li [data-hash]')];
  const signs = () => listen.map((button) => button.textContent!.trim()).join(' ');
  return { store, fixture, root, listen, signs };
};

test('one sound plays at a time; only one that can’t be played is told', async () => {
  const { fixture, root, listen, signs } = await show();
  await userEvent.click(listen[0]!);
  await vi.waitFor(() => expect(signs()).toBe('❙❙ ▶ ▶'));
  await userEvent.click(listen[1]!);
  await vi.waitFor(() => expect(signs()).toBe('▶ ❙❙ ▶'));
  expect(root.querySelector('.trouble')).toBeNull();
  await userEvent.click(listen[2]!);
  await vi.waitFor(() => expect(root.querySelector('.trouble')?.textContent).toBe('Could not play Sound 3'));
  await fixture.whenStable();
  expect(signs()).toBe('▶ ▶ ▶');
});

test('a click on a name makes the sound the soundtrack, linked to the design', async () => {
  const { store, root } = await show();
  await userEvent.click(root.querySelectorAll('.name')[1]!);
  await vi.waitFor(() => expect(store.document()?.music).toMatchObject({ name: 'Sound 2', total_time: 1 }));
  expect(store.document()!.music!.url).toContain(hashOf(2));
  await vi.waitFor(() => expect(root.querySelector('.name.on')?.textContent?.trim()).toBe('Sound 2'));
  await userEvent.click(root.querySelector('.current button')!);
  expect(store.document()!.music).toBeFalsy();
});
