/*
 * Runs MockupFiles with the real MockupStudio against a mocked platform bridge, and checks what
 * reaches the bridge and what the studio says afterwards. The tests get their bridge and services
 * from files(), then change the studio while work is pending or read its note once the work is
 * over. Two of them add saveMockups to the bridge only later, which works because MockupFiles
 * looks it up at each download.
 */
import { TestBed } from '@angular/core/testing';
import type { ElementRecord, Page } from '@vantelle/design-format';
import type { ListedMockup, MockupElementData } from '@vantelle/design-format/mockup/types';
import { expect, test, vi } from 'vitest';
import { png } from '../../testing/pictures.fixture.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { MockupFiles } from './mockup-files.ts';
import { MockupStudio } from './mockup-studio.ts';

/**
 * A mockup whose print area is the square (10,10), (50,10), (50,50), (10,50) in a white picture of
 * 60 by 60. As recolor is true, a page made from it keeps the chosen colour instead of white.
 */
const shirt = (id: string): ListedMockup =>
  ({
    id,
    name: id,
    kinds: ['shirt'],
    width: 60,
    height: 60,
    surface: {
      kind: 'quad',
      corners: [10, 50, 50, 10].map((x, at) => ({ x, y: at < 2 ? 10 : 50 })).toSorted((a, b) => a.y - b.y),
    },
    aspect: 1,
    look: { shade: 0, highlight: 0, texture: 0, displace: 0, ink: 0 },
    recolor: true,
    url: png(60, 60, '#ffffff'),
    maskUrl: null,
  }) as unknown as ListedMockup;

function files(addAssetBytes: () => Promise<object>) {
  const platform = {
    addAssetBytes: vi.fn(addAssetBytes),
    createDesign: vi.fn(async (_design: { pages: Page[] }) => ({ id: 'made' })),
  };
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: platform }] });
  return { ...platform, files: TestBed.inject(MockupFiles), studio: TestBed.inject(MockupStudio) };
}

test('all pages of a design of mockups have the colour that was chosen when it was begun', async () => {
  // Runs while the first page's picture is being stored, so the studio is already green when the
  // second page is drawn.
  const made = files(async () => {
    made.studio.color.set('#00ff00');
    return { url: 'pellu://vault/a.jpg' };
  });
  made.studio.color.set('#ff0000');
  expect(await made.files.makeDesign([shirt('front'), shirt('back')])).toMatchObject({ id: 'made' });
  const { pages } = made.createDesign.mock.lastCall![0];
  const colourOf = ([element]: ElementRecord[]) => (element!.qtvMockup as MockupElementData).color;
  expect(pages.map((page) => [page.page_num, colourOf(page.elements)])).toEqual([
    [1, '#ff0000'],
    [2, '#ff0000'],
  ]);
});

test('a mockup that is asked for while a design is on its way shows that one, and none if it never comes', async () => {
  const made = files(async () => ({}));
  const saveMockups = vi.fn(async (_sent: { name: string }) => null);
  Object.assign(TestBed.inject(PLATFORM_BRIDGE), { saveMockups });
  const original = document.createElement('canvas');
  await made.studio.choose('', '', async () => ({ name: 'Menu', original }));
  // The first round brings a design, the second none: only the first may reach saveMockups, and
  // the second leaves the failure words as the note.
  for (const source of [{ name: 'Thanks', original }, null]) {
    const { promise, resolve } = Promise.withResolvers<typeof source>();
    void made.studio.choose('', 'Not drawn.', () => promise);
    const saving = made.files.download([shirt('front')], 'png');
    // Resolved from a timer, so download() finds the choice still pending and waits for it instead
    // of taking Menu, which is shown until then.
    setTimeout(() => resolve(source));
    await saving;
  }
  expect(saveMockups.mock.calls.map(([{ name }]) => name)).toEqual(['Thanks - mockups']);
  expect(made.studio.note()).toBe('Not drawn.');
});

test('the word of a saved mockup leads to its file, the next word doesn’t', async () => {
  const made = files(async () => ({}));
  const saveMockups = async () => ({ file: '/home/front.png', count: 1 });
  Object.assign(TestBed.inject(PLATFORM_BRIDGE), { saveMockups });
  await made.files.download([shirt('front')], 'png');
  expect([made.studio.note(), made.studio.file()]).toEqual(['Saved front.png.', '/home/front.png']);
  // Without a file, say() sets the file back to null, so a new note can't keep the old path.
  made.studio.say('That design could not be drawn.');
  expect(made.studio.file()).toBeNull();
});
