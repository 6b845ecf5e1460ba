import fs from 'node:fs';
import path from 'node:path';
import type { Handlers, LocalProfile, ProfileChannels } from '@vantelle/host-bridge';
import { libraryFile } from '@vantelle/vault/library-file';
import { writeFileWhole } from '@vantelle/vault/stores/json-files';
import type { HostContext } from '../context.ts';
import { optionsOf, textOf } from '../read-arguments.ts';

const profileFile = (host: HostContext): string => path.join(host.vault.root, 'profile.json');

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

function signIn(host: HostContext, name: unknown): LocalProfile {
  const displayName = textOf(name).trim().slice(0, 80);
  if (!displayName) throw new Error('A name is required.');
  const saved = readProfile(host);
  const profile: LocalProfile = {
    userId: saved?.userId || `local_${Date.now().toString(36)}`,
    displayName,
    plan: saved?.plan ?? 'none',
    provider: 'local-profile',
  };
  writeFileWhole(profileFile(host), JSON.stringify(profile, null, 2));
  return profile;
}

export const profileHandlers = (host: HostContext): Handlers<ProfileChannels> => ({
  'auth:session': () => readProfile(host),
  'auth:signIn': (name) => signIn(host, name),
  'auth:sign-out': () => {
    fs.rmSync(profileFile(host), { force: true });
    return null;
  },
});
