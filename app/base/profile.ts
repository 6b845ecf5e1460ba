import fs from 'node:fs';
import path from 'node:path';
import type { LocalProfile } from '@vantelle/host-bridge';
import { libraryFile } from '@vantelle/vault/library-file';
import type { HostContext } from './context.ts';
import { optionsOf, textOf } from './read-arguments.ts';

export const profileFile = (host: HostContext): string => path.join(host.vault.root, 'profile.json');

/** The saved name of this computer's person, or null. */
export function readProfile(host: HostContext): LocalProfile | null {
  try {
    const saved = optionsOf(
      JSON.parse(fs.readFileSync(libraryFile(host.vault.root, profileFile(host)), 'utf8')),
    );
    const { userId, displayName, plan } = saved;
    if (typeof displayName !== 'string' || !displayName) return null;
    return {
      userId: textOf(userId),
      displayName,
      plan: typeof plan === 'string' ? plan : 'none',
      provider: 'local-profile',
    };
  } catch {
    return null;
  }
}
