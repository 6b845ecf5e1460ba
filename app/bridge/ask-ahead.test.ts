/*
 * Tells early answers from fresh ones by number: askAhead's own three calls get 1 to 3, so 4 or
 * more means that the host was asked again.
 */
import { expect, test } from 'vitest';
import { askAhead } from './ask-ahead.ts';

/**
 * The keys keep this order because wishes are compared as JSON text.
 */
const LIST = ['vault:list', '', { limit: 200, offset: 0, sort: 'added' }] as const;

/** A host that answers each call with its number. */
function connect() {
  const asked: string[] = [];
  const { invoke } = askAhead({
    // push returns the new length, which is the call's number.
    invoke: async (channel) => asked.push(channel),
    send() {},
    on: () => () => {},
    pathForFile: async () => null,
  });
  return { asked, invoke };
}

test('what a window asks first is answered by what was asked before it', async () => {
  const { asked, invoke } = connect();
  expect(asked).toEqual(['auth:session', 'vault:list', 'vault:count']);
  expect([await invoke('auth:session'), await invoke(...LIST), await invoke('vault:count', '', {})]).toEqual([
    1, 2, 3,
  ]);
  expect(await invoke('vault:count', '', {})).toBe(4);
});

test('nothing that another wish may have changed is answered from before', async () => {
  const { invoke } = connect();
  await invoke('auth:session');
  // This isn't the wish that is next in line, so the early list and count are dropped too.
  expect(await invoke('auth:signIn', 'Ada')).toBe(4);
  expect(await invoke(...LIST)).toBe(5);
});
