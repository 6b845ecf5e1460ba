import type { Tiled } from '@vantelle/canvas-engine/lib/tiled';
import type { IText } from '@vantelle/canvas-engine/scene';
import { expect, test } from 'vitest';
import { board, words } from '../board.fixture.ts';
import { png } from '../pictures.fixture.ts';

test('a text repeats another one at its own size, until it is let go', async () => {
  const { bridge } = await board([
    words('t', 'Hello', { left: 90, top: 50 }),
    words('f', 'You', { fill: '#0000ff' }),
  ]);
  bridge.selectLayer('f');
  const follower = bridge.find('f')!;
  bridge.setFollow({ leaderId: 't', percent: 250 });
  expect(bridge.selection()).toMatchObject({
    text: 'Hello',
    fill: '#0000ff',
    follow: { leaderId: 't', percent: 200 },
  });
  expect(follower.getCenterPoint()).toEqual(bridge.find('t')!.getCenterPoint());
  bridge.setFollow({ leaderId: '' });
  expect([bridge.selection()!.follow!.leaderId, follower.scaleX]).toEqual([null, 2]);
});

test('words that are typed into a text that repeats another one go into both', async () => {
  const { bridge } = await board([words('t', 'Hello'), words('f', 'You', { qtvFlowObjectId: 't' })]);
  const both = () => ['t', 'f'].map((id) => (bridge.find(id) as unknown as IText).text);
  bridge.selectLayer('f');
  bridge.startTyping();
  for (const letter of 'Bye') bridge.insertText(letter);
  expect([both(), bridge.typedField()!.value]).toEqual([['Bye', 'Bye'], 'Bye']);
  bridge.deselect();
  bridge.selectLayer('f');
  bridge.setTextCase('upper');
  expect(both()).toEqual(['BYE', 'BYE']);
  bridge.insertText('!');
  expect(both()).toEqual(['BYE!', 'BYE!']);
});

test('a picture that shows through a text follows what is typed into one that repeats it', async () => {
  const picture = { type: 'image', qtvElementType: 'image', src: png(400, 200), width: 400, height: 200 };
  const { bridge } = await board([
    words('t', 'Hello'),
    words('f', 'You', { qtvFlowObjectId: 't' }),
    { ...picture, id: 'p' },
  ]);
  await bridge.maskImage('t', 'p');
  bridge.selectLayer('f');
  bridge.startTyping();
  bridge.insertText('Bye');
  expect(bridge.find('p')!.clipPath).toMatchObject({ text: 'Bye' });
});

test('a text that repeats another one and itself does so all over the page', async () => {
  const { bridge } = await board([words('t', 'Hello'), words('f', 'You', { qtvFlowObjectId: 't' })]);
  bridge.selectLayer('f');
  await bridge.setPattern(true);
  bridge.selectLayer('t');
  bridge.apply({ scaleX: 2, scaleY: 2 });
  const follower = bridge.find('f') as Tiled;
  expect(new Set(follower.tiles().map(({ scaleX }) => scaleX))).toEqual(new Set([2]));
});
