import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { onTestFinished } from 'vitest';
import type { VaultHooks } from './records.ts';
import { Vault } from './vault.ts';

/** A new folder that goes when the test ends. */
export function temporaryFolder(): string {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'vantelle-vault-'));
  onTestFinished(() => fs.rmSync(folder, { recursive: true, force: true }));
  return folder;
}

/** A library, by default an empty one, that is closed when the test ends. */
export function openVault(root = temporaryFolder(), hooks?: VaultHooks): Vault {
  const vault = Vault.open(root, hooks);
  onTestFinished(() => vault.close());
  return vault;
}

/** Deletes every stored file that nobody needs, as a person does who says yes to the question; answers their number. */
export async function reclaim(vault: Vault): Promise<number> {
  const unused = await vault.unusedFiles();
  return (await vault.removeUnused(unused.map(({ hash }) => hash))).deleted;
}
