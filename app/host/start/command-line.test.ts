/*
 * Checks how arguments pick the library folder, mark a tool run, end at a link, or get an answer
 * instead of a window.
 */
import { expect, test } from 'vitest';
import { answerInstead, isToolRun, upToLink, vaultFromArgs } from './command-line.ts';

test.each([
  [['--vault=/a', '/b', '--vault=/c'], false, '/a'],
  [['/b'], false, '/b'],
  [['/b'], true, '/user/vault'],
  [['--smoke'], false, '/user/vault'],
  [['vantelle://create?preset=x'], false, '/user/vault'],
  [['vantelle:/../../../../../../tmp/prepared'], false, '/user/vault'],
])('the library of a run with %o (packaged: %s) is %s', (args, packaged, folder) => {
  expect(vaultFromArgs({ args, packaged, userData: '/user' })).toBe(folder);
  // This holds because `--smoke` is the only tool switch in the table.
  expect(isToolRun(args)).toBe(args.includes('--smoke'));
});

// The scheme is matched whatever its case, and the link itself stays as the last argument.
test('a link brings no switches with it', () => {
  const own = ['node', 'main.js', '--vault=/a', 'Vantelle://create?preset=x'];
  expect(upToLink([...own, '--selftest', '--vault=/b'])).toEqual(own);
  expect(upToLink(['node', 'main.js', '--smoke'])).toEqual(['node', 'main.js', '--smoke']);
});

// An undefined code means that `answerInstead` gave null, so the start goes on.
test.each([
  [['--help'], 0],
  [['--vualt=/a'], 2],
  [['--vault=/a', '--smoke', '--import=/b', 'vantelle://create'], undefined],
])('a start with %o answers with exit code %s', (args, code) => {
  expect(answerInstead(args)?.code).toBe(code);
});
