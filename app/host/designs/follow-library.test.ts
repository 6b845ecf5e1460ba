import fs from 'node:fs';
import path from 'node:path';
import { expect, test, vi } from 'vitest';
import { testHost } from '../test-host.ts';
import { followLibrary } from './follow-library.ts';

test.each([
  ['the system tells of it', true],
  ['the person comes back to the window, where the system tells nothing', false],
])(
  'a design that another program brings is shown when %s',
  async (_when, canWatch) => {
    const host = await testHost();
    const other = await testHost();
    if (!canWatch)
      vi.spyOn(fs, 'watch').mockImplementationOnce(() => {
        throw new Error('ENOSYS');
      });
    followLibrary(host, () => false);
    const { id } = other.vault.createDesign({ name: 'Theirs', width: 50, height: 50 });
    const folder = path.join('designs', id);
    fs.cpSync(path.join(other.vault.root, folder), path.join(host.vault.root, folder), { recursive: true });
    if (!canWatch) host.desktop.message('app:focused');
    await vi.waitFor(
      () => expect(host.desktop.events).toContainEqual({ event: 'designs:changed', value: null }),
      {
        timeout: 20_000,
      },
    );
    expect(host.vault.list().map(({ name }) => name)).toEqual(['Theirs']);
  },
  30_000,
);
