import type { ResolvedDocument } from '@vantelle/design-format';
import type { SentDocument } from './designs.ts';

/** A design whose unsaved changes were kept when the application ended without saving them. */
export interface PendingRecovery {
  id: string;
  name: string;
  savedAt: string;
}

export type RecoveryChannels = {
  /** False when the library holds no such design. */
  'recovery:write': (id: string, document: SentDocument) => boolean;
  'recovery:list': () => PendingRecovery[];
  /** Asks the person; answers the kept document when they restore it. */
  'recovery:offer': (id: string) => ResolvedDocument | null;
  'recovery:clear': (id: string) => null;
  'dialog:unsaved': (title: string) => 'save' | 'discard' | 'cancel';
};

export const recoveryOperations = {
  writeRecovery: 'recovery:write',
  listRecovery: 'recovery:list',
  offerRecovery: 'recovery:offer',
  clearRecovery: 'recovery:clear',
  askUnsaved: 'dialog:unsaved',
} as const;
