import { sampleDocument, samplePackage } from '@vantelle/package-io/sample-package';
import { writePackage } from '@vantelle/package-io';
import { expect, test } from 'vitest';
import { testHost } from '../test-host.ts';
import { importPackageBytes } from './design-import.ts';

test('whoever would replace a design hears when they changed it last, and nothing of changes that the file has', async () => {
  const host = await testHost();
  const bytes = writePackage(samplePackage(sampleDocument([[]])));
  const asked = async (file = bytes) => {
    const answer = await importPackageBytes(host, file);
    return 'collision' in answer ? answer.collision : answer;
  };
  const { id } = (await asked()) as { id: string };
  expect(await asked()).toMatchObject({ id, changedAt: undefined });
  host.vault.updateDocument(id, { ...host.vault.get(id)!.document, dpi: 150 });
  const changedAt = host.vault.rowOf(id)!.modified_at;
  expect(await asked()).toMatchObject({ id, changedAt });
  expect(await asked(writePackage(host.vault.readPackageFor(id)!))).toMatchObject({
    changedAt: undefined,
  });
});
