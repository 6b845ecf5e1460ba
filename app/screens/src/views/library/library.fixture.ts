/*
 * Builds rows, collections and import results for the library's tests, with defaults that let a
 * test name just what matters to it. `useHost` has to run before the test creates a component or
 * injects a service, since TestBed takes no more configuration after that.
 */
import { TestBed } from '@angular/core/testing';
import type { CollectionSummary, ImportResult, LibraryRow, PlatformBridge } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';

/**
 * `changes` replaces whole fields: a new `print` must bring its unit, width and height.
 */
export const design = (id: string, changes: Partial<LibraryRow> = {}): LibraryRow => ({
  id,
  name: `Design ${id}`,
  width: 500,
  height: 700,
  print: { unit: 'in', width: 5, height: 7 },
  pageCount: 1,
  origin: 'local',
  importedAt: '',
  createdAt: '2020-11-19T12:00:00',
  snippet: null,
  cover: null,
  ...changes,
});

/**
 * The ids count from 0: `designs(3)` gives '0', '1' and '2'.
 */
export const designs = (count: number): LibraryRow[] =>
  Array.from({ length: count }, (_, index) => design(String(index)));

/**
 * `designCount` follows the ids that are passed, so the two agree.
 */
export const collection = (id: string, designIds: string[] = []): CollectionSummary => ({
  id,
  name: `Collection ${id}`,
  designIds,
  productIds: [],
  modifiedAt: '',
  designCount: designIds.length,
  productCount: 0,
});

export const stored = (name: string, changes: Partial<ImportResult> = {}): ImportResult =>
  ({
    ok: true,
    file: `${name}.pellu`,
    path: `/${name}.pellu`,
    id: name,
    name,
    assetsAdded: 0,
    assetsShared: 0,
    bytesSaved: 0,
    replaced: false,
    ...changes,
  }) as ImportResult;

export const failed = (name: string, retryable = false): ImportResult => ({
  ok: false,
  file: `${name}.pellu`,
  path: `/${name}.pellu`,
  error: 'manifest.json missing',
  retryable,
});

/**
 * `changedAt` stays undefined unless a test gives it.
 */
export const alreadyThere = (name: string, changedAt?: string): ImportResult => ({
  ok: false,
  file: `${name}.pellu`,
  path: `/${name}.pellu`,
  collision: {
    id: name,
    name,
    existingName: `My ${name}`,
    changedAt,
    version: `${name} 1`,
    choices: ['replace', 'copy', 'cancel'],
  },
});

/** Puts a host with these operations behind the screens. */
export function useHost(bridge: PlatformBridge): void {
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: bridge }] });
}
