/** The name of the person who uses this computer. There is no account and no server behind it. */
export interface LocalProfile {
  userId: string;
  displayName: string;
  plan: string;
  provider: 'local-profile';
}

export type ProfileChannels = {
  'auth:session': () => LocalProfile | null;
  'auth:signIn': (name: string) => LocalProfile;
  'auth:sign-out': () => null;
};

export const profileOperations = {
  currentSession: 'auth:session',
  signIn: 'auth:signIn',
  signOut: 'auth:sign-out',
} as const;
