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
  /** Whether the files of a listed design have gone: then only a window that shows it still knows it. */
  'recovery:is-lost': (id: string) => boolean;
  /** Whether another program has stored an open design anew: then the library doesn't hold what the window shows. */
  'recovery:is-replaced': (id: string) => boolean;
  /** `refused`: the id of a document that the library didn't take. Its kept copy outlasts the closing, and is offered later. */
  'dialog:unsaved': (title: string, refused?: string) => 'save' | 'discard' | 'cancel';
};

export const recoveryOperations = {
  writeRecovery: 'recovery:write',
  listRecovery: 'recovery:list',
  offerRecovery: 'recovery:offer',
  clearRecovery: 'recovery:clear',
  isLost: 'recovery:is-lost',
  isReplaced: 'recovery:is-replaced',
  askUnsaved: 'dialog:unsaved',
} as const;
