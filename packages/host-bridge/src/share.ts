import type { Variable } from '@vantelle/design-format';
import type {
  ShareFormat,
  SharePermission,
  ShareReport,
  ShareSelection,
  ShareSource,
} from '@vantelle/design-format/share/types';
import type { Refusal } from './contract.ts';

/** A refusal of these channels; a list in `detail` holds the problems in words, one by one. */
export interface ShareRefusal extends Refusal {
  error: Refusal['error'] & {
    /** `no_service` when this copy of the application knows no share service. */
    code: string;
    detail?: string[] | Record<string, unknown>;
  };
}

export type OrShareRefusal<Answer> = Answer | ShareRefusal;

/** A text, picture or shape that customers could be allowed to change. */
export interface ShareCandidate {
  elementId: string;
  /** Counted from 0. */
  page: number;
  /** A text's words, or what people call the element; may be empty. */
  name: string;
  /** Why customers can't change it: a clause that goes on from its name. */
  problem: string | null;
  /** What it can take; there when it has no problem. */
  capable?: Partial<Record<SharePermission, boolean>>;
}

/** What of a design customers could be allowed to change, for links that let them change chosen items only. */
export interface ShareItems {
  fields: ShareCandidate[];
  slots: ShareCandidate[];
  shapes: ShareCandidate[];
  video: boolean;
  /** The soundtrack's name. */
  music: string | null;
  /** What buyers are asked for. */
  variables: Pick<Variable, 'id' | 'label' | 'type'>[];
  /** For a product, what its customers may change unless the seller chooses otherwise. */
  suggested: ShareSelection | null;
}

/** What a link could be made of. */
export interface ShareCandidates {
  designId: string;
  /** The name of the design, or of the product. */
  title: string;
  pages: number;
  /** There when they were asked for. */
  items?: ShareItems;
}

export interface NewShare {
  source: ShareSource;
  selection?: Partial<ShareSelection>;
  title?: string;
  /** None for a whole design: it decides by itself. */
  formats?: ShareFormat[];
  /** Seconds since 1970; null for a link without an end. */
  expiresAt?: number | null;
  /** For whom the first access code is. */
  codeLabel?: string;
}

export interface CreatedShare {
  shareId: string;
  /** The link. */
  url: string;
  /** Told in this answer only. */
  code: string;
  codeLabel: string;
  report: ShareReport;
}

/** One way into a link. */
export interface ShareAccess {
  id: string;
  label: string;
  /** A code of the service's, or a password that the owner chose. */
  kind: 'code' | 'password';
  revoked: boolean;
  expired: boolean;
}

/** A link as the service lists it. */
export interface ListedShare {
  id: string;
  title: string;
  /** `active`, `disabled`, or another word of the service's. */
  status: string;
  /** The version that customers see. */
  revision: number;
  formats: ShareFormat[];
  /** Seconds since 1970; null for a link without an end. */
  expiresAt: number | null;
  url: string;
  access: ShareAccess[];
  /** Whether this computer knows what the link was made of. */
  canUpdate: boolean;
  /** It was to be turned on or off from here, and the service hasn't done it. */
  undone?: 'active' | 'disabled';
}

/** Whether the stored design has changed since a link was made or last updated. */
export type ShareAge =
  | { known: false }
  | {
      known: true;
      /** Names the state of the design as it is stored now. */
      sourceRevision: string;
      outOfDate: boolean;
    };

export interface ShareSettings {
  shareId: string;
  title?: string;
  /** Null takes the end away; without it, the end stays. */
  expiresAt?: number | null;
  status?: 'active' | 'disabled';
}

export interface NewShareAccess {
  shareId: string;
  label: string;
  expiresAt?: number | null;
  /** In place of a code that the service makes. */
  password?: string;
}

export type ShareChannels = {
  'share:candidates': (source: ShareSource, withItems?: boolean) => OrShareRefusal<ShareCandidates>;
  /** The links of one source, or all. */
  'share:list': (
    source?: ShareSource,
  ) => OrShareRefusal<{ shares: ListedShare[]; limits: Record<string, unknown> }>;
  /** Packs the design as it is stored, so unsaved changes have to be saved first. */
  'share:create': (wanted: NewShare) => OrShareRefusal<CreatedShare>;
  /** Packs the design anew, as it is stored; without a source and a selection, as the link was made. */
  'share:update': (wanted: {
    shareId: string;
    source?: ShareSource;
    selection?: Partial<ShareSelection>;
  }) => OrShareRefusal<{ shareId: string; revision: number; report: ShareReport }>;
  'share:stale': (shareId: string) => OrShareRefusal<ShareAge>;
  'share:settings': (wanted: ShareSettings) => OrShareRefusal<Record<string, unknown>>;
  'share:delete': (shareId: string) => OrShareRefusal<{ ok: true }>;
  /** The code is told in this answer only. */
  'share:access-create': (wanted: NewShareAccess) => OrShareRefusal<{ code?: string }>;
  'share:access-revoke': (wanted: {
    shareId: string;
    accessId: string;
  }) => OrShareRefusal<Record<string, unknown>>;
};

export const shareOperations = {
  share: {
    candidates: 'share:candidates',
    list: 'share:list',
    create: 'share:create',
    update: 'share:update',
    stale: 'share:stale',
    settings: 'share:settings',
    remove: 'share:delete',
    createAccess: 'share:access-create',
    revokeAccess: 'share:access-revoke',
  },
} as const;
