import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ShareClient } from './client.ts';

const HOUR = 3600;

/** What was asked, as the last part of each address, and what the service says to it. */
const asked: string[] = [];
const answers: Record<string, () => Response> = {};
const owner = (): Response => Response.json({ token: 't', expiresAt: Date.now() / 1000 + HOUR });

beforeEach(() => {
  asked.length = 0;
  Object.assign(answers, { owner, list: () => Response.json({ ok: true, shares: [] }) });
  vi.stubEnv('PELLU_SHARE_API', 'https://shares.example/own/');
  vi.stubGlobal('fetch', async (address: string) => {
    const [, at] = /^https:\/\/shares\.example\/own\/api\/share\/([a-z-]+)\/$/.exec(address) ?? [];
    asked.push(at ?? address);
    return answers[at!]!();
  });
});
afterEach(() => {
  vi.unstubAllEnvs();
  vi.unstubAllGlobals();
});

test('the owner signs in when it is needed, and once more when the service has forgotten them', async () => {
  let now = Date.now();
  const client = new ShareClient(
    () => ({}),
    '1',
    () => now,
  );
  await client.call('list');
  now += (HOUR - 61) * 1000;
  await client.call('list');
  now += 2000;
  await client.call('list');
  expect(asked).toEqual(['owner', 'list', 'list', 'owner', 'list']);
  now = Date.now();
  asked.length = 0;
  answers.list = () => Response.json({ ok: false, error: 'auth', message: 'Who?', since: 5 });
  await expect(client.call('list')).rejects.toMatchObject({
    code: 'auth',
    message: 'Who?',
    detail: { since: 5 },
  });
  expect(asked).toEqual(['list', 'owner', 'list']);
});

test.each([
  [() => new Response('<html>', { status: 403 }), 'The request was blocked on its way to the server.'],
  [() => new Response('<html>', { status: 500 }), 'The share server answered unexpectedly.'],
  [() => Response.json({}, { status: 400 }), 'The share server refused that.'],
  [() => new Response(null, { status: 302, headers: { location: '/' } }), /^Could not reach Vantelle Share/],
])('an answer %o is told in words', async (answer, message) => {
  answers.list = answer;
  await expect(new ShareClient(() => ({}), '1').call('list')).rejects.toThrow(message);
});

test.each([
  ['https://someone@shares.example', 'The share server address is not secure.'],
  ['http://shares.example', 'The share server address is not secure.'],
  ['http://localhost:8123/shares/', 'The share server address is not secure.'],
  ['', 'Links need a share service, and this copy of Vantelle has none.'],
])('with the service at "%s", nothing is sent anywhere', async (address, message) => {
  vi.stubEnv('PELLU_SHARE_API', address);
  const client = new ShareClient(() => ({}), '1');
  await expect(client.call('list')).rejects.toThrow(message);
  const file = { name: 'a.png', content: new Blob(['x']) };
  for (const place of ['http://files.example/a.png', 'http://localhost:99'])
    await expect(client.upload(place, file)).rejects.toThrow('The upload address is not secure.');
  expect(asked).toEqual([]);
});
