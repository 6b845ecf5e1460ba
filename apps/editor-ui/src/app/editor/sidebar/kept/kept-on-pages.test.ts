import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { board, box } from '../../../state/bridge/board.fixture.ts';
import { PLATFORM_BRIDGE } from '../../../state/platform.ts';
import { MyElements } from '../shapes/my-elements.ts';
import { TextTemplates } from '../text/text-templates.ts';

const card = { id: 'k', name: 'Badge', group: 'mine' };

test.each([
  ['element', () => TestBed.inject(MyElements).add(card.id)],
  ['template', () => TestBed.inject(TextTemplates).add(card)],
])('a kept %s lands on the page that it was asked for, or on none', async (_what, add) => {
  const { id: _id, ...badge } = box('badge');
  const page = { width: 400, height: 300 };
  const entry = { name: card.name, objects: [badge], size: { width: 50, height: 40 }, page };
  const asked: (() => void)[] = [];
  const get = () => new Promise((resolve) => asked.push(() => resolve(entry)));
  TestBed.overrideProvider(PLATFORM_BRIDGE, {
    useValue: { myElements: { get }, myTemplates: { get } },
  });
  const { bridge, store, show } = await board([], []);
  const elsewhere = add();
  store.goToPage(1);
  await show();
  asked.pop()!();
  await elsewhere;
  expect(bridge.pageElements()).toHaveLength(0);
  await new Promise((resolve) => setTimeout(resolve, 450));
  const here = add();
  asked.pop()!();
  await here;
  expect(bridge.pageElements()).toHaveLength(1);
});
