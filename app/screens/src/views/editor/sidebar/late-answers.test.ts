/*
 * Checks that what was asked for on one page doesn't land on another that was opened before the
 * answer came. Each test starts an add without awaiting it, goes to the second of two empty pages,
 * lets the answer arrive and counts the elements there. The first test releases answers by hand;
 * the second uses a short delay.
 */
import { TestBed } from '@angular/core/testing';
import { svgUrl } from '@vantelle/design-format';
import { expect, test, vi } from 'vitest';
import { BASIC_TEXTS } from '../../../shared/fonts/index.ts';
import { board, box } from '../../../testing/board.fixture.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { AddQr } from '../dialogs/qr/add-qr.ts';
import { MyElements } from './shapes/my-elements.ts';
import { ShapeLibrary } from './shapes/shape-library.ts';
import { AddText } from './text/add-text.ts';
import { TextTemplates } from './text/text-templates.ts';

const card = { id: 'k', name: 'Badge', group: 'mine' };

test.each([
  ['element', () => TestBed.inject(MyElements).add(card.id)],
  ['template', () => TestBed.inject(TextTemplates).add(card)],
])('a kept %s lands on the page that it was asked for, or on none', async (_what, add) => {
  // The kept entry holds its object without an id, so the id of the fixture is taken off.
  const { id: _id, ...badge } = box('badge');
  const page = { width: 400, height: 300 };
  const entry = { name: card.name, objects: [badge], size: { width: 50, height: 40 }, page };
  // Each `get` leaves its resolver here, and its promise stays open until the test pops and calls
  // it.
  const asked: (() => void)[] = [];
  const get = () => new Promise((resolve) => asked.push(() => resolve(entry)));
  TestBed.overrideProvider(PLATFORM_BRIDGE, {
    useValue: { myElements: { get }, myTemplates: { get } },
  });
  const { openPage, store, show } = await board([], []);
  const elsewhere = add();
  store.goToPage(1);
  await show();
  asked.pop()!();
  await elsewhere;
  expect(openPage.pageElements()).toHaveLength(0);
  // Shortly after one was added, a click counts as the second of a double click.
  vi.spyOn(performance, 'now').mockReturnValueOnce(performance.now() + 1000);
  // The same add without a change of page must give one element. This proves that the 0 above came
  // from the change and not from an add that never works.
  const here = add();
  asked.pop()!();
  await here;
  expect(openPage.pageElements()).toHaveLength(1);
});

test.each([
  ['drawing', () => TestBed.inject(ShapeLibrary).add('heart')],
  ['heading', () => TestBed.inject(AddText).addBasic(BASIC_TEXTS[0]!)],
  ['QR code', () => TestBed.inject(AddQr).addQr({ svg: '<svg/>', text: 'x' })],
])('a %s that has to be loaded first lands on no other page', async (_what, add) => {
  // The 50 ms keep the work pending while the test changes the page.
  const slow = <Value>(value: Value) => new Promise<Value>((resolve) => setTimeout(resolve, 50, value));
  TestBed.overrideProvider(PLATFORM_BRIDGE, {
    useValue: { listFonts: () => slow([]), addAssetBytes: () => slow({ url: svgUrl(BOAT) }) },
  });
  const { openPage, store, show } = await board([], []);
  const added = add();
  store.goToPage(1);
  await show();
  await added;
  expect(openPage.pageElements()).toHaveLength(0);
});
/**
 * It can stand below the tests, because their bodies run only after the whole module has been
 * evaluated.
 */
const BOAT = '<svg xmlns="http://www.w3.org/2000/svg"><path d="M0 0H90L60 30Z" fill="#123456"/></svg>';
