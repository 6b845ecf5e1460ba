import fs from 'node:fs';
import path from 'node:path';
import { sampleDocument, samplePackage } from '@vantelle/package-io/sample-package';
import { exportPackage, writePackage } from '@vantelle/package-io';
import type { Collision, ImportResult } from '@vantelle/host-bridge';
import { expect, onTestFinished, test } from 'vitest';
import { serveHere } from '../../testing/local-server.ts';
import { testHost, type TestHost } from '../test-host.ts';
import { importPackageBytes } from './design-import.ts';
import { trustOrigin } from './outside-request.ts';

test('whoever would replace a design hears when they changed it last, and nothing of changes that the file has', async () => {
  const [host, other] = [await testHost(), await testHost()];
  const bytes = writePackage(samplePackage(sampleDocument([[]])));
  const asked = async (file = bytes) => {
    const answer = await importPackageBytes(host, file);
    return 'collision' in answer ? answer.collision : answer;
  };
  const { id } = (await asked()) as { id: string };
  expect(await asked()).toMatchObject({ id, changedAt: undefined });
  const change = ({ vault }: TestHost, dpi: number) => {
    vault.updateDocument(id, { ...vault.get(id)!.document, dpi });
    return vault.rowOf(id)!.modified_at;
  };
  const pack = ({ vault }: TestHost) => exportPackage(vault.readPackageFor(id)!).bytes;
  const changedAt = change(host, 150);
  expect(await asked()).toMatchObject({ id, changedAt });
  expect(await asked(pack(host))).toMatchObject({ id, changedAt: undefined });
  // Somebody else goes on with it, and sends it back.
  await importPackageBytes(other, pack(host));
  change(other, 200);
  const sentBack = pack(other);
  expect(await asked(sentBack)).toMatchObject({ id, changedAt: undefined });
  const changedSince = change(host, 250);
  expect(await asked(sentBack)).toMatchObject({ id, changedAt: changedSince });
});

test('a design that is changed before its question is answered isn’t replaced, but asked about again', async () => {
  const host = await testHost();
  const file = path.join(host.folder, 'card.pellu');
  fs.writeFileSync(file, writePackage(samplePackage(sampleDocument([[]]))));
  const take = async (options = {}) => {
    host.desktop.dialogAnswers.push([file]);
    return (await host.desktop.call<ImportResult[]>('design:import', [], options))[0]!;
  };
  const ask = async (options?: object) => ((await take(options)) as { collision: Collision }).collision;
  const { id } = (await take()) as { id: string };
  const { version } = await ask();
  host.vault.updateDocument(id, { ...host.vault.get(id)!.document, dpi: 150 });
  const replace = (asked?: string) => ({ decisions: { [file]: 'replace' }, versions: { [file]: asked } });
  const again = await ask(replace(version));
  expect(again).toMatchObject({ id, changedAt: host.vault.rowOf(id)!.modified_at });
  expect(host.vault.get(id)!.document.dpi).toBe(150);
  expect(await take(replace(again.version))).toMatchObject({ ok: true, id, replaced: true });
});

test('a design that is changed while its files are downloaded again stays, and the new import comes beside it', async () => {
  const host = await testHost();
  let meanwhile = (): unknown => null;
  const { base, close } = await serveHere(
    (_request, response) => void (meanwhile(), response.end('picture')),
  );
  onTestFinished(close);
  trustOrigin(base);
  const file = path.join(host.folder, 'Party.quorrin.json');
  const elements = [{ type: 'image', src: `${base}/cake.png`, width: 10, height: 10 }];
  fs.writeFileSync(file, JSON.stringify({ design: { pages: [{ elements }] } }));
  const take = async (replaceId?: string) => {
    host.desktop.dialogAnswers.push([file]);
    return (await host.desktop.call<{ id: string }[]>('design:import', [], { replaceId }))[0]!;
  };
  const { id } = await take();
  expect(await take(id)).toMatchObject({ id, replaced: true });
  meanwhile = () => host.vault.updateDocument(id, { ...host.vault.get(id)!.document, dpi: 150 });
  expect(await take(id)).toMatchObject({ ok: true, replaced: false });
  expect(host.vault.get(id)!.document.dpi).toBe(150);
});
