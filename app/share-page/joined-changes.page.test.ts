import { expect, test } from 'vitest';
import { JoinedChanges } from './joined-changes.ts';
import { KeptChanges } from './kept-changes.ts';

test('a photo that somebody adds just before a tab ends is there again, though another tab has saved without it', async () => {
  const id = crypto.randomUUID();
  const photo = `o-${crypto.randomUUID()}.png`;
  const withPages = (...pages: object[]) => ({ revision: 1, fonts: [], text: JSON.stringify({ pages }) });
  const [ending, other] = [new KeptChanges(id), new KeptChanges(id)];
  const tab = new JoinedChanges(ending, async () => true);
  tab.begin(withPages());
  await ending.addFile(photo, new Blob(['photo']));
  tab.leave(withPages({ id: 'new', elements: [{ id: 'photo', src: photo }] }));
  await other.write(withPages(), new Map());

  const opened = new KeptChanges(id);
  await new JoinedChanges(opened, async () => true).storeLeft();
  expect((await opened.read())!.text).toContain(photo);
  expect([...(await opened.files()).keys()]).toEqual([photo]);
  expect(opened.left()).toEqual([]);
});
