import sharp from 'sharp';
import { expect, test } from 'vitest';
import { planUploads } from '../release-plan.ts';
import { windowsIcon } from './icons.ts';
import { signingNote } from './signing.ts';
import { lockOf } from './stage.ts';

test('a manifest is uploaded after every file that one names, and never without it', () => {
  const manifests = { 'latest.yml': { file: 'Setup.exe' }, 'latest-mac.yml': { file: 'mac.zip' } };
  const files = ['latest.yml', 'latest-mac.yml', 'mac.zip', 'Setup.exe', 'old.exe'];
  expect(planUploads(manifests, files).map(({ key }) => key)).toEqual([
    'vantelle/cdn/updates/Setup.exe',
    'vantelle/cdn/updates/mac.zip',
    'vantelle/cdn/updates/latest.yml',
    'vantelle/cdn/updates/latest-mac.yml',
  ]);
  expect(() => planUploads(manifests, ['Setup.exe'])).toThrow('mac.zip is missing');
});

test('packages bring what they need themselves, in the versions of the lock file', () => {
  const lock = {
    '': { version: '1' },
    'node_modules/@a/b': { version: '1', dependencies: { c: '^1' } },
    'node_modules/c': { version: '2', optionalDependencies: { '@a/b': '1', d: '1' } },
    'node_modules/c/node_modules/d': { version: '3' },
    'node_modules/other': { version: '4' },
  };
  expect(Object.keys(lockOf(['@a/b'], lock))).toEqual([
    'node_modules/@a/b',
    'node_modules/c',
    'node_modules/c/node_modules/d',
  ]);
});

test('the Windows icon says where its pictures lie', async () => {
  const icon = await windowsIcon();
  const rows = Array.from({ length: icon.readUInt16LE(4) }, (_, index) => 6 + 16 * index);
  const widths = rows.map(async (row) => {
    const length = icon.readUInt32LE(row + 8);
    const at = icon.readUInt32LE(row + 12);
    const { width } = await sharp(icon.subarray(at, at + length)).metadata();
    return width % 256 === icon.readUInt8(row) && width;
  });
  expect(await Promise.all(widths)).toEqual([16, 24, 32, 48, 64, 256]);
});

test('credentials for signing are called missing only where they are', () => {
  const notary = { APPLE_API_KEY: 'key.p8', APPLE_API_KEY_ID: 'id' };
  expect(signingNote(notary)).toContain('no Developer ID credentials');
  for (const given of [{ CSC_NAME: 'Vantelle' }, { ...notary, APPLE_API_ISSUER: 'issuer' }])
    expect(signingNote(given)).toContain('credentials in the environment are not used');
});
