import { TestBed } from '@angular/core/testing';
import type { LibraryPicture, PlatformBridge } from '@vantelle/host-bridge';
import { DesignStore } from '../services/open-work/design-store.ts';
import { PLATFORM_BRIDGE } from '../services/host/platform.ts';
import { design } from './board.fixture.ts';

export const DOT = 'data:image/gif;base64,R0lGODlhAQABAAAAACw=';

/** The hash of the file with this number. */
export const hashOf = (number: number): string => number.toString(16).padStart(64, '0');

export const picture = (number: number, changes: Partial<LibraryPicture> = {}): LibraryPicture => ({
  hash: hashOf(number),
  ext: 'png',
  bytes: 1000,
  source: 'upload',
  name: `Picture ${number}`,
  url: `${DOT}#${number}`,
  designs: [],
  tags: [],
  ...changes,
});

/** An open design, and a host with these operations behind the screens. */
export function openDesign(bridge: PlatformBridge): DesignStore {
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: bridge }] });
  const store = TestBed.inject(DesignStore);
  store.open(design([]));
  return store;
}
