import type { Tiled } from '@vantelle/canvas-engine/lib/tiled';
import type { IText } from '@vantelle/canvas-engine/scene';
import { expect, test } from 'vitest';
import { board, words } from '../../../../testing/board.fixture.ts';
import { png } from '../../../../testing/pictures.fixture.ts';
import { Choosing } from '../arranging/choosing.ts';
import { Following } from './following.ts';
import { Words } from './words.ts';
import { Masks } from '../groups/masks.ts';
import { Patterns } from '../effects/patterns.ts';
import { Styling } from '../looks/styling.ts';

test('a text repeats another one at its own size, until it is let go', async () => {
  const { openPage } = await board([
    words('t', 'Hello', { left: 90, top: 50 }),
    words('f', 'You', { fill: '#0000ff' }),
  ]);
  openPage.use(Choosing).selectLayer('f');
  const follower = openPage.find('f')!;
  openPage.use(Following).setFollow({ leaderId: 't', percent: 250 });
  expect(openPage.selection()).toMatchObject({
    text: 'Hello',
    fill: '#0000ff',
    follow: { leaderId: 't', percent: 200 },
  });
  expect(follower.getCenterPoint()).toEqual(openPage.find('t')!.getCenterPoint());
  expect(openPage.layers().map(({ label }) => label)).toEqual(['Hello', 'Hello']);
  openPage.use(Following).setFollow({ leaderId: '' });
  expect([openPage.selection()!.follow!.leaderId, follower.scaleX]).toEqual([null, 2]);
});

test('words that are typed into a text that repeats another one go into both', async () => {
  const { openPage } = await board([words('t', 'Hello'), words('f', 'You', { qtvFlowObjectId: 't' })]);
  const both = () => ['t', 'f'].map((id) => (openPage.find(id) as unknown as IText).text);
  openPage.use(Choosing).selectLayer('f');
  openPage.use(Words).startTyping();
  for (const letter of 'Bye') openPage.use(Words).insertText(letter);
  expect([both(), openPage.typedField()!.value]).toEqual([['Bye', 'Bye'], 'Bye']);
  openPage.use(Choosing).deselect();
  openPage.use(Choosing).selectLayer('f');
  openPage.use(Words).setTextCase('upper');
  expect(both()).toEqual(['BYE', 'BYE']);
  openPage.use(Words).insertText('!');
  expect(both()).toEqual(['BYE!', 'BYE!']);
});

test('a picture that shows through a text follows what is typed into one that repeats it', async () => {
  const picture = { type: 'image', qtvElementType: 'image', src: png(400, 200), width: 400, height: 200 };
  const { openPage } = await board([
    words('t', 'Hello'),
    words('f', 'You', { qtvFlowObjectId: 't' }),
    { ...picture, id: 'p' },
  ]);
  await openPage.use(Masks).maskImage('t', 'p');
  openPage.use(Choosing).selectLayer('f');
  openPage.use(Words).startTyping();
  openPage.use(Words).insertText('Bye');
  expect(openPage.find('p')!.clipPath).toMatchObject({ text: 'Bye' });
});

test('a text that repeats another one and itself does so all over the page', async () => {
  const { openPage } = await board([words('t', 'Hello'), words('f', 'You', { qtvFlowObjectId: 't' })]);
  openPage.use(Choosing).selectLayer('f');
  await openPage.use(Patterns).setPattern(true);
  openPage.use(Choosing).selectLayer('t');
  openPage.use(Styling).apply({ scaleX: 2, scaleY: 2 });
  const follower = openPage.find('f') as Tiled;
  expect(new Set(follower.tiles().map(({ scaleX }) => scaleX))).toEqual(new Set([2]));
});
