/*
 * Checks what a failure may reveal, what answers from the far side mean, how long to wait before
 * another attempt, and which relay addresses the configuration accepts. Everything runs on plain
 * values, with no network or timers.
 */
import { expect, test } from 'vitest';
import { backoffMs, EtsyError, isRetryable } from './errors.ts';
import { fromHttp } from './http-errors.ts';
import { etsyServiceConfig } from './service-config.ts';

test('No credential stays in what is noted of a failure', () => {
  const secrets = [
    'poll_9f8a7b6c5d',
    '123456.abcdefghijklmnopqrstuvwx',
    'key-1',
    'owner-2',
    `pec1_${'a-B'.repeat(15)}`,
  ];
  const [poll, token, key, owner, credential] = secrets;
  const { detail } = new EtsyError('UNKNOWN', {
    detail: `Authorization: Bearer ${poll}, {"refresh_token":"${token}","x-api-key": "${key}"} X-Pellu-Owner-Key: ${owner} ${credential} poll_token=${poll}`,
  });
  for (const secret of secrets) expect(detail).not.toContain(secret);
});

test.each([
  [{ status: 400, body: { error: 'the file size is too large' } }, 'FILE_TOO_LARGE', undefined],
  [{ status: 400, body: 'bad taxonomy_id' }, 'INVALID_TAXONOMY', 'taxonomyId'],
  [{ status: 404, body: 'No such shop' }, 'SHOP_NOT_FOUND', undefined],
  [{ status: 401 }, 'AUTH_EXPIRED', undefined],
  [{ status: 503 }, 'ETSY_UNAVAILABLE', undefined],
  [null, 'UNKNOWN', undefined],
])('The answer %j means %s', (answer, code, field) => {
  expect(fromHttp(answer)).toMatchObject({ code, ...(field && { field }) });
  expect(fromHttp(answer).toJSON()).not.toHaveProperty('detail');
});

test('A failure is repeated after the wait that was asked for, else after longer and longer', () => {
  const limited = fromHttp({ status: 429, headers: { 'Retry-After': '3' } });
  expect([isRetryable(limited), limited.retryAfter]).toEqual([true, 3]);
  // A wait that is no number falls back to one second.
  expect(fromHttp({ status: 429, headers: { 'retry-after': 'soon' } }).retryAfter).toBe(1);
  expect(backoffMs(1, 4)).toBe(4000);
  // Attempt 10 would reach 500 * 2 ** 9 = 256,000 ms, so the cap of 30,000 applies, and 0.999 of
  // it is 29,970. The fixed random makes the result exact.
  expect(backoffMs(10, null, () => 0.999)).toBe(29_970);
  // BAD_REQUEST is a key of CODE_MAP, which the constructor doesn't consult, and not of MESSAGES,
  // so it counts as UNKNOWN.
  expect(new EtsyError('BAD_REQUEST').code).toBe('UNKNOWN');
});

/**
 * The blanks around the key show that it is trimmed.
 */
const KEY = { PELLU_ETSY_OWNER_KEY: ' key ' };

test.each([
  ['https://relay.example/', 'https://relay.example', 'override'],
  ['http://127.0.0.1:8123', 'http://127.0.0.1:8123', 'override'],
  ['off', null, 'off'],
  ['http://relay.example', null, 'invalid'],
  ['https://relay.example/api', null, 'invalid'],
  ['https://someone@relay.example', null, 'invalid'],
  ['http://localhost:8123', null, 'invalid'],
  [undefined, null, 'off'],
])('The relay %s is asked at %s', (PELLU_ETSY_API, baseUrl, source) => {
  const config = etsyServiceConfig({ ...KEY, PELLU_ETSY_API });
  // Without an address the owner key is null as well, though the environment holds one.
  expect(config).toEqual({ baseUrl, ownerKey: baseUrl && 'key', source });
});
