/** Where the application stands on the way to its next version. */
export interface UpdateState {
  status: 'idle' | 'checking' | 'available' | 'downloading' | 'ready' | 'failed';
  /** The running version. */
  current: string;
  /** False for a copy that never looks for new versions. */
  hasFeed: boolean;
  /** The new version, once one was found. */
  version?: string;
  /** Whether this copy installs the new version itself; for any other, the browser downloads it. */
  canInstall?: boolean;
  /** Whole percent of the download. */
  progress?: number;
  /** Why the download failed, in a few words. */
  error?: string;
}

export type UpdateChannels = {
  'update:state': () => UpdateState;
  /** Looks for a new version, unless one is known or being looked for; `checkFailed` when the feed gave no answer. */
  'update:check': () => UpdateState & { checkFailed?: boolean };
  /** Downloads the new version, or lets the browser do it. */
  'update:start': () => UpdateState;
  /** Starts Vantelle anew once the window has closed and the new version is in place; false when none is ready. */
  'update:install': () => boolean;
  /** Whether the application looks for a new version when it starts; null for a copy that never looks. */
  'update:auto-get': () => boolean | null;
  'update:auto-set': (on: boolean) => boolean | null;
};

export const updateOperations = {
  updateState: 'update:state',
  checkForUpdate: 'update:check',
  startUpdate: 'update:start',
  installUpdate: 'update:install',
  looksForUpdates: 'update:auto-get',
  lookForUpdates: 'update:auto-set',
} as const;
