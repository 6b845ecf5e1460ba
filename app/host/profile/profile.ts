import fs from 'node:fs';
import type { Handlers, LocalProfile, ProfileChannels } from '@vantelle/host-bridge';
import { writeFileWhole } from '@vantelle/vault/stores/json-files';
import type { HostContext } from '../../base/context.ts';
import { profileFile, readProfile } from '../../base/profile.ts';
import { textOf } from '../../base/read-arguments.ts';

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
