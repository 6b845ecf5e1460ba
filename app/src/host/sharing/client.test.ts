import { expect, test, vi } from 'vitest';
import { ShareClient } from './client.ts';
import { startService } from './share-service.fixture.ts';

const HOUR = 3_600_000;

test('the owner signs in when it is needed, and once more when the service has forgotten them', async () => {
  const { asked, replies } = await startService();
  let now = Date.now();
  const client = new ShareClient(
    () => ({ key: 'mine' }),
    '1.2.3',
    () => now,
  );
  await client.call('settings', { shareId: 's' });
  now += HOUR - 61_000;
  await client.call('settings');
  now += 2000;
  await client.call('settings');
  expect(asked.map(({ at }) => at)).toEqual(['owner', 'settings', 'settings', 'owner', 'settings']);
  expect(asked[0]).toMatchObject({
    body: '{"key":"mine"}',
    headers: { 'user-agent': 'Vantelle-desktop/1.2.3' },
  });
  now = Date.now();
  replies.settings = () => ({ ok: false, error: 'auth', message: 'Who?', since: 5 });
  asked.length = 0;
  await expect(client.call('settings')).rejects.toMatchObject({
    code: 'auth',
    message: 'Who?',
    detail: { since: 5 },
  });
  expect(asked.map(({ at }) => at)).toEqual(['settings', 'owner', 'settings']);
});

test.each([
  ['https://someone@shares.example', 'The share server address is not secure.'],
  ['http://shares.example', 'The share server address is not secure.'],
  ['http://127.0.0.1:1', 'Could not reach Vantelle Share. Check the internet connection and try again.'],
  ['', 'Links need a share service, and this copy of Vantelle has none.'],
])('with the service at "%s", nothing is sent anywhere', async (address, message) => {
  vi.stubEnv('PELLU_SHARE_API', address);
  await expect(new ShareClient(() => ({}), '1').call('list')).rejects.toThrow(message);
  vi.unstubAllEnvs();
});

test('files go to safe addresses only', async () => {
  const { asked } = await startService();
  const client = new ShareClient(() => ({}), '1');
  const file = { name: 'a.png', content: new Blob(['x']) };
  await expect(client.upload('http://files.example/a.png', file)).rejects.toThrow('not secure');
  expect(asked).toEqual([]);
  const failed = client.upload(`${process.env.PELLU_SHARE_API}/files/a.png`, file);
  await expect(failed).resolves.toBeUndefined();
});
