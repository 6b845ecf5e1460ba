import path from 'node:path';
import { temporaryFolder } from '@vantelle/vault/test-library';
import { expect, test } from 'vitest';
import { Log } from './log.ts';
import { redact } from './redact.ts';

test.each([
  ['Incorrect API key provided: sk-proj-Ab12****', 'Incorrect API key provided: [redacted]'],
  ['{"api_key":"abc","id_token": "def"}', '{"api_key":"[redacted]","id_token": "[redacted]"}'],
  ['proxy-authorization: Basic YWRhOnBhc3M=', 'proxy-authorization: Basic [redacted]'],
  ['proxy http://ada:pass@proxy.example:80 refused', 'proxy http://[redacted]@proxy.example:80 refused'],
  ['GET /back?code=4f9a&state=1', 'GET /back?code=[redacted]&state=1'],
])('%j is logged without its secret', (said, logged) => expect(redact(said)).toBe(logged));

test.each([
  'HTTP 500: try later',
  'Codex ended with exit code 1',
  "{ errno: -2, code: 'ENOENT', syscall: 'open' }",
  'at read (file:///app/host/main.js:10:5) mail ada@example.com',
])('%j stays as it is', (said) => expect(redact(said)).toBe(said));

test('the log that people send holds no credential, whoever wrote it', () => {
  const log = new Log(path.join(temporaryFolder(), 'vantelle.log'));
  log.write('ERROR', 'asked with', { authorization: 'Bearer abc' }, new Error('api_key=def'));
  expect(log.texts()[1]).toContain('asked with');
  expect(log.texts()[1]).not.toMatch(/abc|def/);
});
