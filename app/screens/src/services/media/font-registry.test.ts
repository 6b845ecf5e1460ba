import { TestBed } from '@angular/core/testing';
import { Fonts } from '@vantelle/canvas-engine/texts/fonts';
import { beforeEach, expect, test, vi } from 'vitest';
import { FontRegistry } from './font-registry.ts';
import { PLATFORM_BRIDGE } from '../host/platform.ts';

/** Faces that are on their way, with what ends their load. */
let faces: { family: string; arrive(): void; fail(): void }[];

const settle = () => new Promise((resolve) => setTimeout(resolve));
const font = (family: string) => ({ family, name: `Name of ${family}`, url: `/fonts/${family}` });

const registry = (listFonts = vi.fn(() => Promise.resolve([font('a'), font('b')]))) => {
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: { listFonts } }] });
  return { fonts: TestBed.inject(FontRegistry), listFonts };
};

beforeEach(() => {
  faces = [];
  window.fontsLoaded = {};
  vi.spyOn(document.fonts, 'add').mockReturnValue(document.fonts);
  vi.stubGlobal(
    'FontFace',
    class {
      readonly family: string;
      constructor(family: string) {
        this.family = family;
      }
      load() {
        const { promise, resolve, reject } = Promise.withResolvers();
        faces.push({
          family: this.family,
          arrive: () => resolve(this),
          fail: () => reject(new Error('broken')),
        });
        return promise;
      }
    },
  );
  return () => vi.unstubAllGlobals();
});

test('a family counts as drawable when its face has arrived, and is loaded once for all who ask', async () => {
  const { fonts, listFonts } = registry();
  const asked = [fonts.ensure('a'), fonts.ensure('a')];
  await settle();
  expect([faces.length, fonts.isLoaded('a'), Fonts.isFontLoaded('a'), fonts.version()]).toEqual([
    1,
    false,
    false,
    0,
  ]);
  faces[0]!.arrive();
  expect(await Promise.all(asked)).toEqual([true, true]);
  expect([fonts.isLoaded('a'), Fonts.isFontLoaded('a'), fonts.version()]).toEqual([true, true, 1]);
  expect([await fonts.ensure('unknown'), listFonts.mock.calls.length]).toEqual([false, 1]);
  expect([fonts.label('"a", serif'), fonts.label("'Other', serif")]).toEqual(['Name of a', 'Other']);
});

test('six faces load at a time, and one that fails makes room too', async () => {
  const { fonts } = registry();
  const families = 'abcdefgh'.split('');
  fonts.setLibrary(families.map(font));
  const asked = families.map((family) => fonts.ensure(family));
  await settle();
  expect(faces).toHaveLength(6);
  faces[0]!.fail();
  await settle();
  expect(faces).toHaveLength(7);
  for (const { arrive } of faces) arrive();
  await settle();
  faces.at(-1)!.arrive();
  expect(await Promise.all(asked)).toEqual([false, ...Array(7).fill(true)]);
});

test('a library that could not be read is asked again', async () => {
  const listFonts = vi.fn(() => Promise.resolve([font('a')]));
  listFonts.mockRejectedValueOnce(new Error('busy'));
  const { fonts } = registry(listFonts);
  expect(await fonts.ensure('a')).toBe(false);
  const again = fonts.ensure('a');
  await settle();
  faces[0]!.arrive();
  expect(await again).toBe(true);
});

test('a page waits for its faces for a while only; a late one still comes', async () => {
  const { fonts } = registry();
  await fonts.preload(['a'], 10);
  expect(fonts.isLoaded('a')).toBe(false);
  faces[0]!.arrive();
  await settle();
  expect(fonts.isLoaded('a')).toBe(true);
});

test("a design's fonts are taken as far as they can be had, by the names that it knows", async () => {
  const { fonts } = registry();
  const files = { mine: 'data:font/ttf,mine', broken: 'data:font/ttf,x', gone: '/no/such/font' };
  const taken = fonts.register(files, { mine: 'Lobster' });
  await vi.waitFor(() => expect(faces).toHaveLength(2));
  for (const { family, arrive, fail } of faces) (family === 'mine' ? arrive : fail)();
  const { ok, failed } = await taken;
  expect([ok, failed.toSorted()]).toEqual([['mine'], ['broken', 'gone']]);
  expect(fonts.label('mine, serif')).toBe('Lobster');
});

test("the computer's own fonts count", async () => {
  const { fonts } = registry();
  const own = ['DejaVu Sans', 'Arial', 'Helvetica', 'Verdana'].find((family) => fonts.installed(family));
  expect([fonts.installed('No Such Font 7'), await fonts.usable('No Such Font 7')]).toEqual([false, false]);
  if (own) expect([await fonts.usable(own), fonts.isLoaded(own)]).toEqual([true, true]);
});
