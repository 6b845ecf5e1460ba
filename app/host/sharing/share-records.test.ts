/*
 * Makes reading the records file fail for a while, and checks that a write tried meanwhile leaves
 * the earlier record as it was.
 */
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { cleanSelection } from './clean-selection.ts';
import { ShareRecords, type ShareRecord } from './share-records.ts';

test('notes about links are never replaced while they can’t be read', () => {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'share-records-'));
  onTestFinished(() => fs.rmSync(folder, { recursive: true }));
  const records = new ShareRecords(path.join(folder, 'shares.json'));
  const made: ShareRecord = {
    source: { kind: 'design', id: 'card' },
    designId: 'card',
    title: 'Card',
    selection: cleanSelection({}),
    formats: ['png'],
    sourceRevision: 'd1',
  };
  records.set('first', made);
  // Only the read fails: existsSync still finds the file, so it can't pass for a missing one,
  // which would count as empty.
  const busy = vi.spyOn(fs, 'readFileSync').mockImplementation(() => {
    throw Object.assign(new Error('busy'), { code: 'EBUSY' });
  });
  // set reads the old records before it writes, so the error comes first; get swallows it.
  expect(() => records.set('second', made)).toThrow('busy');
  expect(records.get('first')).toBeNull();
  busy.mockRestore();
  expect([records.get('first'), records.get('second')]).toEqual([made, null]);
});
