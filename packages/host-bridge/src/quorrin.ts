import type { Refusal } from './contract.ts';
import type { Collision, ImportedDesign } from './packages.ts';

/** Whether the customer's account on the web shop is connected. No answer of these channels holds a token. */
export interface QuorrinStatus {
  /** False when this copy of the application knows no web shop. */
  hasShop: boolean;
  connected: boolean;
  account: { id: string | null; name: string } | null;
  /** Whether a sign-in waits for the browser. */
  connecting: boolean;
  /** The page on which the customer signs in, for whoever has to open it themselves; null while no sign-in waits. */
  signInAddress: string | null;
  /** Whether this computer can keep the connection safely. */
  canConnect: boolean;
}

export type QuorrinConnection =
  | { ok: true; account: { name: string } }
  | {
      ok: false;
      /** `cancelled` when the customer wanted it so, or let ten minutes pass. */
      code: string;
      message: string;
    };

/** A design that was bought on the web shop. */
export interface PurchaseItem {
  entitlementId: string;
  templateId: string | null;
  title: string;
  /** An address that the window can load. */
  thumbnailUrl: string | null;
  /** Moments as the shop writes them, in ISO 8601. */
  purchasedAt: string | null;
  updatedAt: string | null;
}

export interface PurchaseList {
  connected: boolean;
  account: QuorrinStatus['account'];
  items: PurchaseItem[];
  /** Stands for the rest of the list; null when all of it is here. */
  nextCursor: string | null;
  /** Milliseconds since 1970. */
  fetchedAt: number | null;
  /** The designs of the library that purchases have become, by the purchases' ids. */
  imported: Readonly<Record<string, string>>;
  /** Whether the shop should be asked again. */
  stale: boolean;
  /** Why the shop gave no answer; the rest is what was kept. */
  error?: { code: string; message?: string };
}

/** The library has the design already: the customer chooses. */
export interface PurchaseCollision extends Omit<Collision, 'choices'> {
  choices: PurchaseDecision[];
}

export type PurchaseDecision = 'update' | 'copy' | 'cancel';

export type PurchaseImport =
  | ImportedDesign
  | { ok: false; collision: PurchaseCollision }
  | { ok: false; cancelled: true }
  | { ok: false; error: { code: string; message: string } };

export type QuorrinChannels = {
  'quorrin:status': () => QuorrinStatus | Refusal;
  /** Answers when the customer has finished in the browser. */
  'quorrin:connect': () => QuorrinConnection | Refusal;
  'quorrin:cancel': () => true | Refusal;
  /** What was imported stays. */
  'quorrin:logout': () => { ok: true } | Refusal;
  /** The list as it was kept, without asking the shop. */
  'quorrin:purchases': () => PurchaseList | Refusal;
  'quorrin:refresh': () => PurchaseList | Refusal;
  /** The list with its next page. */
  'quorrin:more': () => PurchaseList | Refusal;
  'quorrin:import': (
    entitlementId: string,
    options?: { decision?: PurchaseDecision },
  ) => PurchaseImport | Refusal;
  /** Opens the page on which the customer sees the connected computers. */
  'quorrin:manage': () => true | Refusal;
};

export const quorrinOperations = {
  quorrin: {
    status: 'quorrin:status',
    connect: 'quorrin:connect',
    cancel: 'quorrin:cancel',
    logout: 'quorrin:logout',
    purchases: 'quorrin:purchases',
    refresh: 'quorrin:refresh',
    more: 'quorrin:more',
    import: 'quorrin:import',
    manage: 'quorrin:manage',
  },
} as const;
