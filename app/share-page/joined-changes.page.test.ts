import { expect, onTestFinished, test, vi } from 'vitest';
import { JoinedChanges } from './joined-changes.ts';
import { KeptChanges } from './kept-changes.ts';

test('a photo that somebody adds just before a tab ends is there again, though another tab has saved without it', async () => {
  const id = crypto.randomUUID();
  const photo = `o-${crypto.randomUUID()}.png`;
  const withPages = (...pages: object[]) => ({ revision: 1, fonts: [], text: JSON.stringify({ pages }) });
  const [ending, other] = [new KeptChanges(id), new KeptChanges(id)];
  const tab = new JoinedChanges(
    ending,
    async () => true,
    async () => {},
  );
  tab.begin(withPages());
  await ending.addFile(photo, new Blob(['photo']));
  await other.write(withPages());
  tab.leave(withPages({ id: 'new', elements: [{ id: 'photo', src: photo }] }));
  await other.write(withPages());

  const opened = new KeptChanges(id);
  await new JoinedChanges(
    opened,
    async () => true,
    async () => {},
  ).storeLeft();
  expect((await opened.read())!.text).toContain(photo);
  expect([...(await opened.files()).keys()]).toEqual([photo]);
  expect(opened.left()).toEqual([]);
});

test('a photo that no tab has put into the design goes a day later', async () => {
  const kept = new KeptChanges(crypto.randomUUID());
  const keep = () => kept.write({ revision: 1, fonts: [], text: '{}' });
  await kept.addFile('o-photo.png', new Blob(['photo']));
  await keep();
  expect((await kept.files()).size).toBe(1);
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 90_000_000 });
  onTestFinished(() => void vi.useRealTimers());
  await keep();
  expect((await kept.files()).size).toBe(0);
});
