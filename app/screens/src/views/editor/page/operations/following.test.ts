import type { Tiled } from '@vantelle/canvas-engine/lib/tiled';
import type { IText } from '@vantelle/canvas-engine/scene';
import { expect, test } from 'vitest';
import { board, words } from '../../../../testing/board.fixture.ts';
import { png } from '../pictures.fixture.ts';
import { Choosing } from './choosing.ts';
import { Following } from './following.ts';
import { Words } from './words.ts';
import { Masks } from './masks.ts';
import { Patterns } from './patterns.ts';
import { Styling } from './styling.ts';

test('a text repeats another one at its own size, until it is let go', async () => {
  const { bridge } = await board([
    words('t', 'Hello', { left: 90, top: 50 }),
    words('f', 'You', { fill: '#0000ff' }),
  ]);
  bridge.use(Choosing).selectLayer('f');
  const follower = bridge.find('f')!;
  bridge.use(Following).setFollow({ leaderId: 't', percent: 250 });
  expect(bridge.selection()).toMatchObject({
    text: 'Hello',
    fill: '#0000ff',
    follow: { leaderId: 't', percent: 200 },
  });
  expect(follower.getCenterPoint()).toEqual(bridge.find('t')!.getCenterPoint());
  expect(bridge.layers().map(({ label }) => label)).toEqual(['Hello', 'Hello']);
  bridge.use(Following).setFollow({ leaderId: '' });
  expect([bridge.selection()!.follow!.leaderId, follower.scaleX]).toEqual([null, 2]);
});

test('words that are typed into a text that repeats another one go into both', async () => {
  const { bridge } = await board([words('t', 'Hello'), words('f', 'You', { qtvFlowObjectId: 't' })]);
  const both = () => ['t', 'f'].map((id) => (bridge.find(id) as unknown as IText).text);
  bridge.use(Choosing).selectLayer('f');
  bridge.use(Words).startTyping();
  for (const letter of 'Bye') bridge.use(Words).insertText(letter);
  expect([both(), bridge.typedField()!.value]).toEqual([['Bye', 'Bye'], 'Bye']);
  bridge.use(Choosing).deselect();
  bridge.use(Choosing).selectLayer('f');
  bridge.use(Words).setTextCase('upper');
  expect(both()).toEqual(['BYE', 'BYE']);
  bridge.use(Words).insertText('!');
  expect(both()).toEqual(['BYE!', 'BYE!']);
});

test('a picture that shows through a text follows what is typed into one that repeats it', async () => {
  const picture = { type: 'image', qtvElementType: 'image', src: png(400, 200), width: 400, height: 200 };
  const { bridge } = await board([
    words('t', 'Hello'),
    words('f', 'You', { qtvFlowObjectId: 't' }),
    { ...picture, id: 'p' },
  ]);
  await bridge.use(Masks).maskImage('t', 'p');
  bridge.use(Choosing).selectLayer('f');
  bridge.use(Words).startTyping();
  bridge.use(Words).insertText('Bye');
  expect(bridge.find('p')!.clipPath).toMatchObject({ text: 'Bye' });
});

test('a text that repeats another one and itself does so all over the page', async () => {
  const { bridge } = await board([words('t', 'Hello'), words('f', 'You', { qtvFlowObjectId: 't' })]);
  bridge.use(Choosing).selectLayer('f');
  await bridge.use(Patterns).setPattern(true);
  bridge.use(Choosing).selectLayer('t');
  bridge.use(Styling).apply({ scaleX: 2, scaleY: 2 });
  const follower = bridge.find('f') as Tiled;
  expect(new Set(follower.tiles().map(({ scaleX }) => scaleX))).toEqual(new Set([2]));
});
